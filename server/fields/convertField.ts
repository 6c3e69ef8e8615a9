/*
 * Gives a field another type, and tells beforehand how many entries would lose their value by it.
 * Both ways read each entry's old value into a neutral form and hand that to a test or a writer
 * made for the new type. In a conversion the order matters: values are read first, then the field
 * is stored in its new type, then the entries are rewritten, and only after that do formulas and
 * other lists follow. Meanwhile the list is marked as migrating.
 */
import { mapKeys, omitBy } from 'es-toolkit';
import { availableMigrations } from '@/shared/constants/availableMigrations';
import { elementCategoryById, elementCategoryOf } from '@/shared/constants/elementCategories';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { deriveValues } from '@/shared/entries/deriveValues';
import { reasonNotToConvert } from '@/shared/fields/fieldRules';
import type { Element } from '@/shared/records/element';
import { type SavedEntry, valueOf } from '@/shared/records/entry';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { editEntries, type ListEdit } from '../entries/editEntries';
import { entriesAsSeenBy } from '../entries/entriesAsSeenBy';
import { entriesOf } from '../entries/HeldEntries';
import { updateList } from '../lists/listChanges';
import { elements } from '../lists/tables';
import { announceFields, followFieldChanges } from './announceFields';
import { rememberFormerField } from './formerFields';
import { lossTest, neutralReader, valueWriter, withLabelsFor } from './neutralValues';
import { readFieldChanges } from './readFieldChanges';
import { schemaOf } from './schemaOf';
import { storeFields } from './storeFields';

function newTypeOf(c: UserChange, before: Element, categoryId: number) {
  const category = elementCategoryById(categoryId);
  // An unknown type and a pair of types that `availableMigrations` does not name are refused
  // alike.
  if (!category || !availableMigrations[elementCategoryOf(before)!.name]?.includes(category.name))
    throw new Refusal('CONVERSION_NOT_AVAILABLE');
  if (reasonNotToConvert(schemaOf(c, before.listId).list, before))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.FIELD_STAYS_AS_IT_IS');
  // These replace the old type's data as a whole, so none of its settings carry over. Spread over
  // the field, they leave its uuid and name alone.
  return {
    elementcategory: categoryId,
    businessData: category.businessDataDefaults,
    elementData: category.elementDataDefaults,
  };
}

/** How many entries, archived ones too, would lose their value by this conversion. It changes nothing. */
export function countLostValues(c: UserChange, before: Element, categoryId: number, body: unknown): number {
  // The field as it would be after the conversion, kept in memory only.
  const blank = { ...before, ...newTypeOf(c, before, categoryId) };
  // Labels can hold any text, so their settings make no difference here. Reading those would also create the labels.
  const changes = categoryId === elementCategoryIds.Categories ? {} : readFieldChanges(c, blank, body);
  const isLost = lossTest(c, { ...blank, ...changes });
  const read = neutralReader(c, before);
  return entriesAsSeenBy(c, c.user.id, entriesOf(c, before.listId).all()).filter(entry => {
    const value = read(entry);
    // The texts have only what the caller may read. An entry with three links and two texts counts
    // as lost, since the third link could not be carried over.
    const hasHiddenLinks = (valueOf(entry, before, 'references')?.length ?? 0) > value.texts.length;
    return hasHiddenLinks || isLost(value);
  }).length;
}

/** Gives a field another type, and every entry its value as the caller would read it in that type. */
export function convertField(c: UserChange, before: Element, categoryId: number, body: unknown): void {
  const { listId, uuid } = before;
  const type = newTypeOf(c, before, categoryId);
  const list = updateList(c, schemaOf(c, listId).list, { isMigrating: true });

  const entries = entriesOf(c, listId).all();
  // Read as the caller sees them, while `entries` keeps them in full for the rewriting below. The
  // two are matched by index there, so neither may be filtered or sorted on the way.
  const neutrals = entriesAsSeenBy(c, c.user.id, entries).map(neutralReader(c, before));
  // Later parts win: the settings in the body go over the defaults of the type.
  const changes = { ...type, ...readFieldChanges(c, { ...before, ...type }, body), resourceTags: [] };
  if (categoryId === elementCategoryIds.Categories)
    changes.elementData = withLabelsFor(
      c,
      { ...before, ...changes } as Element,
      neutrals.flatMap(value => value.texts),
    );
  // Edits that waited on a device still carry values of the old type, and `convertWaitingValues`
  // needs the former field to read them.
  rememberFormerField(c, before);
  const element = storeFields(c, listId, false, () => elements(c).update(before.id, changes));
  announceFields(c, listId, 'update', [element]);

  // Made from the stored field, whose settings already have the labels added above.
  const write = valueWriter(c, element);
  const convert = (edit: ListEdit) =>
    entries.forEach((entry, index) => {
      // The field keeps its uuid, so values of the old type would otherwise stay beside the new
      // ones under the same prefix.
      const others = omitBy(entry, (_, key) => String(key).startsWith(`${uuid}_`)) as SavedEntry;
      // The defaults fill each value that the writer does not give.
      const values = mapKeys({ ...type.businessData, ...write(neutrals[index]!) }, (_, name) => `${uuid}_${name}`);
      edit.entries.set({ ...others, ...deriveValues(edit, others, values) });
    });
  editEntries(c, listId, convert, { isQuiet: true });
  updateList(c, list, { isMigrating: false });
  // Comes last, so that what is computed from this field starts from converted entries.
  followFieldChanges(c, listId, [{ element, before }]);
}
