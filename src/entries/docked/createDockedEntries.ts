import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import type { Entry } from '@/shared/records/entry';
import { localStore } from '@/shell/device/storage';
import { DOCKED_ENTRIES_KEY } from './dockedEntriesKey';

export type DockedEntry = Pick<Entry, 'id' | 'uuid' | 'listId' | 'displayString'>;
type Place = Pick<Entry, 'uuid' | 'listId'>;

const isDockedEntry = (held: Partial<DockedEntry> | null): held is DockedEntry =>
  typeof held?.uuid === 'string' && typeof held.listId === 'number' && typeof held.displayString === 'string';

function readStored(): DockedEntry[] {
  try {
    const stored: unknown = JSON.parse(localStore.getItem(DOCKED_ENTRIES_KEY) ?? '[]');
    return Array.isArray(stored) ? stored.filter(isDockedEntry) : [];
  } catch (error) {
    console.error('Docked Entries Error', error);
    localStore.removeItem(DOCKED_ENTRIES_KEY);
    return [];
  }
}

/**
 * The entries that are docked at the bottom of the page, in the order in which they were docked. They are kept when the
 * app is restarted.
 */
export function createDockedEntries() {
  let docked = readStored();
  const changes = ChangeCallbackMixin<void>();
  changes.onChange(() => localStore.setJson(DOCKED_ENTRIES_KEY, docked));
  const isAt = (place: Place) => (entry: Place) => entry.uuid === place.uuid && entry.listId === place.listId;

  return {
    onChange: changes.onChange,
    getDockedEntries: () => structuredClone(docked),

    /** Returns the entry's index, also if it was docked before. */
    add({ id, uuid, listId, displayString }: DockedEntry): number {
      const index = docked.findIndex(isAt({ uuid, listId }));
      if (index >= 0) return index;
      docked = [...docked, { id, uuid, listId, displayString }];
      changes.triggerChange();
      return docked.length - 1;
    },

    /** Returns the index that the entry had, or -1. */
    remove(place: Place): number {
      const index = docked.findIndex(isAt(place));
      docked = docked.filter(entry => !isAt(place)(entry));
      changes.triggerChange();
      return index;
    },
  };
}

export type DockedEntries = ReturnType<typeof createDockedEntries>;
