import { NotificationService } from '@/shell/services';

/** Without a key, all. */
export type CountedNotifications = Partial<Record<'workspaceId' | 'listId' | 'listEntryId' | 'activityType', number>>;

/** Called in markup, it follows the count. */
export const countNewNotifications = (where: CountedNotifications): number =>
  NotificationService().getNewNotificationsCount(where);
