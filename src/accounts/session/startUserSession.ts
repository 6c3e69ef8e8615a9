import { VoxnikLanguageService } from '@/localization/VoxnikLanguageService';
import { eventBus } from '@/shared/eventBus';
import type { User } from '@/shared/records/user';
import { rooms } from '@/shared/requests/socketMessages';
import { getLocalizedUserSettings } from '@/shared/settings/getLocalizedUserSettings';
import { appConfig } from '@/shell/appConfig';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { track } from '@/shell/track';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';

declare module '@/shell/appConfig' {
  interface ContextFactories {
    WelcomeDialog?(): DialogOpener<unknown>;
  }
}

/** Only a dialog that was seen to its end counts as dismissed. */
async function welcome() {
  await appConfig.getInContext('WelcomeDialog')?.open();
  await AuthenticationService().updateUserSettings({ welcomeDialogDismissed: true });
}

/** What follows the sign-in of this page's user. Nobody waits for it, and offline most of it fails without harm. */
export function startUserSession(scope: Scope, user: User): void {
  const session = AuthenticationService();
  const voxnik = VoxnikStore();
  const { language, welcomeDialogDismissed } = user.settings;
  const verify = () => session.verifySession().catch(console.error);

  track('identify');
  const steps = [
    session.setTimezone(),
    language || session.updateUserSettings(getLocalizedUserSettings(VoxnikLanguageService.getSelectedLanguage().key)),
    voxnik.requestSocketRoom(rooms.user(user.id)),
    voxnik.syncAllUserResources(),
  ];
  for (const step of steps) Promise.resolve(step).catch(console.warn);

  // The stored user may have outlived the session.
  void verify();
  scope.add(voxnik.onReconnectSucceeded(verify));
  scope.add(voxnik.accessToken().subscribe(token => token || verify()));

  if (welcomeDialogDismissed !== false) return;
  // Any earlier, the change to the first screen would close it.
  const stopWaiting = scope.add(
    eventBus.on('voxnik-route-changed', () => {
      stopWaiting();
      welcome().catch(reportDialogFailure);
    }),
  );
}
