import type { List } from '@/shared/records/list';
import { rooms } from '@/shared/requests/socketMessages';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';

/** Joins the list's rooms and brings its offline copy up to date. Nothing waits for either. */
export function keepListLive(scope: Scope, { id: listId, workspaceId }: List): void {
  if (AuthenticationService().isGuest()) return;
  const voxnik = VoxnikStore();

  function joinRooms() {
    if (scope.isDestroyed) return;
    for (const room of [rooms.listActivities(listId), rooms.listEntries(listId)]) {
      voxnik.requestSocketRoom(room).catch(console.warn);
      scope.add(() => void voxnik.releaseSocketRoom(room).catch(console.warn));
    }
  }

  async function synchronize() {
    if (await voxnik.getListSynchronization({ listId })) await voxnik.triggerListSynchronization({ listId });
    else if (voxnik.isListSyncOnOpenEnabledForList({ listId })) await voxnik.activateListSyncForList({ listId });
  }

  // Whoever only reads a published list has no access, and no rooms.
  voxnik
    .access({ listId, workspaceId })
    .load()
    .then(joinRooms, () => {});
  if (voxnik.isOnline()) synchronize().catch(console.warn);
}
