import { NotificationService } from '@/shell/services';

/** What to count; without any key, all new notifications. */
export type CountedNotifications = Partial<Record<'workspaceId' | 'listId' | 'listEntryId' | 'activityType', number>>;

/** Called in markup, it follows the count. */
export const countNewNotifications = (where: CountedNotifications): number =>
  NotificationService().getNewNotificationsCount(where);
