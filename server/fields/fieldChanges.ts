/*
 * Makes, copies, edits and deletes the fields of a list and keeps its entries in line with them.
 * Each change is written to the table and then announced, which also renews the schema that the
 * later steps read. After that the entries are brought up to date, mostly by followers that are
 * begun with uuids and look the fields up for themselves, and `followFieldChanges` ends the work
 * with formulas, task settings and other lists. A copy is an ordinary creation with another way to
 * fill the entries.
 */
import { isEqual, pickBy, zip } from 'es-toolkit';
import { elementCategoryById, elementCategoryOf } from '@/shared/constants/elementCategories';
import { evaluateSubentryPathsForElement } from '@/shared/entries/evaluateSubentryPathsForElement';
import { getEntryDefaultsForElement } from '@/shared/entries/getEntryDefaultsForElement';
import { getPrimaryColumn } from '@/shared/entries/getPrimaryColumn';
import { reasonNotToDelete, taskStateOfLabel } from '@/shared/fields/fieldRules';
import { liveLabels } from '@/shared/fields/liveLabels';
import type { Element } from '@/shared/records/element';
import { type EntryValues, type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import type { Change, UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { integer, nullable, text, uuid } from '../core/shapes';
import { stamp } from '../core/stamp';
import { withinSize } from '../core/withinSize';
import { bytesInMemory } from '../entries/bytesInMemory';
import { editEntries } from '../entries/editEntries';
import { derivedValues, entriesFollow } from '../entries/entriesFollow';
import { entriesOf, refuseForAll } from '../entries/HeldEntries';
import { refreshEntries } from '../entries/refreshEntries';
import { checked } from '../http/readInput';
import { elements } from '../lists/tables';
import { announceFields, followFieldChanges } from './announceFields';
import { readFieldChanges } from './readFieldChanges';
import { forgetSchema, isOfType, schemaOf } from './schemaOf';
import { storeFields } from './storeFields';

/** An entry has values for each of them. */
const mostFields = 250;

/** A field's own defaults are for new entries. Those that exist start out empty. */
const startValues = (element: Element): EntryValues =>
  getEntryDefaultsForElement({ ...element, businessData: elementCategoryOf(element)!.businessDataDefaults });

/** `fields` are all that the list has and had. */
function insertField(c: UserChange, listId: number, body: unknown, fields: readonly Element[]): Element {
  // Reads just enough to choose the type. The settings can be read only once that is known, by
  // `readFieldChanges` below.
  const given = checked(body, {
    uuid: nullable(uuid),
    name: nullable(text(255)),
    elementcategory: nullable(integer),
    ElementCategory: nullable(integer),
  });
  const category = elementCategoryById(given.elementcategory ?? given.ElementCategory ?? 0);
  if (!category) throw new Refusal('BAD_REQUEST', 'There is no such type of field.');
  // Deleted fields count neither towards the limit nor as an existing field of a type that a list
  // may have once.
  const others = fields.filter(field => !field.deprecated_at);
  if (others.length >= mostFields) throw new Refusal('BAD_REQUEST', 'REFUSALS.TOO_MANY_FIELDS', { count: mostFields });
  // The rest of the body is read against a complete field, so one with the defaults of its type
  // comes first. It is placed behind the last live field: after a sort order of 4.5 it gets 5, and
  // in an empty list 0.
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
  return elements(c).update(blank.id, withinSize(readFieldChanges(c, blank, body, fields)));
}

/** What an entry that is older than these fields has no value for yet. */
function missingValues(fields: readonly Element[]) {
  // Merged once for all entries. Only an undefined value counts as missing, so a null that an
  // entry holds stays.
  const values = Object.assign({}, ...fields.map(startValues)) as EntryValues;
  return (entry: SavedEntry): EntryValues => pickBy(values, (_, key) => entry[key] === undefined);
}

/**
 * A uuid that the schema does not know is left out, so a follower has nothing to do for it.
 */
const liveFields = (c: Change, listId: number, uuids: string[]) =>
  uuids.flatMap(uuid => schemaOf(c, listId).elementByUuid.get(uuid) ?? []);

const newFields = entriesFollow('newFields', (c, listId, { uuids }: { uuids: string[] }) =>
  missingValues(liveFields(c, listId, uuids)),
);

/**
 * What the follower is told: the uuids of the source and the copy, and how their labels
 * correspond.
 */
interface Copying {
  from: string;
  to: string;
  /** From each label's id to that of its copy. */
  labels: Record<number, number>;
}

/**
 * What somebody has given an entry meanwhile stays. Only the field's main value tells that: others are computed as soon
 * as the entry is edited, or another one links to it.
 */
const copiedValues = entriesFollow('copiedValues', (c, listId, { from, to, labels }: Copying) => {
  const [copy] = liveFields(c, listId, [to]);
  // Without the copy in the schema there is nothing to fill.
  if (!copy) return () => ({});
  const names = Object.keys(elementCategoryOf(copy)!.businessDataDefinition);
  const mainKey = getPrimaryColumn({ listElement: copy });
  const startOf = missingValues([copy]);
  return entry => {
    const values = startOf(entry);
    // Somebody has already given the copy a value, so only missing start values are added and
    // nothing is taken from the source.
    if (entry[mainKey] !== undefined) return values;
    for (const name of names) {
      const value = entry[`${from}_${name}`];
      // Each further value is checked by itself, because a computed one may be there before the
      // main value is.
      if (value === undefined || entry[`${to}_${name}`] !== undefined) continue;
      // Labels have other ids in the copy. With labels { 7: 21 }, an entry's [7, 9] becomes [21],
      // as 9 has no counterpart.
      values[`${to}_${name}`] =
        name === 'categories' ? [value].flat().flatMap(id => labels[id as number] ?? []) : value;
    }
    return values;
  };
});

const changedLabels = entriesFollow('changedLabels', (c, listId, { uuid }: { uuid: string }) => {
  const [field] = liveFields(c, listId, [uuid]);
  if (!field) return () => ({});
  const labels = field.elementData.predefinedCategories ?? [];
  // Deleted labels remain in the settings with their time, which is how they are known here.
  const deleted = new Set(labels.flatMap(label => (label.deprecated_at ? label.id : [])));
  // With label 3 deleted, [3, 12] becomes [12]. The other labels keep their order.
  return entry => ({
    [valueKey(field, 'categories')]: valueOf(entry, field, 'categories')?.filter(id => !deleted.has(id)),
  });
});

export const fieldFollowers = [newFields.part, copiedValues.part, changedLabels.part];

/** Adds the fields that the bodies describe, last in their list. `fill` gives the entries that exist their values. */
export function createFields(
  c: UserChange,
  listId: number,
  bodies: readonly unknown[],
  fill = (made: Element[]) => newFields.begin(c, listId, { uuids: made.map(({ uuid }) => uuid) }),
): Element[] {
  if (!bodies.length) return [];
  // Includes deleted fields. It is a copy, so adding to it below leaves the schema's own list
  // alone.
  const fields = [...schemaOf(c, listId).allElements];
  storeFields(c, listId, true, () => {
    // Each new field is added before the next body is read, so the limit, the sort order and the
    // check for single fields take it into account. In a list of 249 live fields, the second of
    // two bodies is refused.
    for (const body of bodies) fields.push(insertField(c, listId, body, fields));
  });
  // The size check below comes before `announceFields`, which would otherwise be the first to drop
  // the old schema.
  forgetSchema(c, listId);
  // The new fields were appended, so they are the last ones, in the order of their bodies.
  const made = fields.slice(fields.length - bodies.length);
  // Every existing entry gets the same start values, so the growth is computed once and not for
  // each entry.
  const growth = bytesInMemory(Object.assign({}, ...made.map(startValues)));
  refuseForAll(c, listId, () => growth);
  announceFields(c, listId, 'create', made);
  fill(made);
  const subentries = made.filter(element => isOfType(element, 'Subentries'));
  // In a long change, entries are numbered as they get their values.
  if (subentries.length && !c.portion)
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
export const createField = (c: UserChange, listId: number, body: unknown): Element =>
  createFields(c, listId, [body])[0]!;

/**
 * With values, the entries take over what the source holds. Without, the copy starts out empty
 * like any new field.
 */
export function copyField(c: UserChange, source: Element, own: { uuid?: string; name: string }, withValues: boolean) {
  const { listId } = source;
  // Only live labels are copied, so an id of a deleted one has no counterpart in the copy.
  const originals = liveLabels(source);
  // Passed on without ids, as the copy is to have labels of its own.
  const predefinedCategories = originals.map(({ name, colorHex }) => ({ name, colorHex }));
  const body = {
    ...source,
    uuid: own.uuid,
    name: own.name,
    elementData: { ...source.elementData, predefinedCategories },
  };
  // Pairs the labels by position, so the copy must have them in the order of the originals: 7 and
  // 9 against 21 and 22 give { 7: 21, 9: 22 }.
  const labelsOf = ({ elementData }: Element) =>
    Object.fromEntries(zip(originals, elementData.predefinedCategories ?? []).map(([from, to]) => [from.id, to.id]));
  const fill = ([copy]: Element[]) => {
    // `createFields` has only counted the start values. This adds the size of what each entry
    // holds under the source's uuid.
    refuseForAll(c, listId, entry => bytesInMemory(pickBy(entry, (_, key) => key.startsWith(source.uuid))));
    copiedValues.begin(c, listId, { from: source.uuid, to: copy!.uuid, labels: labelsOf(copy!) });
  };
  const [copy] = createFields(c, listId, [body], withValues ? fill : undefined) as [Element];
  // The default choice of the source names the source's labels. The ids of the copy are known only
  // after it was made, so its own default is set in a second step.
  const chosen = [source.businessData.categories ?? []].flat() as number[];
  const categories = chosen.flatMap(id => labelsOf(copy)[id] ?? []);
  return categories.length ? updateField(c, copy, { businessData: { categories } }) : copy;
}

/**
 * Returns the field as stored. `before` must be the field as it was until now, since what has to
 * follow is found by comparing the two.
 */
export function updateField(c: UserChange, before: Element, body: unknown): Element {
  const changes = readFieldChanges(c, before, body);
  const element = storeFields(c, before.listId, false, () => elements(c).update(before.id, changes));
  const deletedLabels = (element.elementData.predefinedCategories ?? []).filter(label => label.deprecated_at);
  // A label that stands for a state of tasks must stay, or the task settings would point to a
  // deleted label.
  if (deletedLabels.some(label => taskStateOfLabel(schemaOf(c, before.listId).list, before, label)))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.TASK_LABELS_STAY');
  const isChanged = (setting: string) => !isEqual(element.elementData[setting], before.elementData[setting]);
  const hasLinks = (entry: SavedEntry) => !!valueOf(entry, before, 'references')?.length;
  // Existing links name entries of the old list and would mean nothing in another. The entries are
  // searched only if the list was really changed.
  if (isChanged('childListUUID') && entriesOf(c, before.listId).all().some(hasLinks))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.REFERENCED_LIST_STAYS');
  announceFields(c, element.listId, 'update', [element]);

  // Of the settings, only these decide what formulas and links yield, so a new name alone does not
  // begin this computation.
  if (['formulaWithIds', 'formulaAuthorId', 'childListUUID'].some(isChanged))
    derivedValues.begin(c, element.listId, {});
  // Nothing holds a new label yet.
  const labels = before.elementData.predefinedCategories ?? [];
  // Compares as many labels as there were before. From A, B to A, B, C nothing begins, while a
  // changed or deleted A makes the first two differ.
  if (!isEqual(element.elementData.predefinedCategories?.slice(0, labels.length) ?? [], labels))
    changedLabels.begin(c, element.listId, { uuid: element.uuid });
  followFieldChanges(c, element.listId, [{ element, before }]);
  return element;
}

/**
 * The field's values stay in the entries, where nothing reads them. Only copies of another list's entries are removed,
 * and at once, because the check of who may see those goes by the live fields.
 */
export function deleteField(c: UserChange, before: Element): Element {
  if (elementCategoryOf(before)?.isStatic) throw new Refusal('STATIC_ELEMENT');
  if (reasonNotToDelete(schemaOf(c, before.listId).list, before))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.FIELD_IS_NEEDED');
  // The field is only marked as deleted. Its row remains, and so does its uuid among all fields of
  // the list.
  const element = elements(c).update(before.id, { deprecated_at: stamp(c) });
  announceFields(c, element.listId, 'delete', [element]);
  if (isOfType(element, 'References')) {
    const hasCopies = (entry: SavedEntry) => !!valueOf(entry, element, 'references_sort')?.length;
    // Only entries that hold copies are refreshed, so the others are not touched.
    const holders = entriesOf(c, element.listId).all().filter(hasCopies);
    refreshEntries(c, element.listId, () => ({ [valueKey(element, 'references_sort')]: [] }), holders);
  }
  // Values computed from the deleted field have to be computed again without it.
  derivedValues.begin(c, element.listId, {});
  followFieldChanges(c, element.listId, [{ element, before }]);
  return element;
}
