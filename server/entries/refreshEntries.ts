import { pickBy } from 'es-toolkit';
import { deriveValues } from '@/shared/entries/deriveValues';
import { fieldOfKey } from '@/shared/entries/listSchema';
import type { EntryValues, SavedEntry } from '@/shared/records/entry';
import type { Change } from '../core/change';
import { editEntries, type ListEdit, putDifferences } from './editEntries';
import { entriesOf } from './HeldEntries';

/**
 * Derives everything in a list's entries anew, after something changed that they hold copies of: a label, a person, a
 * file, a field. `rewrite` gives new stored values. Only entries that come out differently are written.
 */
export function refreshEntries(
  c: Change,
  listId: number,
  rewrite?: (entry: SavedEntry) => EntryValues,
  entries: readonly SavedEntry[] = entriesOf(c, listId).all(),
): void {
  const refresh = (edit: ListEdit) => {
    // Copies of other entries are left to the cascade of `editEntries`.
    const isRederived = (key: string) => fieldOfKey(edit.schema, key)?.isStored && !key.endsWith('_references');
    const nameOf = (id: number | null) => (id && edit.getUser(id)?.displayname) || null;
    for (const entry of entries) {
      const stored = pickBy(entry as EntryValues, (_, key) => !!isRederived(key));
      putDifferences(edit, entry, {
        ...deriveValues(edit, entry, { ...stored, ...rewrite?.(entry) }),
        created_by_displayname: nameOf(entry.created_by),
        updated_by_displayname: nameOf(entry.updated_by),
        deprecated_by_displayname: nameOf(entry.deprecated_by),
      });
      edit.recompute(entry);
    }
  };
  editEntries(c, listId, refresh, { isQuiet: true });
}
