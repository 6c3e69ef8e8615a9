import type { Entry } from '../records/entry';

/** A negative number that stands for a uuid until the server has given an id. It never leaves the device. */
export function provisionalId(uuid: string): number {
  let [high, low] = [0x811c9dc5, 0x9e3779b9];
  for (let index = 0; index < uuid.length; index++) {
    high = Math.imul(high ^ uuid.charCodeAt(index), 0x01000193);
    low = Math.imul(low ^ uuid.charCodeAt(index), 0x5bd1e995) ^ (low >>> 15);
  }
  return -1 - (high >>> 12) * 2 ** 32 - (low >>> 0);
}

/** The number by which personal tags, reminders and repetition name an entry, saved or not. */
export const entryIdOf = (entry: Pick<Entry, 'id' | 'uuid'>): number => entry.id ?? provisionalId(entry.uuid);
