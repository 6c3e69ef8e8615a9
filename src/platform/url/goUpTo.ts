import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { RouterService } from '@/shell/services';
import type { RouteTarget } from './routeTargets';

function screenAt(address: string) {
  const { pathname, hash } = new URL(address, location.href);
  return pathname + hash;
}

/**
 * Leaves a screen for the one that holds it. On a phone that adds no step to the history, where the system's back
 * gesture would lead into the screen just left.
 */
export function goUpTo({ name, params }: RouteTarget): Promise<unknown> {
  const router = RouterService();
  if (!voxnikIsOnMobilePhone) return router.go(name, params);
  const steps = 'navigation' in globalThis ? navigation : undefined;
  const before = steps?.entries()[(steps.currentEntry?.index ?? 0) - 1];
  if (!steps || !before?.sameDocument || screenAt(before.url!) !== screenAt(router.href(name, params)))
    return router.go(name, params, { location: 'replace' });
  // By the step's key, so that a second tap does not go back twice. It only fails when a newer change of route replaces
  // it.
  return steps.traverseTo(before.key).finished!.catch(() => {});
}
