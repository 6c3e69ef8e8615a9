import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { globals } from '@/shell/globals';
import { AuthenticationService, RouterService, VoxnikStore } from '@/shell/services';
import { track } from '@/shell/track';
import { waitForSaves } from '@/shell/waitForSaves';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { withConsent } from '../session/withConsent';

/** Nothing on the device is touched before the server has agreed. Afterwards nothing of the person stays there. */
export async function deleteAccount(confirmation: { password: string; reason?: string }): Promise<void> {
  const voxnik = VoxnikStore();
  requireConnection();
  // Waiting changes may concern lists that other people keep, so they are sent before the account is deleted.
  await withConsent(async ({ discardUnsentChanges }) => {
    if (!discardUnsentChanges && !(await waitForSaves())) throw VoxnikErrorCodes.UNSENT_CHANGES;
  });

  track('deleteUser');
  await AuthenticationService().endSessionBy(async () => {
    // Silently, because the data layer would offer to try again with the same wrong password.
    await voxnik.dispatch(voxnik.currentUser().delete(confirmation), { failSilently: true });
    await voxnik.internalLogout().catch(console.error);
  });
  location.replace(RouterService().href('accountHasBeenDeleted'));
  // In the phone app only the part behind the "#" changes, which does not load the page again.
  if (globals.isMobileApp) location.reload();
}
