import { t } from '@/localization/t';
import { userAddons } from '@/shared/constants/addons';
import { VoxnikUserTagsService } from '@/shell/services';
import { Icon } from '@/ui/icons/Icon';
import { UserViewHeader } from '../viewControls/UserViewHeader';
import { chosenTag } from './chosenTag';

export function VoxnikUserTagsViewHeader() {
  const tags = VoxnikUserTagsService();
  const tag = tags.isMultiple$.getValue() ? chosenTag() : tags.getSingleModeTag();
  return (
    <UserViewHeader addonId={userAddons.USER_TAGS.id}>
      <Icon name={tag ? tags.getIconForAssignedTag() : tags.getIconForUnassignedTag()} color={tags.colorOf(tag)} />
      <span class="voxnik-one-line-ellipsis">{tag?.name ?? t('USER_TAGS_VIEW.FILTER.ALL')}</span>
    </UserViewHeader>
  );
}
