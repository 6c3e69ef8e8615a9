import { activityTypes } from '../constants/activityTypes';
import type { NotificationTriggerId } from '../constants/notifications';
import type { Notification } from '../records/activity';

/** The row of the user's notification settings that a notification falls under. */
export function triggerOf({ notificationType, activityType }: Notification): NotificationTriggerId {
  if (notificationType === 'subscription')
    return activityType === activityTypes.TYPE.COMMENT ? 'comments' : 'activities';
  return notificationType === 'reminder' ? 'reminders' : notificationType === 'mention' ? 'mentions' : 'general';
}
