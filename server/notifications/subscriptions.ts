import type { Subscription } from '@/shared/records/activity';
import type { Change } from '../core/change';
import type { Context } from '../core/Context';
import { table } from '../core/table';
import { findStoredEntry } from '../entries/storedEntries';
import { lists } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { filters } from '../views/filters';

/** Who follows what: an entry, what passes a filter, or with neither the whole list. */
export interface Following {
  userId: number;
  listId: number;
  filterId: number | null;
  listEntryId: number | null;
}

export const subscriptions = table<Following & { id: number }>('subscriptions');

export const subscriptionRecord = (c: Context, row: Following & { id: number }): Subscription => ({
  ...row,
  list: lists(c).get(row.listId),
  ...(row.filterId && { filter: { name: filters(c).get(row.filterId).name } }),
  ...(row.listEntryId && { listEntry: { displayString: findStoredEntry(c, row.listEntryId)!.displayString } }),
});

/** On the person's behalf, so their devices are told. */
export function subscribeToEntry(c: Change, userId: number, entry: { id: number; listId: number }): void {
  const following = { userId, listId: entry.listId, filterId: null, listEntryId: entry.id };
  if (subscriptions(c).count(following)) return;
  const data = [subscriptionRecord(c, subscriptions(c).insert(following))];
  pushToUsers(c, [userId], { modelName: 'subscriptions', action: 'create', data });
}
