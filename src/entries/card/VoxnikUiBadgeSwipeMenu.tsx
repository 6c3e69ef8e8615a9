import { t } from '@/localization/t';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { VoxnikUserTagsService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { mayInList } from '@/ui/permissions/mayInList';
import { deprecateListEntry, openMoveEntryDialog } from '../entryActions';
import type { EntryInList } from '../EntryInterfaces';

function Buttons(entry: EntryInList) {
  const tags = VoxnikUserTagsService();
  const isStarred = tags.getTagsForListEntry(entry.listEntry).length > 0;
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
      {tags.isEnabled$.getValue() && (
        <SwipeButton
          icon={isStarred ? tags.getIconForAssignedTag() : tags.getIconForUnassignedTag()}
          label={t(isStarred ? 'REMOVE_DEFAULT_USER_TAG' : 'ASSIGN_DEFAULT_USER_TAG')}
          closeDelay={300}
          onClick={() => tags.toggleSingleModeTag(entry.listEntry).catch(reportDialogFailure)}
        />
      )}
      {mayArchive && (
        <SwipeButton
          icon="vx vx-archive"
          label={t('ENTRY_ACTIONS.DEPRECATE_ENTRY')}
          kind="destructive-action"
          onClick={() => deprecateListEntry(entry.listEntry).catch(reportDialogFailure)}
        />
      )}
    </>
  );
}

export function VoxnikUiBadgeSwipeMenu(entry: EntryInList) {
  return voxnikIsOnMobile ? <VoxnikUiSwipeMenu right={<Buttons {...entry} />} /> : null;
}
