import { type SavedEntry, valueKey, valueOf } from '@/shared/records/entry';
import { profileChanged, userDeleting, userReplaced, type UserRow } from '../accounts/users';
import type { Change } from '../core/change';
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
const listsAssigning = (c: Change, user: UserRow) =>
  c.db.column<number>('SELECT DISTINCT listId FROM entries WHERE instr(record, ?)', [user.uuid]);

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

  profileChanged.on((c, user) => {
    const listIds = new Set([...listsOf(c, user.id).map(list => list.id), ...listsAssigning(c, user)]);
    for (const listId of listIds) derivedValues.begin(c, listId, {});
  }),
  userReplaced.on((c, { from, to, listIds }) => listIds.forEach(listId => swapPerson(c, listId, from, [to.id]))),
  userDeleting.on((c, user) => listsAssigning(c, user).forEach(listId => swapPerson(c, listId, user, []))),

  onRepeatedAnswer((c, { uuid }) => {
    const entry = findStoredEntry(c, uuid);
    if (!entry) return wasDeleted(c, uuid) ? null : undefined;
    const isReadable = mayInList(c, c.user.id, lists(c).get(entry.listId), 'getListEntries');
    return isReadable ? entriesAsSeenBy(c, c.user.id, [entry])[0] : null;
  }),
];
