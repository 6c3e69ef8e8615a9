import type { Scope } from '@/shell/Scope';
import { RouterService } from '@/shell/services';

/** For changes of address that nobody asked for: they wait for one that somebody did, and lapse with the scope. */
export function whenRouteHasSettled(scope: Scope, navigate: () => unknown): void {
  void RouterService()
    .settled()
    .then(() => void (scope.isDestroyed || navigate()));
}
