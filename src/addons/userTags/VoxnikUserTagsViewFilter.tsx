import { t } from '@/localization/t';
import { VoxnikUserTagsService } from '@/shell/services';
import { voxnikUserTagsFilterByTagId$ } from '../personalViewChoices';
import { UserViewFilter } from '../viewControls/UserViewFilter';
import { chosenTag } from './chosenTag';
import { UserTagsFilterDialog } from './UserTagsFilterDialog';

export function VoxnikUserTagsViewFilter() {
  if (!VoxnikUserTagsService().isMultiple$.getValue()) return null;
  const tag = chosenTag();
  return (
    <UserViewFilter
      dockableAs="userTagsFilter"
      open={UserTagsFilterDialog}
      onClear={tag && (() => voxnikUserTagsFilterByTagId$.setValue(undefined))}
    >
      {tag?.name ?? t('USER_TAGS_VIEW.FILTER.ALL')}
    </UserViewFilter>
  );
}
