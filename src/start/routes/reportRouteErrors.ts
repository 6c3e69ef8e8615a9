import { isError } from '@/shared/constants/errorCodes';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, ErrorDialogService, RouterService, VoxnikHistoryService } from '@/shell/services';
import type { RouteChange } from './createRouter';

export function reportRouteErrors(scope: Scope): void {
  const router = RouterService();
  const session = AuthenticationService();

  function askToSignIn({ to, cameByAddress }: RouteChange) {
    // Going back must not lead to the refused address, and so here again.
    const options = cameByAddress ? ({ location: 'replace' } as const) : {};
    const goOnThere = () => VoxnikHistoryService().setLastState(to.name, to.params);
    router.go('login', {}, options).then(goOnThere, () => {});
  }

  const stop = router.onFailure(({ error, change }) => {
    const { to, cameByAddress } = change;
    if (isError(error, 'NO_SESSION', 'GUEST')) {
      if (session.isGuest() && to.name !== 'login') return askToSignIn(change);
      // The login would send a user straight back here. If the session is over, its notice comes on top.
      session.verifySession().catch(console.error);
    }

    console.warn('StateChangeError', error);
    ErrorDialogService().openErrorDialog({ error });
    if (!cameByAddress) router.showAddressOf(to);
  });
  scope.add(stop);
}
