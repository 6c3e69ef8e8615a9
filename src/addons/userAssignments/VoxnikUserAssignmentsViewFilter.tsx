import { t } from '@/localization/t';
import { Spinner } from '@/ui/icons/Spinner';
import { voxnikAssignedToUserId$ } from '../personalViewChoices';
import { UserViewFilter } from '../viewControls/UserViewFilter';
import { assignedToUser } from './assignedToUser';
import { UserAssignmentsFilterDialog, type PeopleToChoose } from './UserAssignmentsFilterDialog';

export function VoxnikUserAssignmentsViewFilter(props: PeopleToChoose) {
  const { isMe, user } = assignedToUser(props.users);
  return (
    <UserViewFilter
      dockableAs="userAssignmentsFilter"
      open={() => UserAssignmentsFilterDialog(props)}
      disabled={props.users.length === 0}
      onClear={isMe ? undefined : () => voxnikAssignedToUserId$.setValue(undefined)}
    >
      {isMe
        ? t('USER_ASSIGNMENTS_VIEW.FILTER.ME')
        : (user?.fullname ?? <Spinner label={t('USER_ADD_ONS.USER_ASSIGNMENTS.NAME')} />)}
    </UserViewFilter>
  );
}
