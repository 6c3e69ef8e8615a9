import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import { VoxnikUserTagsService } from '@/shell/services';
import { Button } from '@/ui/buttons/Button';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import './VoxnikUserTagsControl.css';

/** The star of an entry. */
export function VoxnikUserTagsControl({ listEntry }: { listEntry: Entry }) {
  const tags = VoxnikUserTagsService();
  if (!tags.isEnabled$.getValue()) return null;
  const isStarred = tags.getTagsForListEntry(listEntry).length > 0;
  return (
    <Button
      class={`voxnik-user-tags-control voxnik-user-tags-control--${isStarred ? 'starred' : 'no-tags-assigned'}`}
      icon={isStarred ? tags.getIconForAssignedTag() : tags.getIconForUnassignedTag()}
      label={t(isStarred ? 'REMOVE_DEFAULT_USER_TAG' : 'ASSIGN_DEFAULT_USER_TAG')}
      onClick={() => tags.toggleSingleModeTag(listEntry).catch(reportDialogFailure)}
    />
  );
}
