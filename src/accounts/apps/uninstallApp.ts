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
  // Waiting changes may be to lists that others keep.
  await withConsent(async ({ discardUnsentChanges }) => {
    if (!discardUnsentChanges && !(await waitForSaves())) throw VoxnikErrorCodes.UNSENT_CHANGES;
  });

  // The data layer's own question would offer to send the same wrong password again.
  await voxnik.dispatch(voxnik.currentUser().uninstallApp({ appType: globals.appType, password }), {
    failSilently: true,
  });
  await voxnik.clearOfflineStorage({ discardUnsentChanges: true }).catch(console.error);
  location.replace(RouterService().href('index'));
  // There the state stands behind the "#", whose change loads nothing.
  if (globals.isMobileApp) location.reload();
}
