import { getAbsolutePath } from '@/platform/url/serverUrls';
import { signInStartUrl, type SignInStart } from '@/platform/url/signInStartUrl';
import { VoxnikDesktopService, VoxnikMobileService } from '@/shell/services';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { signInAttempt } from './signInAttempt';

/** Opens an outside sign-in: in a shell's own window, or in place of the page. Either way it ends at the `login` route. */
export async function leaveToSignIn({ url, query, nextState }: SignInStart): Promise<void> {
  requireConnection();
  const start = { url, query: { ...query, nonce: await signInAttempt.begin() }, nextState };
  if (VoxnikMobileService.isProvided()) VoxnikMobileService().authenticateThirdParty(start);
  else if (VoxnikDesktopService.isProvided() && VoxnikDesktopService().oAuthSupported())
    await VoxnikDesktopService().authenticateThirdParty(start);
  else location.assign(signInStartUrl(start, getAbsolutePath('/login')));
}
