import { eventBus } from '@/shared/eventBus';
import type { List } from '@/shared/records/list';
import { rooms } from '@/shared/requests/socketMessages';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';

/** Makes the server send the list's changes, and brings its offline copy up to date. Neither delays the page. */
export function keepListLive(scope: Scope, { id: listId, uuid, workspaceId, isPublic }: List): void {
  const voxnik = VoxnikStore();

  function join(...names: string[]) {
    if (scope.isDestroyed) return;
    for (const room of names) {
      voxnik.requestSocketRoom(room).catch(console.warn);
      scope.add(() => void voxnik.releaseSocketRoom(room).catch(console.warn));
    }
  }

  /**
   * For somebody who only reads a published list. When the list is no longer published, the page is reloaded and shows
   * what every visitor sees then.
   */
  function visit() {
    if (!isPublic || scope.isDestroyed) return;
    join(rooms.listElements(uuid));
    scope.add(eventBus.on('voxnik-list-removed', ({ list }) => void (list.id === listId && location.reload())));
  }

  async function synchronize() {
    if (await voxnik.getListSynchronization({ listId })) await voxnik.triggerListSynchronization({ listId });
    else if (voxnik.isListSyncOnOpenEnabledForList({ listId })) await voxnik.activateListSyncForList({ listId });
  }

  if (AuthenticationService().isGuest()) return visit();
  voxnik
    .access({ listId, workspaceId })
    .load()
    .then(() => join(rooms.listActivities(listId), rooms.listEntries(listId)), visit);
  if (voxnik.isOnline()) synchronize().catch(console.warn);
}
