import type { Notification } from '@/shared/records/activity';
import type { BodyOf } from '@/shared/requests/requests';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, NotificationService, VoxnikStore } from '@/shell/services';
import type { PhoneShell } from './PhoneShell';

const startOptions = {
  android: { sound: true, icon: 'ic_notification' },
  ios: { alert: true, badge: true, sound: true },
};

/** Tells the server which phone a person holds, and leads from a tapped notification to what it is about. */
export function createMobilePushNotificationService(shell: Partial<PhoneShell>) {
  const { push, platform } = shell;
  let deviceToken: string | undefined;

  const getDevice = (): BodyOf<'POST users/me/devices'> | null =>
    deviceToken && platform ? { deviceToken, operatingSystem: platform } : null;

  return {
    isSupported: () => !!push && !!platform,
    async isEnabled(): Promise<boolean> {
      if (!push) throw new Error("Push plugin isn't installed");
      return push.isEnabled();
    },
    /** There is none until the system has given it a token. */
    getDevice,

    /** For a signed-in person only. The shell answers with the phone's token, and with each new one. */
    start(scope: Scope, openNotification: (notification: Notification) => unknown): void {
      if (!push || AuthenticationService().isGuest()) return;
      shell.on?.('pushToken', token => {
        deviceToken = token;
        // The next start sends it again.
        VoxnikStore().registerDevice(getDevice()!).catch(console.warn);
      });
      shell.on?.('push', ({ wasInForeground, data }) => {
        const notification = data?.voxnikNotification ?? data?.notification;
        if (wasInForeground === false && notification) openNotification(notification);
      });
      push.start(startOptions);
      scope.add(NotificationService().newNotifications$.stream(({ length }) => push.setBadge(length)));
    },
  };
}

export type MobilePushNotificationService = ReturnType<typeof createMobilePushNotificationService>;
