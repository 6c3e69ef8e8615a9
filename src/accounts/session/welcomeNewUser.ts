import { eventBus } from '@/shared/eventBus';
import type { User } from '@/shared/records/user';
import { appConfig } from '@/shell/appConfig';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, RouterService } from '@/shell/services';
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

export function welcomeNewUser(scope: Scope, user: User): void {
  if (user.settings.welcomeDialogDismissed !== false) return;
  // Waits for the first screen, because a change of screen closes dialogs.
  const stopWaiting = scope.add(
    eventBus.on('voxnik-route-changed', () => {
      // Teams opens small windows for a single task, where a welcome would be in the way.
      if (RouterService().stateName().startsWith('msTeams')) return;
      stopWaiting();
      welcome().catch(reportDialogFailure);
    }),
  );
}
