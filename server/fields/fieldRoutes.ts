/*
 * Serves the HTTP routes through which a list's fields are read, created, changed, deleted,
 * copied, converted, reordered and arranged in mind maps. A handler typically checks the body,
 * looks the field up in the schema of the route's list, and hands the change to a function that
 * stores it. Most handlers then read the fields again through `allFields`, so the answer shows the
 * state after the change, limited to what the caller may see.
 */
import { isEqual, omit, pick } from 'es-toolkit';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { elementChangesToStore } from '@/shared/edits/changesToStore';
import { hierarchyValues } from '@/shared/entries/hierarchyValues';
import { formulaBuildingBlocks } from '@/shared/formula/formulaBuildingBlocks';
import { fieldsAfterMove } from '@/shared/fields/fieldsAfterMove';
import type { Element } from '@/shared/records/element';
import { valueKey } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { WrittenElementData } from '@/shared/requests/listRequests';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { flag, integer, isRecord, listOf, mergeBaseOf, nullable, optional, record, text, uuid } from '../core/shapes';
import { withinSize } from '../core/withinSize';
import { derivedValues, hasManyFollowers } from '../entries/entriesFollow';
import { refreshEntries } from '../entries/refreshEntries';
import { checked } from '../http/readInput';
import { longRoute, openRoute, route } from '../http/route';
import { elements } from '../lists/tables';
import { requireList } from '../sharing/rights';
import { announceFields, updateReferringLists } from './announceFields';
import { convertField, countLostValues } from './convertField';
import { copyField, createFields, deleteField, updateField } from './fieldChanges';
import { fieldsAsSeenBy, visibleFields } from './fieldsAsSeenBy';
import { formulaScopeFor } from './formulaScopeOf';
import { mindmapAfter } from './mindmapAfter';
import { isOfType, requireField, schemaOf } from './schemaOf';
import { storeFields } from './storeFields';

type InList = Change & { list: List };

const namedField = (c: InList & { params: { elementAllId: string } }) =>
  requireField(schemaOf(c, c.list.id), c.params.elementAllId);

/**
 * `c.user` may be missing because the open GET route uses this too. A visitor of a published list
 * then gets only primary and published fields, without their formulas.
 */
const allFields = (c: InList) => fieldsAsSeenBy(c, c.user?.id, visibleFields(c, c.user?.id, c.list.id));

/** As they now stand. */
const answerWith = (c: InList, ...fields: Element[]) =>
  allFields(c).filter(({ id }) => fields.some(each => each.id === id));

/** A body with its settings as they are to be stored. Only what the merge relies on is checked here. */
function mergedInto(field: Element, body: unknown) {
  const edit = checked(body, { elementData: nullable(record), mergeBase: mergeBaseOf('elementData') });
  // Both sides go through the same check because both are handed on to the merge below.
  for (const settings of [edit.elementData, edit.mergeBase?.elementData])
    checked(settings, { predefinedCategories: nullable(listOf(isRecord)) });
  // A null `elementData` becomes undefined, so it counts as settings that were not sent.
  const changes = elementChangesToStore(field, { ...edit, elementData: edit.elementData ?? undefined });
  // The computed changes come last so that they replace the raw values of the body. Other keys,
  // such as `mergeBase`, stay in the result, which is why `onlyAddsLabels` has to tolerate that
  // key.
  return { ...(body as object), ...withinSize(changes, field) };
}

/** What `mergedInto` gave changes nothing but for new labels at the end. */
function onlyAddsLabels(field: Element, changes: ReturnType<typeof mergedInto>) {
  // Defaults lie beneath the stored settings, so a default that the field never stored does not
  // count as a change when the merged settings spell it out.
  const held = { ...elementCategoryOf(field)?.elementDataDefaults, ...field.elementData };
  const isOther = (key: string) => !['elementData', 'mergeBase'].includes(key);
  if (!changes.elementData || Object.keys(changes).some(isOther)) return false;
  const labelsOf = (data: WrittenElementData) =>
    (data.predefinedCategories ?? []).map(label => pick(label, ['id', 'name', 'colorHex', 'deprecated_at']));
  const before = labelsOf(held);
  const after = labelsOf(changes.elementData);
  // With labels A and B held, A, B and a new C without an id passes. B, A, C fails on the order, A
  // alone fails because the first two no longer match, and a third label that already has an id
  // fails the last test.
  return (
    isEqual(omit(changes.elementData, ['predefinedCategories']), omit(held, ['predefinedCategories'])) &&
    isEqual(after.slice(0, before.length), before) &&
    after.slice(before.length).every(({ id }) => id == null)
  );
}

const conversionShape = { newElementcategory: integer, migrationParameters: nullable(record) };

/** For a change of a field that all entries have to follow. */
const withFollowers = { plan: (c: InList) => ({ portions: [null], leavesFollowUps: hasManyFollowers(c, c.list) }) };

export const fieldRoutes = [
  openRoute('GET lists/:listAllId/elements', allFields),
  route('GET lists/:listAllId/formulaBuildingBlocks', c =>
    formulaBuildingBlocks(formulaScopeFor(c, c.user.id, c.list.id)),
  ),

  longRoute('POST lists/:listAllId/elements', {
    ...withFollowers,
    // The body may be one field or an array of them; `flat` turns both into a list.
    make: c => answerWith(c, ...createFields(c, c.list.id, [c.uncheckedBody].flat())),
  }),

  longRoute('PUT lists/:listAllId/elements/:elementAllId', {
    ...withFollowers,
    make(c) {
      const field = namedField(c);
      // The merge has to come before the check of rights, because which right is needed depends on
      // what the merge changes.
      const changes = mergedInto(field, [c.uncheckedBody].flat()[0]);
      const isInlineCreation = field.elementData.allowInlineCreation && onlyAddsLabels(field, changes);
      // People without the right to change fields get past this only by appending labels to a
      // field that allows inline creation.
      if (!isInlineCreation) requireList(c, c.list.id, 'updateListElements');
      return answerWith(c, updateField(c, field, changes));
    },
  }),

  longRoute('DELETE lists/:listAllId/elements/:elementAllId', {
    ...withFollowers,
    // The deleted field is converted directly, since `allFields` covers only live fields. One
    // field in gives one field out, so `[0]` exists.
    make: c => fieldsAsSeenBy(c, c.user.id, [deleteField(c, namedField(c))])[0]!,
  }),

  longRoute('POST lists/:listAllId/elements/:elementAllId/copy', {
    ...withFollowers,
    make(c) {
      const shape = { newElementParams: record, copyEntryValues: nullable(flag) };
      const { newElementParams, copyEntryValues } = c.body(shape);
      const own = checked(newElementParams, { uuid: optional(uuid), name: text(255) });
      return answerWith(c, copyField(c, namedField(c), own, !!copyEntryValues));
    },
  }),

  route('PUT lists/:listAllId/elements/:elementAllId/changeElementcategory', c => {
    const body = c.body(conversionShape);
    convertField(c, namedField(c), body.newElementcategory, body.migrationParameters ?? {});
  }),

  route('POST lists/:listAllId/elements/:elementAllId/countLostValues', c => {
    const body = c.body(conversionShape);
    // Takes the same input as the conversion route, so a client can ask for the count with the
    // very body it would convert with.
    return { count: countLostValues(c, namedField(c), body.newElementcategory, body.migrationParameters ?? {}) };
  }),

  longRoute('PUT lists/:listAllId/elements/:elementAllId/setAsPrimary', {
    ...withFollowers,
    make(c) {
      const schema = schemaOf(c, c.list.id);
      const chosen = requireField(schema, c.params.elementAllId, 'Textfield');
      // Relies on the list having a primary field.
      const former = schema.elements.find(field => field.isPrimary)!;
      // Compares by reference, which works because both come from the same `schema`. Nothing is
      // written if the field is already primary.
      if (chosen === former) return allFields(c);
      // The two fields trade places: with the former at 0 and the chosen at 3, the former gets 3
      // and the chosen 0. Both numbers come from the schema read before the updates.
      announceFields(c, c.list.id, 'update', [
        elements(c).update(former.id, { isPrimary: false, sortOrder: chosen.sortOrder }),
        elements(c).update(chosen.id, { isPrimary: true, sortOrder: former.sortOrder }),
      ]);
      derivedValues.begin(c, c.list.id, {});
      // References fields elsewhere are sent with this list's fields inside them, so those lists
      // are affected too.
      updateReferringLists(c, c.list);
      return allFields(c);
    },
  }),

  route('PUT lists/:listAllId/elements/sort', c => {
    const { toSortId, beforeAnchorId } = c.body({ toSortId: integer, beforeAnchorId: nullable(integer) });
    const schema = schemaOf(c, c.list.id);
    const order = fieldsAfterMove(schema.elements, requireField(schema, toSortId).id, beforeAnchorId);
    // Every field is renumbered from 0 by its position: the order 4, 7, 9 by id gets 0, 1, 2.
    const numbered = order.map((field, sortOrder) => elements(c).update(field.id, { sortOrder }));
    announceFields(c, c.list.id, 'update', numbered);
    return allFields(c);
  }),

  route('PUT lists/:listAllId/mind-maps/:elementAllId', c => {
    const edit = c.body({ mindmapData: nullable(record), mergeBase: optional(record) });
    // Null is accepted as a value for the mind map; only a missing key is refused.
    if (edit.mindmapData === undefined) throw new Refusal('MISSING_PARAMETERS');
    const { id, elementData } = requireField(schemaOf(c, c.list.id), c.params.elementAllId, 'Hierarchy', 'Subentries');
    const mindmapData = mindmapAfter(c, c.list.id, elementData.mindmapData, edit);
    // The other settings are carried over beside the new mind map.
    const changes = { elementData: { ...elementData, mindmapData } };
    const element = storeFields(c, c.list.id, false, () => elements(c).update(id, changes));
    announceFields(c, c.list.id, 'update', [element]);
    if (isOfType(element, 'Hierarchy')) {
      // Entries that the mind map gives no value are pushed with null.
      const values = hierarchyValues(mindmapData);
      // The answer holds only the field, so the entries are pushed to the sender as well.
      refreshEntries({ ...c, sparkId: undefined }, c.list.id, ({ uuid }) => ({
        [valueKey(element, 'value')]: values.get(uuid) ?? null,
      }));
    }
    // Needs no `fieldsAsSeenBy`, which alters only Formula and References fields.
    return [element];
  }),
];
