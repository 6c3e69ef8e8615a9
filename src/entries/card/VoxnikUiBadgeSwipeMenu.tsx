import { t } from '@/localization/t';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { mayInList } from '@/ui/permissions/mayInList';
import { archiveEntry } from '../archiveEntry';
import { openMoveEntryDialog } from '../entryActions';
import type { EntryInList } from '../EntryInterfaces';
import { tagCommandOf } from './tagCommandOf';

function Buttons(entry: EntryInList) {
  const tagCommand = tagCommandOf(entry);
  const mayArchive = mayInList(entry.list, 'deprecateListEntries');
  return (
    <>
      {mayArchive && (
        <SwipeButton
          icon="vx vx-move"
          label={t('ENTRY_ACTIONS.MOVE_TO_LIST')}
          kind="action"
          onClick={() => openMoveEntryDialog(entry).catch(reportDialogFailure)}
        />
      )}
      {tagCommand && (
        <SwipeButton
          icon={tagCommand.icon}
          label={tagCommand.title}
          closeDelay={300}
          onClick={() => tagCommand.run().catch(reportDialogFailure)}
        />
      )}
      {mayArchive && (
        <SwipeButton
          icon="vx vx-archive"
          label={t('ENTRY_ACTIONS.DEPRECATE_ENTRY')}
          kind="destructive-action"
          onClick={() => archiveEntry(entry.listEntry).catch(reportDialogFailure)}
        />
      )}
    </>
  );
}

export function VoxnikUiBadgeSwipeMenu(entry: EntryInList) {
  return voxnikIsOnMobile ? <VoxnikUiSwipeMenu right={<Buttons {...entry} />} /> : null;
}
