import { type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import { profileChanged, userDeleting, userReplaced, type UserRow } from '../accounts/users';
import { atOnce } from '../core/atOnce';
import type { Change } from '../core/change';
import { inGroups } from '../core/inGroups';
import { followUp } from '../core/portion';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { onRepeatedAnswer } from '../http/savedOnce';
import { lists } from '../lists/tables';
import { listsOf, mayInList } from '../sharing/rights';
import { bulkRoutes } from './bulkRoutes';
import { numberAfterPortions } from './editEntries';
import { entriesAsSeenBy } from './entriesAsSeenBy';
import { derivedValues } from './entriesFollow';
import { entriesOf, isReadable } from './HeldEntries';
import { entryReadRoutes } from './entryReadRoutes';
import { entryWriteRoutes } from './entryWriteRoutes';
import { moveRoutes } from './moveRoutes';
import { refreshEntries } from './refreshEntries';
import { findStoredEntry, wasDeleted } from './storedEntries';
import { syncRoutes } from './syncRoutes';

/** Also those that the person has left. */
const listsAssigning = (c: Change, uuid: string, firstId = 0, lastId = Number.MAX_SAFE_INTEGER) =>
  c.db.column<number>('SELECT DISTINCT listId FROM entries WHERE id BETWEEN ? AND ? AND instr(record, ?)', [
    firstId,
    lastId,
    uuid,
  ]);

/** To look through all records of a large server takes seconds, so a long change does it a part at a time. */
const assignedEntries = followUp<{ uuid: string; afterId: number }>('assignedEntries');

const followInAssignedEntries = assignedEntries.by((c, { uuid, afterId }) => {
  const sql = 'SELECT id, octet_length(record) AS length FROM entries WHERE id > ? ORDER BY id LIMIT 1000';
  const [part] = inGroups(c.db.all<{ id: number; length: number }>(sql, [afterId]), atOnce.bytes, row => row.length);
  if (!part) return;
  const lastId = part.at(-1)!.id;
  // Named first, the rest is searched first. Each list then follows once, in however many parts it was found.
  assignedEntries.add(c, { uuid, afterId: lastId });
  for (const listId of listsAssigning(c, uuid, part[0]!.id, lastId)) derivedValues.begin(c, listId, {});
});

function swapPerson(c: Change, listId: number, from: UserRow, to: number[]) {
  if (!isReadable(c, listId)) return;
  const fields = schemaOf(c, listId).elements.filter(field => isOfType(field, 'Persons'));
  const swapped = (ids: number[] = []) => ids.flatMap(id => (id === from.id ? to : id));
  const rewrite = (entry: SavedEntry) =>
    Object.fromEntries(fields.map(field => [valueKey(field, 'persons'), swapped(valueOf(entry, field, 'persons'))]));
  // To look through all of a large list's entries takes a moment, to derive them anew takes seconds.
  const isNamedIn = (entry: SavedEntry) => fields.some(field => valueOf(entry, field, 'persons')?.includes(from.id));
  refreshEntries(c, listId, rewrite, entriesOf(c, listId).all().filter(isNamedIn));
}

export const entryParts = [
  ...entryReadRoutes,
  ...entryWriteRoutes,
  ...bulkRoutes,
  ...moveRoutes,
  ...syncRoutes,
  numberAfterPortions,
  derivedValues.part,
  followInAssignedEntries,

  profileChanged.on((c, user) => {
    const listIds = listsOf(c, user.id).map(list => list.id);
    if (c.portion) assignedEntries.add(c, { uuid: user.uuid, afterId: 0 });
    else listIds.push(...listsAssigning(c, user.uuid));
    for (const listId of new Set(listIds)) derivedValues.begin(c, listId, {});
  }),
  userReplaced.on((c, { from, to, listIds }) => listIds.forEach(listId => swapPerson(c, listId, from, [to.id]))),
  userDeleting.on((c, user) => listsAssigning(c, user.uuid).forEach(listId => swapPerson(c, listId, user, []))),

  onRepeatedAnswer((c, { uuid }) => {
    const entry = findStoredEntry(c, uuid);
    if (!entry) return wasDeleted(c, uuid) ? null : undefined;
    const isReadable = mayInList(c, c.user.id, lists(c).get(entry.listId), 'getListEntries');
    return isReadable ? entriesAsSeenBy(c, c.user.id, [entry])[0] : null;
  }),
];
