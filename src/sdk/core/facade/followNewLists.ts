import { eventBus } from '@/shared/eventBus';
import { rooms } from '@/shared/requests/socketMessages';
import type { Voxnik } from './createVoxnik';

/** A list that is added while the device follows all of the user's lists is followed as well. */
export function followNewLists(voxnik: Voxnik): () => void {
  async function joinWhileActive(activeRoom: string, room: string) {
    if (await voxnik.isSocketRoomActive(activeRoom)) await voxnik.requestSocketRoom(room);
  }

  async function follow(listId: number) {
    const user = await voxnik.currentUser().load();
    if (!user) return;
    await Promise.all([
      joinWhileActive(rooms.userEntries(user.id), rooms.listEntries(listId)),
      joinWhileActive(rooms.userActivities(user.id), rooms.listActivities(listId)),
    ]);
  }

  return eventBus.on('voxnik-list-added', ({ list }) => {
    // Importers announce placeholders without an id while they work.
    if (list?.id) follow(list.id).catch(console.error);
  });
}
