import { throttle } from 'es-toolkit';
import type { Scope } from '@/shell/Scope';
import { VoxnikMobileService, VoxnikStore } from '@/shell/services';

const pauseBetweenRuns = 60_000;

/** In ms: a lost connection may be noticed this late. */
const delayOfNotice = 90_000;

/**
 * Loads the changes that the list has missed while there was no connection, or while the phone app was in the
 * background.
 */
export function catchUpAfterOutages(scope: Scope, listId: number): void {
  const voxnik = VoxnikStore();
  /** The outages whose changes have not been loaded yet, each with its beginning, the oldest first. */
  let outages: { since: number }[] = [];

  async function catchUp() {
    const covered = [...outages];
    if (!covered[0]) return;
    const fromDate = new Date(covered[0].since).toISOString();
    if (await voxnik.isListAvailableOffline({ listId })) await voxnik.triggerListSynchronization({ listId });
    else await voxnik.updateRecentlyChangedResourcesOfList({ listId, fromDate });
    outages = outages.filter(outage => !covered.includes(outage));
  }

  const catchUpSoon = throttle(() => void catchUp().catch(console.warn), pauseBetweenRuns);
  const onLost = () => void outages.push({ since: Date.now() - delayOfNotice });
  const onBack = () => void (outages.length && catchUpSoon());

  scope.add(catchUpSoon.cancel);
  scope.add(voxnik.onReconnectFailed(onLost));
  scope.add(voxnik.onReconnectSucceeded(onBack));
  scope.add(voxnik.onConnectionChanged(({ onLine }) => (onLine ? onBack() : onLost())));
  if (VoxnikMobileService.isProvided())
    scope.add(VoxnikMobileService().isMobileAppPaused$.onChange(isPaused => (isPaused ? onLost() : onBack())));
}
