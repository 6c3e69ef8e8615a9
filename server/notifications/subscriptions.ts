import type { Subscription } from '@/shared/records/activity';
import type { SavedEntry } from '@/shared/records/entry';
import type { Change } from '../core/change';
import type { Context } from '../core/Context';
import { table } from '../core/table';
import { findStoredEntry } from '../entries/storedEntries';
import { listAsSeenBy } from '../lists/listAsSeenBy';
import { lists } from '../lists/tables';
import { pushOwnRecords } from '../live/pushes';
import { filters } from '../views/filters';

/** Who follows what: an entry, what passes a filter, or with neither the whole list. */
export interface Following {
  userId: number;
  listId: number;
  filterId: number | null;
  listEntryId: number | null;
}

export const subscriptions = table<Following & { id: number }>('subscriptions');

export type Titled = Pick<SavedEntry, 'displayString'>;

export const subscriptionRecord = (
  c: Context,
  row: Following & { id: number },
  entry: Titled | undefined = row.listEntryId ? findStoredEntry(c, row.listEntryId) : undefined,
): Subscription => ({
  ...row,
  list: listAsSeenBy(c, row.userId, lists(c).get(row.listId)),
  ...(row.filterId && { filter: { name: filters(c).get(row.filterId).name } }),
  ...(row.listEntryId && { listEntry: { displayString: entry!.displayString } }),
});

/** Also the device whose change led to it is told: assigning oneself subscribes, and the answer does not say so. */
function announce(c: Change, action: 'create' | 'delete', row: Following & { id: number }): Subscription {
  const record = subscriptionRecord(c, row);
  pushOwnRecords(c, row.userId, 'subscriptions', action, [record]);
  return record;
}

export function subscribe(c: Change, following: Following): Subscription {
  const known = subscriptions(c).first(following);
  return known ? subscriptionRecord(c, known) : announce(c, 'create', subscriptions(c).insert(following));
}

export function unsubscribe(c: Change, following: Following): Subscription | null {
  const known = subscriptions(c).first(following);
  if (!known) return null;
  subscriptions(c).delete({ id: known.id });
  return announce(c, 'delete', known);
}

export function subscribeToEntry(c: Change, userId: number, entry: { id: number; listId: number }): void {
  subscribe(c, { userId, listId: entry.listId, filterId: null, listEntryId: entry.id });
}
