import { useLayoutEffect, useState } from 'preact/hooks';
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import { t } from '@/localization/t';
import { followRead } from '@/shell/followRead';
import { RouterService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { useController } from '@/shell/useController';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useFocusHandOver } from '@/ui/lists/useFocusHandOver';
import { EntryService } from '../EntryService';
import { DockedEntriesService } from './DockedEntriesService';
import type { DockedEntry } from './storedDockedEntries';
import './VoxnikDockedEntries.css';

async function open({ listId, uuid }: Pick<DockedEntry, 'listId' | 'uuid'>): Promise<void> {
  const [list, listEntry] = await Promise.all([
    WorkspacesAndListsLiveCache().getList({ id: listId }),
    VoxnikStore().entry({ listId, uuid }).load(),
  ]);
  if (listEntry.movedTo) return open(listEntry.movedTo);
  if (list) await EntryService.openEntryModal({ list, listEntry, reloadListEntry: false });
}

const CLOSE = 'voxnik-docked-entry-close-icon';

function Chip({ entry }: { entry: DockedEntry }) {
  const chip = useFocusHandOver(`.${CLOSE}`);
  // It may have been renamed since it was docked.
  const present = useController(followRead, VoxnikStore().entry(entry)).value$.getValue() ?? entry;
  const { displayString } = getDisplayStringContainer(present.displayString, entry.id, { maxLength: 40 });

  async function undock() {
    const shrinking = { width: [`${chip.current!.offsetWidth}px`, '0'], opacity: [1, 0] };
    await chip.current!.animate(shrinking, { duration: 200, fill: 'forwards' }).finished;
    DockedEntriesService().remove(entry);
  }

  return (
    <span
      ref={chip}
      class="voxnik-docked-entry voxnik-one-line-ellipsis voxnik-raised"
      {...{ 'list-entry-uuid': entry.uuid, 'list-id': entry.listId }}
    >
      <button type="button" class="voxnik-one-line-ellipsis" onClick={() => open(entry).catch(reportDialogFailure)}>
        {displayString}
      </button>
      <Button
        class={CLOSE}
        size="small"
        icon="vx vx-close"
        label={t('DOCKED_ENTRIES.CLOSE', { entry: displayString })}
        onClick={undock}
      />
    </span>
  );
}

/** The strip with docked entries at the bottom of the page. */
export function VoxnikDockedEntries() {
  const docked = DockedEntriesService();
  const [entries, setEntries] = useState(docked.getDockedEntries);
  useLayoutEffect(() => docked.onChange(() => setEntries(docked.getDockedEntries())), []);
  if (entries.length === 0 || RouterService().stateName() === 'globalAddEntry') return null;
  return (
    <div class="voxnik-docked-entries-container" keep-entry-details-open-on-click="">
      {entries.map(entry => (
        <Chip key={`${entry.listId} ${entry.uuid}`} entry={entry} />
      ))}
    </div>
  );
}
