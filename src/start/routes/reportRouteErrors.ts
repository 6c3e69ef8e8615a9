import { isError } from '@/shared/constants/errorCodes';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, ErrorDialogService, RouterService } from '@/shell/services';

export function reportRouteErrors(scope: Scope): void {
  const router = RouterService();
  const session = AuthenticationService();

  const stop = router.onFailure(({ error, change: { to, cameByAddress } }) => {
    if (isError(error, 'NO_SESSION')) {
      if (session.isGuest() && to.name !== 'login') return void router.go('login');
      // The login would send a user straight back here. If the session is over, its notice comes on top.
      session.verifySession().catch(console.error);
    }

    console.warn('StateChangeError', error);
    ErrorDialogService().openErrorDialog({ error });
    if (!cameByAddress) router.showAddressOf(to);
  });
  scope.add(stop);
}
