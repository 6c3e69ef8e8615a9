import type { Entry } from '@/shared/records/entry';
import { type DockedEntry, storedDockedEntries } from './storedDockedEntries';

type Place = Pick<Entry, 'uuid' | 'listId'>;

const isDockedEntry = (held: Partial<DockedEntry> | null): held is DockedEntry =>
  typeof held?.uuid === 'string' && typeof held.listId === 'number' && typeof held.displayString === 'string';

function getDockedEntries(): DockedEntry[] {
  try {
    const stored: unknown = JSON.parse(storedDockedEntries.read() ?? '[]');
    return Array.isArray(stored) ? stored.filter(isDockedEntry) : [];
  } catch (error) {
    console.error('Docked Entries Error', error);
    storedDockedEntries.forget();
    return [];
  }
}

/** The entries that are docked at the bottom of the page, in the order in which they were docked. */
export function createDockedEntries() {
  const isAt = (place: Place) => (entry: Place) => entry.uuid === place.uuid && entry.listId === place.listId;

  return {
    onChange: storedDockedEntries.onChange,
    getDockedEntries,

    /** Returns the entry's index, also if it was docked before. */
    add({ id, uuid, listId, displayString }: DockedEntry): number {
      const docked = getDockedEntries();
      const index = docked.findIndex(isAt({ uuid, listId }));
      if (index >= 0) return index;
      storedDockedEntries.write([...docked, { id, uuid, listId, displayString }]);
      return docked.length;
    },

    /** Returns the index that the entry had, or -1. */
    remove(place: Place): number {
      const docked = getDockedEntries();
      storedDockedEntries.write(docked.filter(entry => !isAt(place)(entry)));
      return docked.findIndex(isAt(place));
    },
  };
}

export type DockedEntries = ReturnType<typeof createDockedEntries>;
