import type { PublicUser } from '@/shared/records/user';
import { AuthenticationService } from '@/shell/services';
import { voxnikAssignedToUserId$ } from '../personalViewChoices';

/** Whose tasks the assignments view shows; no `user` while `users` lacks them. Called in markup, it follows the choice. */
export function assignedToUser(users: readonly PublicUser[]): { isMe: boolean; user: PublicUser | undefined } {
  const me = AuthenticationService().currentUser$.getValue() ?? undefined;
  const id = voxnikAssignedToUserId$.getValue() ?? me?.id;
  return id === me?.id ? { isMe: true, user: me } : { isMe: false, user: users.find(user => user.id === id) };
}
