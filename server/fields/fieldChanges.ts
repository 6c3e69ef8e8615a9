import { isEqual, pickBy } from 'es-toolkit';
import { elementCategoryById, elementCategoryOf } from '@/shared/constants/elementCategories';
import { evaluateSubentryPathsForElement } from '@/shared/entries/evaluateSubentryPathsForElement';
import { getEntryDefaultsForElement } from '@/shared/entries/getEntryDefaultsForElement';
import { reasonNotToDelete, taskStateOfLabel } from '@/shared/fields/fieldRules';
import type { Element } from '@/shared/records/element';
import { type EntryValues, type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { integer, nullable, text, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { editEntries } from '../entries/editEntries';
import { entriesOf } from '../entries/HeldEntries';
import { refreshEntries } from '../entries/refreshEntries';
import { checked } from '../http/readInput';
import { elements } from '../lists/tables';
import { announceFields, followFieldChanges } from './announceFields';
import { readFieldChanges } from './readFieldChanges';
import { forgetSchema, isOfType, schemaOf } from './schemaOf';

/** An entry has values for each of them. */
const mostFields = 250;

/** A field's own defaults are for new entries. Those that exist start out empty. */
const startValues = (element: Element): EntryValues =>
  getEntryDefaultsForElement({ ...element, businessData: elementCategoryOf(element)!.businessDataDefaults });

/** `fields` are all that the list has and had. */
function insertField(c: UserChange, listId: number, body: unknown, fields: readonly Element[]): Element {
  const given = checked(body, {
    uuid: nullable(uuid),
    name: nullable(text(255)),
    elementcategory: nullable(integer),
    ElementCategory: nullable(integer),
  });
  const category = elementCategoryById(given.elementcategory ?? given.ElementCategory ?? 0);
  if (!category) throw new Refusal('BAD_REQUEST', 'There is no such type of field.');
  const others = fields.filter(field => !field.deprecated_at);
  if (others.length >= mostFields) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_FIELDS', { count: mostFields });
  const blank = elements(c).insert({
    uuid: given.uuid ?? undefined,
    listId,
    name: given.name ?? category.displayName,
    elementcategory: category.id,
    sortOrder: Math.floor(others.at(-1)?.sortOrder ?? -1) + 1,
    businessData: category.businessDataDefaults,
    elementData: category.elementDataDefaults,
  });
  if (category.singleton && others.some(other => other.elementcategory === category.id))
    throw new Refusal('STATIC_ELEMENT', 'REFUSALS.FIELD_EXISTS');
  forgetSchema(c, listId);
  return elements(c).update(blank.id, readFieldChanges(c, blank, body, fields));
}

type Fill = (element: Element, entry: SavedEntry) => EntryValues;

/** Gives entries from before these fields were made a value for each that they have none for yet. */
export function startFields(c: UserChange, listId: number, made: readonly Element[], entries: readonly SavedEntry[]) {
  const defaults = Object.assign({}, ...made.map(startValues)) as EntryValues;
  refreshEntries(c, listId, entry => pickBy(defaults, (_, key) => entry[key] === undefined), entries);
}

/**
 * Adds the fields that the bodies describe, last in their list. `fill` gives the entries that exist their values. With
 * `entries`, the others are left to `startFields`.
 */
export function createFields(
  c: UserChange,
  listId: number,
  bodies: readonly unknown[],
  { fill, entries }: { fill?: Fill; entries?: readonly SavedEntry[] } = {},
): Element[] {
  const fields = [...schemaOf(c, listId).allElements];
  for (const body of bodies) fields.push(insertField(c, listId, body, fields));
  const made = fields.slice(fields.length - bodies.length);
  announceFields(c, listId, 'create', made);
  const defaults = Object.assign({}, ...made.map(startValues)) as EntryValues;
  const ownValues = (entry: SavedEntry) => (fill ? made.map(element => fill(element, entry)) : []);
  refreshEntries(c, listId, entry => Object.assign({ ...defaults }, ...ownValues(entry)) as EntryValues, entries);
  const subentries = made.filter(element => isOfType(element, 'Subentries'));
  if (subentries.length)
    editEntries(c, listId, edit => subentries.forEach(each => evaluateSubentryPathsForElement(edit, each)), {
      isQuiet: true,
    });
  followFieldChanges(
    c,
    listId,
    made.map(element => ({ element, before: null })),
  );
  return made;
}

/** One of them. */
export const createField = (c: UserChange, listId: number, body: unknown, fill?: Fill): Element =>
  createFields(c, listId, [body], { fill })[0]!;

export function copyField(c: UserChange, source: Element, own: { uuid?: string; name: string }, withValues: boolean) {
  const labels = (source.elementData.predefinedCategories ?? []).filter(label => !label.deprecated_at);
  const predefinedCategories = labels.map(({ name, colorHex }) => ({ name, colorHex }));
  const counterparts = (copy: Element, ids: unknown) =>
    [ids]
      .flat()
      .flatMap(id => copy.elementData.predefinedCategories?.[labels.findIndex(label => label.id === id)]?.id ?? []);
  const valuesOf = (copy: Element, entry: SavedEntry) =>
    Object.fromEntries(
      Object.keys(elementCategoryOf(source)!.businessDataDefinition).map(name => {
        const value = entry[`${source.uuid}_${name}`];
        return [`${copy.uuid}_${name}`, name === 'categories' ? counterparts(copy, value) : value];
      }),
    );
  const body = {
    ...source,
    uuid: own.uuid,
    name: own.name,
    elementData: { ...source.elementData, predefinedCategories },
  };
  const copy = createField(c, source.listId, body, withValues ? valuesOf : undefined);
  const categories = counterparts(copy, source.businessData.categories);
  return categories.length ? updateField(c, copy, { businessData: { categories } }) : copy;
}

export function updateField(c: UserChange, before: Element, body: unknown): Element {
  const element = elements(c).update(before.id, readFieldChanges(c, before, body));
  const deletedLabels = (element.elementData.predefinedCategories ?? []).filter(label => label.deprecated_at);
  if (deletedLabels.some(label => taskStateOfLabel(schemaOf(c, before.listId).list, before, label)))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.TASK_LABELS_STAY');
  const isChanged = (setting: string) => !isEqual(element.elementData[setting], before.elementData[setting]);
  const hasLinks = (entry: SavedEntry) => !!valueOf(entry, before, 'references')?.length;
  if (isChanged('childListUUID') && entriesOf(c, before.listId).all().some(hasLinks))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.REFERENCED_LIST_STAYS');
  announceFields(c, element.listId, 'update', [element]);

  const isLive = (id: number) => !deletedLabels.some(label => label.id === id);
  if (isChanged('formulaWithIds') || isChanged('formulaAuthorId')) refreshEntries(c, element.listId);
  if (isChanged('childListUUID')) refreshEntries(c, element.listId, () => ({ [valueKey(element, 'references')]: [] }));
  if (isChanged('predefinedCategories'))
    refreshEntries(c, element.listId, entry => ({
      [valueKey(element, 'categories')]: valueOf(entry, element, 'categories')?.filter(isLive),
    }));
  followFieldChanges(c, element.listId, [{ element, before }]);
  return element;
}

/**
 * The field's values stay in the entries, where nothing reads them. Only copies of another list's entries are removed,
 * because the check of who may see those goes by the live fields.
 */
export function deleteField(c: UserChange, before: Element): Element {
  if (elementCategoryOf(before)?.isStatic) throw new Refusal('STATIC_ELEMENT');
  if (reasonNotToDelete(schemaOf(c, before.listId).list, before))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.FIELD_IS_NEEDED');
  const element = elements(c).update(before.id, { deprecated_at: stamp(c) });
  announceFields(c, element.listId, 'delete', [element]);
  const noCopies = isOfType(element, 'References') ? { [valueKey(element, 'references_sort')]: [] } : {};
  refreshEntries(c, element.listId, () => noCopies);
  followFieldChanges(c, element.listId, [{ element, before }]);
  return element;
}
