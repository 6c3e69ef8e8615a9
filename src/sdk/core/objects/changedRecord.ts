import { RESOURCE_DID_NOT_CHANGE } from '../facade/Subscriptions';
import type { Changes } from '../protocol/events';

type Keyed = { uuid: string };

export const changedRecords = <T>({ added = [], changed = [], removed = [] }: Changes<T[]>): T[] => [
  ...added,
  ...changed,
  ...removed,
];

// Hundreds of rows each look for their own record in one event of thousands: it is indexed once.
const indexes = new WeakMap<Changes<Keyed[]>, Map<string, Keyed>>();

/** The record with this uuid among the changes of its list. */
export function changedRecord<T extends Keyed>(changes: Changes<T[]>, uuid: string) {
  let index = indexes.get(changes);
  if (!index) {
    index = new Map(
      changedRecords(changes)
        .reverse()
        .map(record => [record.uuid, record]),
    );
    indexes.set(changes, index);
  }
  return (index.get(uuid) as T | undefined) ?? RESOURCE_DID_NOT_CHANGE;
}

/** The one record that an event of a single resource carries. */
export const onlyRecord = <T>({ added, changed, reordered, removed }: Changes<T> & { reordered?: T }) =>
  added ?? changed ?? reordered ?? removed ?? RESOURCE_DID_NOT_CHANGE;
