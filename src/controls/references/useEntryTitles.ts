import { useLayoutEffect, useState } from 'preact/hooks';
import { entryNameOf } from '@/localization/entryNameOf';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';

/**
 * The titles of entries of which only the uuids are stored. If an entry cannot be loaded, the list's name for an item
 * is shown instead.
 */
export function useEntryTitles(list: Partial<List>, uuids: readonly string[]) {
  const [known, setKnown] = useState<readonly Entry[]>([]);
  const learn = (entries: readonly Entry[]) => setKnown(before => [...entries, ...before]);
  const entryOf = (uuid: string) => known.find(entry => entry.uuid === uuid);

  useLayoutEffect(() => {
    const missing = uuids.filter(uuid => !entryOf(uuid));
    if (list.id === undefined || missing.length === 0) return;
    const entries = VoxnikStore().entries({ listId: list.id });
    entries.loadViaUUID({ uuids: missing, allowDeprecated: true }).then(learn, () => {});
  }, [uuids.join()]);

  function titleOf(uuid: string) {
    const entry = entryOf(uuid);
    if (!entry) return entryNameOf({ list });
    return getDisplayStringContainer(entry.displayString, entry.id, { list }).displayString;
  }
  return { titleOf, entryOf, learn };
}
