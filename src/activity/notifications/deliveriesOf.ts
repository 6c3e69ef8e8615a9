import { triggerOf } from '@/shared/activities/triggerOf';
import type { Notification } from '@/shared/records/activity';
import { AuthenticationService } from '@/shell/services';

/** How the user wants to hear of a notification. Reminders raise their own toast and desktop note, also offline. */
export function deliveriesOf(notification: Notification) {
  const trigger = triggerOf(notification);
  const chosen = AuthenticationService().getUserSettings().notificationSettings?.[trigger];
  return {
    inList: chosen?.notification === true,
    toast: trigger !== 'reminders' && chosen?.toast === true,
    desktop: trigger !== 'reminders' && chosen?.desktopNotification === true,
  };
}
