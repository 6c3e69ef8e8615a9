import { rooms } from '@/shared/requests/socketMessages';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';

/** For a view across many lists: makes the server send other people's changes in all of them while the view is open. */
export function hearOfAllEntries(scope: Scope): void {
  const voxnik = VoxnikStore();
  const room = rooms.userEntries(AuthenticationService().currentUser$.getValue()!.id);
  voxnik.requestSocketRoom(room).catch(console.warn);
  scope.add(() => void voxnik.releaseSocketRoom(room).catch(console.warn));
}
