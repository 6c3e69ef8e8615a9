import type { User } from '@/shared/records/user';
import { rooms } from '@/shared/requests/socketMessages';
import { appConfig } from '@/shell/appConfig';
import type { Scope } from '@/shell/Scope';
import { VoxnikMobileService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';

/** In an offline-first flavour every list of the user has a local copy that follows the server. */
export function keepListsOffline(scope: Scope, user: User): void {
  if (!appConfig.get('offlineFirst')) return;
  const voxnik = VoxnikStore();

  scope.add(
    WorkspacesAndListsLiveCache().workspaces$.stream(workspaces => {
      const listIds = workspaces.flatMap(({ lists }) =>
        lists.filter(list => list.isBuilding === false).map(list => list.id),
      );
      if (listIds.length) voxnik.ensureListSynchronizations({ listIds }).catch(console.warn);
    }),
  );
  voxnik.startBackgroundSynchronization().catch(console.warn);
  for (const roomOf of [rooms.userEntries, rooms.userActivities]) {
    voxnik.requestSocketRoom(roomOf(user.id)).catch(console.warn);
  }

  if (!VoxnikMobileService.isProvided()) return;
  scope.add(
    VoxnikMobileService().isMobileAppPaused$.onChange(isPaused => {
      if (isPaused) return;
      voxnik.syncAllUserResources().catch(console.warn);
      voxnik.triggerBackgroundSynchronization().catch(console.warn);
    }),
  );
}
