import type { Activity } from '@/shared/records/activity';
import type { ShownUser } from '@/ui/people/VoxnikUserProfile';

/** The author as they were at the time, for their picture. */
export const getActivityUser = (activity: Activity): ShownUser | null =>
  activity.userId === null
    ? null
    : {
        id: activity.userId,
        displayname: activity.userDisplayname ?? undefined,
        imageLink: activity.userImagelink,
        initials: activity.userInitials ?? undefined,
        username: activity.userUsername ?? undefined,
        isImagePreferred: activity.userIsImagePreferred,
      };
