import { AuthenticationService } from '@/shell/services';

/** Whether the user's settings ask for reminders to be delivered in this way. */
export function wantsReminders(delivery: 'toast' | 'desktopNotification'): boolean {
  const { notificationSettings } = AuthenticationService().getUserSettings();
  return notificationSettings?.reminders?.[delivery] === true;
}
