import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import type { Entry } from '@/shared/records/entry';
import { localStore } from '@/shell/device/storage';
import { listen } from '@/shell/dom/listen';

export type DockedEntry = Pick<Entry, 'id' | 'uuid' | 'listId' | 'displayString'>;

const key = 'voxnik-docked-entries';
const changes = ChangeCallbackMixin<void>();

/** What the device keeps of them, for all windows. Nobody holds a copy, so that two windows that dock in turn keep all. */
export const storedDockedEntries = {
  read: () => localStore.getItem(key),

  write(entries: DockedEntry[]): void {
    localStore.setJson(key, entries);
    changes.triggerChange();
  },

  forget(): void {
    localStore.removeItem(key);
    changes.triggerChange();
  },

  /** In whichever window. */
  onChange(listener: () => void): () => void {
    const stops = [
      changes.onChange(listener),
      listen(window, 'storage', event => (event.key ?? key) === key && listener()),
    ];
    return () => stops.forEach(stop => stop());
  },
};
