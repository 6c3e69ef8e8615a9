import { rooms } from '@/shared/requests/socketMessages';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';

/** For a view of many lists: others' changes arrive while it is open. */
export function hearOfAllEntries(scope: Scope): void {
  const voxnik = VoxnikStore();
  const room = rooms.userEntries(AuthenticationService().currentUser$.getValue()!.id);
  voxnik.requestSocketRoom(room).catch(console.warn);
  scope.add(() => void voxnik.releaseSocketRoom(room).catch(console.warn));
}
