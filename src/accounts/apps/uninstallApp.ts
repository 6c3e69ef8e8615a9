import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { globals } from '@/shell/globals';
import { RouterService, VoxnikStore } from '@/shell/services';
import { waitForSaves } from '@/shell/waitForSaves';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { withConsent } from '../session/withConsent';

/** Nothing on the device is touched before the server has agreed, so a wrong password costs nothing. */
export async function uninstallApp(password: string): Promise<void> {
  const voxnik = VoxnikStore();
  requireConnection();
  // Waiting changes may concern lists that other people keep, so they are sent first.
  await withConsent(async ({ discardUnsentChanges }) => {
    if (!discardUnsentChanges && !(await waitForSaves())) throw VoxnikErrorCodes.UNSENT_CHANGES;
  });

  // Silently, because the data layer would offer to try again with the same wrong password.
  await voxnik.dispatch(voxnik.currentUser().uninstallApp({ appType: globals.appType, password }), {
    failSilently: true,
  });
  await voxnik.clearOfflineStorage({ discardUnsentChanges: true }).catch(console.error);
  location.replace(RouterService().href('index'));
  // In the phone app only the part behind the "#" changes, which does not load the page again.
  if (globals.isMobileApp) location.reload();
}
