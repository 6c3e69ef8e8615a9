/*
 * Serves the requests that write entries of a list: creating, updating, moving, converting
 * checklists, trashing and restoring. A request names a list and usually an entry, but the entry
 * may have moved to another list since. So field ids and values are read by the schema of the
 * named list, `c.list`, then translated to the list that holds the entry, `entry.listId`, where
 * the edit takes place. Values are read and checked before `editEntries` is called, and most
 * routes then answer with the entry. Long work is cut into portions by `plan`, and `make` handles
 * one portion at a time.
 */
import { chunk, countBy, omit, omitBy, pick } from 'es-toolkit';
import type { PermissionName } from '@/shared/constants/roles';
import { mergeEntryValues } from '@/shared/edits/mergeEntryValues';
import { cellValues } from '@/shared/entries/cellValues';
import { checkChecklists } from '@/shared/entries/checkChecklists';
import { createEntry, createSubentries, createSubentry, type NewEntryValues } from '@/shared/entries/createEntry';
import { moveInOutline } from '@/shared/entries/moveInOutline';
import { reorderEntry } from '@/shared/entries/reorderEntry';
import { restoreEntries } from '@/shared/entries/restoreEntries';
import { placesIn, storePlaces } from '@/shared/entries/storeOrder';
import { type UpdateAction, updateEntry } from '@/shared/entries/updateEntry';
import { type Checklist, valueKey } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { checkTextLengths } from '@/shared/text/textLimits';
import { newUuid } from '@/shared/uuid';
import { atOnce } from '../core/atOnce';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { allId, count, flag, integer, integers, isRecord, listOf, nullable, oneOf, record, text } from '../core/shapes';
import { withinSize } from '../core/withinSize';
import { convertWaitingValues } from '../fields/convertWaitingValues';
import { requireField, schemaOf } from '../fields/schemaOf';
import { checked } from '../http/readInput';
import { longRoute, route } from '../http/route';
import { admitValues } from './admitValues';
import { editEntries } from './editEntries';
import { answerWithOne, findEntry, presentEntry, type PresentEntry, requireEntry } from './presentEntry';
import { orderShape } from './queryEntries';
import { readValues } from './readValues';
import { deleteForGood, moveToTrash } from './removeEntries';

/**
 * `list` is the one named in the address. It need not be the list that an existing entry is in, so
 * edits of such an entry go by `entry.listId` instead.
 */
type InList = UserChange & { list: List };

/**
 * Most routes update, hence the default permission. Those that create below a parent, or trash and
 * restore, pass their own.
 */
const namedEntry = (c: InList & { params: { entryAllId: string } }, permission: PermissionName = 'updateListEntries') =>
  presentEntry(c, c.list.id, c.params.entryAllId, permission);

/** `parent` decides the list when it has moved since the device saw it. */
function readNewEntry(c: InList & { uncheckedBody: unknown }, parent?: PresentEntry): NewEntryValues {
  // The checklists are checked as they were sent, before any conversion. A new entry has no older
  // checklists to compare them with, unlike in `valuesFor`.
  if (isRecord(c.uncheckedBody)) checkChecklists(c.uncheckedBody.checklists);
  // Conversion has to come before reading, as `readValues` gets its result. Both go by the named
  // list, whose fields the body uses.
  const converted = convertWaitingValues(c, c.list.id, c.uncheckedBody);
  const given = readValues(schemaOf(c, c.list.id), converted);
  withinSize(given.checklists);
  // These three are no field values, so they are taken from the body itself and need no
  // translation.
  const { uuid, sortOrder, originData } = checked(c.uncheckedBody, {
    uuid: nullable(text()),
    sortOrder: nullable(allId),
    originData: nullable(record),
  });
  // With a parent, the new entry belongs in the parent's present list and its values are
  // translated to that list's fields. Without one, both stay as they are.
  const listId = parent?.entry.listId ?? c.list.id;
  const values = admitValues(c, listId, parent?.translate(given) ?? given, { sentToListId: c.list.id });
  // A uuid chosen by the device is kept, so that it can go on using the one it knows. Only a
  // missing one is made here.
  return { ...values, sortOrder, originData, uuid: uuid ?? newUuid() };
}

/** A body's values as they may be written to the entry. What is to be removed need not exist. */
function valuesFor(c: InList, { entry, translate }: PresentEntry, body: unknown, action: UpdateAction = 'replace') {
  // Reads by the fields of the named list, then translates to those of the entry's list. The new
  // values and the merge base both pass through here, so that they can be compared key by key.
  const read = (given: unknown) => translate(readValues(schemaOf(c, c.list.id), given));
  if (isRecord(body)) checkChecklists(body.checklists, entry.checklists);
  const converted = convertWaitingValues(c, c.list.id, body, { action, held: entry });
  // `mergeBase` holds the values that the device started from. It counts only when replacing; with
  // `append` or `remove`, or when it is null, the base is empty.
  const mergeBase = (action === 'replace' && checked(converted, { mergeBase: nullable(record) }).mergeBase) || {};
  // What is still stored needs no merging, nor a check: an older text may be longer than what can be written now.
  const changed = omitBy(mergeBase, (value, key) => value === entry[key]);
  // `displayString` is added as it was sent, since it is taken from the whole `mergeBase` and not
  // from what was read as field values.
  const base = { ...read(changed), ...pick(mergeBase, ['displayString']) };
  // From here on everything is in terms of the entry's own list, so the schema changes too.
  const schema = schemaOf(c, entry.listId);
  const values = mergeEntryValues(schema, entry, read(converted), base);
  // The items of older checklists may be longer.
  checkTextLengths(omit(values, ['checklists']), uuid => schema.elementByUuid.get(uuid));
  checkChecklists(withinSize(values.checklists, entry.checklists), entry.checklists);
  // Values to be removed leave before `admitValues`, which is meant for what will be stored.
  if (action === 'remove') return values;
  const isAppended = action === 'append';
  return admitValues(c, entry.listId, values, { held: entry, isAppended, sentToListId: c.list.id });
}

/**
 * Shared by the routes that write values to one entry. The values are worked out first, so a
 * refusal in `valuesFor` means that `updateEntry` is never reached. Without an action, `valuesFor`
 * takes it as `replace`.
 */
function update(c: InList, present: PresentEntry, body: unknown, action?: UpdateAction) {
  const { entry } = present;
  const values = valuesFor(c, present, body, action);
  editEntries(c, entry.listId, edit => updateEntry(edit, entry.uuid, values, action));
  return answerWithOne(c, entry);
}

/**
 * `checklist` is undefined if the entry has none with that uuid. That is left to the caller:
 * `plan` refuses, whereas `make` carries on, as the checklist may vanish between two portions.
 */
function namedChecklist(c: InList & { params: { entryAllId: string; checklistUuid: string } }) {
  const present = namedEntry(c);
  return { ...present, checklist: present.entry.checklists.find(({ uuid }) => uuid === c.params.checklistUuid) };
}

export const entryWriteRoutes = [
  route('POST lists/:listAllId/entries', c => {
    const values = readNewEntry(c);
    const entry = editEntries(c, c.list.id, edit => createEntry(edit, values));
    return answerWithOne(c, entry);
  }),

  route('POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/subentries', c => {
    const parent = namedEntry(c, 'createListEntries');
    const named = requireField(schemaOf(c, c.list.id), c.params.elementAllId, 'Subentries');
    const values = readNewEntry(c, parent);
    // A move pairs no Subentries fields. If the parent's new list has none, the entry at least arrives beside it.
    const subentry = editEntries(c, parent.entry.listId, edit => {
      // `fieldFor` gives the counterpart of the named field in the parent's list, or nothing if
      // there is none. Then the first Subentries field of that list serves.
      const element = parent.fieldFor(named) ?? edit.schema.subentriesElements[0];
      return element ? createSubentry(edit, parent.entry.uuid, element, values).subentry : createEntry(edit, values);
    });
    return { parentEntry: answerWithOne(c, parent.entry), subentry: answerWithOne(c, subentry) };
  }),

  route('PUT lists/:listAllId/entries/:entryAllId', c => {
    // A null action becomes undefined below, because a default parameter steps in for undefined
    // but not for null.
    const { updateAction } = c.body({ updateAction: nullable(oneOf(['replace', 'append', 'remove'])) });
    return update(c, namedEntry(c), c.uncheckedBody, updateAction ?? undefined);
  }),

  route('PUT lists/:listAllId/entries/:entryAllId/elements/:elementAllId', c => {
    const { uuid, name } = requireField(schemaOf(c, c.list.id), c.params.elementAllId);
    // Value keys begin with the uuid of their field and an underscore. For a field `ab`, `ab_text`
    // passes, while `checklists` and `mergeBase` are refused, so nothing is merged by a base here.
    // A missing body has no keys and passes.
    if (Object.keys(c.uncheckedBody ?? {}).some(key => !key.startsWith(`${uuid}_`)))
      throw new Refusal('BAD_REQUEST', `Only values of the field "${name}" can be written here.`);
    return update(c, namedEntry(c), c.uncheckedBody);
  }),

  route('PUT lists/:listAllId/entries/:entryAllId/checklists', c =>
    update(c, namedEntry(c), c.body({ checklists: listOf(isRecord), mergeBase: nullable(record) })),
  ),

  longRoute('PUT lists/:listAllId/entries/:entryAllId/checklists/:checklistUuid/convert-to-subentries/:elementAllId', {
    plan(c) {
      const { checklist } = namedChecklist(c);
      if (!checklist) throw new Refusal('NOT_FOUND');
      const { items } = checklist;
      // An empty checklist still gets one portion, without items. Otherwise `make` would not run
      // and the checklist would stay.
      const portions = items.length ? chunk(items, atOnce.records) : [[]];
      const isLast = (index: number) => index === portions.length - 1;
      // If 100 records went at once, 250 items would make portions of 100, 100 and 50, with only
      // the third marked as last. `shared` keeps all items as they were at planning, which `make`
      // later compares with what the checklist holds then.
      return { portions: portions.map((some, index) => ({ items: some, isLast: isLast(index) })), shared: items };
    },
    make(c, { items, isLast }: { items: Checklist['items']; isLast: boolean }, converted) {
      // Looked up anew for each portion, since the entry may have been moved or edited after the
      // one before.
      const { entry, fieldFor, checklist } = namedChecklist(c);
      const named = requireField(schemaOf(c, c.list.id), c.params.elementAllId, 'Subentries');
      const { elements, subentriesElements, taskData } = schemaOf(c, entry.listId);
      const element = fieldFor(named) ?? subentriesElements[0];
      if (!element) throw new Refusal('NOT_FOUND');
      // The title goes to the primary field of the list that the entry is in now. This relies on
      // each schema having a primary field.
      const titleKey = valueKey(
        elements.find(field => field.isPrimary)!,
        'text',
      );
      const subtasks = items.map(item => {
        // A checked item becomes a finished subtask only if the list has a done state. Otherwise
        // no state is set.
        const state = item.checked && taskData?.done ? { [taskData.listElementKey]: [taskData.done.id] } : {};
        return { uuid: newUuid(), [titleKey]: item.text, ...state, sortOrder: 'highest' };
      });
      editEntries(c, entry.listId, edit => {
        createSubentries(edit, entry.uuid, element, subtasks);
        // The checklist stays whole until the last portion, so its items are not lost if the work
        // ends early. If it is gone by then, there is nothing to take out.
        if (!isLast || !checklist) return;
        // What somebody has added or changed meanwhile stays.
        const keyOf = ({ text, checked }: Checklist['items'][number]) => `${checked} ${text}`;
        const made = countBy(converted, keyOf);
        // Each converted item cancels one equal item. If two unchecked "Milk" were converted and
        // three are there now, the count goes 1, 0, -1 and the third stays. A renamed item or one
        // checked since has no count, gets -1 at once and stays too.
        const left = checklist.items.filter(item => {
          const key = keyOf(item);
          made[key] = (made[key] ?? 0) - 1;
          return made[key] < 0;
        });
        // A checklist with nothing left is dropped, and the others pass through unchanged.
        const checklists = entry.checklists.flatMap(each =>
          each !== checklist ? each : left.length ? { ...each, items: left } : [],
        );
        updateEntry(edit, entry.uuid, { checklists });
      });
      return { listEntry: answerWithOne(c, entry) };
    },
  }),

  route('PUT lists/:listAllId/entries/:entryAllId/reorder', c => {
    const body = c.body({
      beforeAnchorUuid: nullable(text()),
      beforeAnchorId: nullable(integer),
      shouldBeLastInGroup: nullable(flag),
      elementIdX: nullable(integer),
      valuesX: nullable(integers),
      elementIdY: nullable(integer),
      valuesY: nullable(integers),
    });
    const present = namedEntry(c);
    const { entry } = present;
    // The cell that the entry was dropped into is turned into field values, which then go through
    // the same merging and checks as in an update.
    const values = valuesFor(c, present, cellValues(schemaOf(c, c.list.id), body));
    // The uuid takes precedence over the id. An id of -1 means the same as null: no anchor.
    const anchorId = body.beforeAnchorUuid || (body.beforeAnchorId === -1 ? null : body.beforeAnchorId);
    // Null means that no anchor was named, undefined that the named one is not in the entry's
    // list. In the latter case the move is skipped below, but the values are still written.
    const anchor = anchorId == null ? null : findEntry(c, entry.listId, anchorId);
    const place = { beforeAnchorUuid: anchor?.uuid, shouldBeLastInGroup: body.shouldBeLastInGroup };
    editEntries(c, entry.listId, edit => {
      if (anchor !== undefined) reorderEntry(edit, entry.uuid, place);
      if (Object.keys(values).length) updateEntry(edit, entry.uuid, values);
    });
    return answerWithOne(c, entry);
  }),

  route('PUT lists/:listAllId/entries/:entryAllId/path', c => {
    const { elementAllId, beforeAnchorAllId, targetDepth, connected } = c.body({
      beforeAnchorAllId: nullable(allId),
      elementAllId: allId,
      targetDepth: count,
      connected: nullable(flag),
    });
    const { entry, fieldFor } = namedEntry(c);
    // Unlike when creating a subentry, no other field steps in. Without a counterpart, or with an
    // anchor that is not found, nothing moves and the entry is answered as it stands.
    const element = fieldFor(requireField(schemaOf(c, c.list.id), elementAllId, 'Subentries'));
    const anchor =
      beforeAnchorAllId == null || beforeAnchorAllId === -1 ? null : findEntry(c, entry.listId, beforeAnchorAllId);
    if (element && anchor !== undefined) {
      // The place names the field by its id in the entry's list, which may differ from the id in
      // the request.
      const place = { elementAllId: element.id, beforeAnchorAllId: anchor?.uuid ?? null, targetDepth };
      editEntries(c, entry.listId, edit => moveInOutline(edit, entry.uuid, { ...place, connected: connected ?? true }));
    }
    return answerWithOne(c, entry);
  }),

  // The renumbered entries travel as pushes and with a numbered save's answer.
  longRoute('PUT lists/:listAllId/entries/save-volatile-sort-order', {
    // The whole order is worked out once, before the first portion, so that all portions store
    // places from the same numbering. Without `orderBy` there are no portions and nothing is
    // stored.
    plan(c) {
      const { orderBy } = c.body({ orderBy: orderShape });
      return orderBy
        ? chunk(
            editEntries(c, c.list.id, edit => placesIn(edit, orderBy)),
            atOnce.records,
          )
        : [];
    },
    make(c, places) {
      editEntries(c, c.list.id, edit => storePlaces(edit, places));
      return [];
    },
  }),

  route('DELETE lists/:listAllId/entries/:entryAllId', c => {
    const { removeEntriesFromReferences } = c.body({ removeEntriesFromReferences: nullable(flag) });
    const { entry } = namedEntry(c, 'deprecateListEntries');
    moveToTrash(c, entry.listId, [entry.uuid], removeEntriesFromReferences);
    return answerWithOne(c, entry);
  }),

  route('PUT lists/:listAllId/entries/:entryAllId/restore', c => {
    const { entry } = namedEntry(c, 'deprecateListEntries');
    editEntries(c, entry.listId, edit => restoreEntries(edit, [entry.uuid]));
    return answerWithOne(c, entry);
  }),

  route('DELETE lists/:listAllId/deprecated-entries/:entryAllId', c => {
    const entry = requireEntry(c, c.list.id, c.params.entryAllId);
    // Only an entry that is in the trash is deleted for good. One that is not, perhaps because it
    // was restored meanwhile, is answered unchanged.
    if (!entry.deprecated_at) return answerWithOne(c, entry);
    return deleteForGood(c, c.list.id, [entry]);
  }),
];
