import { VoxnikUiActivities } from '@/activity/feed/VoxnikUiActivities';
import { VoxnikUiActivitiesSelectFilter } from '@/activity/feed/VoxnikUiActivitiesSelectFilter';
import { activityTypes } from '@/shared/constants/activityTypes';
import { mayInList } from '@/ui/permissions/mayInList';
import type { TaskSectionProps } from './TaskSectionProps';

const filters = [activityTypes.FILTER.COMMENTS, activityTypes.FILTER.NONE];

export function FeedSection({ list, listEntry$ }: TaskSectionProps) {
  if (!mayInList(list, 'getListActivities')) return null;
  return (
    <>
      <VoxnikUiActivitiesSelectFilter modus="LIST_ENTRY" filters={filters} />
      <VoxnikUiActivities modus="LIST_ENTRY" {...{ list, filters }} listEntry={listEntry$.getValue()} />
    </>
  );
}
