import type { Scope } from '@/shell/Scope';
import { RouterService } from '@/shell/services';

/**
 * For changes of the address that the person has not asked for. They wait until a running navigation has ended, and are
 * dropped when the scope ends.
 */
export function whenRouteHasSettled(scope: Scope, navigate: () => unknown): void {
  void RouterService()
    .settled()
    .then(() => void (scope.isDestroyed || navigate()));
}
