import { t } from '@/localization/t';
import { VoxnikUserTagsService } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { voxnikUserTagsFilterByTagId$ } from '../personalViewChoices';
import { chosenTag } from './chosenTag';

function Tags() {
  const tags = VoxnikUserTagsService();
  const chosen = chosenTag();
  return (
    <DialogContent>
      <VoxnikUiList arrowNavigation>
        <VoxnikUiListSection>
          {[undefined, ...tags.getTags()].map(tag => (
            <VoxnikUiListRow
              key={tag?.id}
              icon={tag ? tags.getIconForAssignedTag() : tags.getIconForUnassignedTag()}
              iconColor={tags.colorOf(tag)}
              title={tag?.name ?? t('USER_TAGS_VIEW.FILTER.ALL')}
              checked={tag === chosen}
              onClick={() => voxnikUserTagsFilterByTagId$.setValue(tag?.id)}
            />
          ))}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Chooses the tag that the tags view shows, and stays open. */
export const UserTagsFilterDialog = () => createDialog({ title: t('USER_ADD_ONS.USER_TAGS.NAME'), body: Tags });
