import { userChanges } from '../core/changeTimes';
import { route } from '../http/route';
import { reachOf } from '../sharing/reach';
import { ownUser } from './ownUser';

export const profileRoutes = [
  route('GET users/me', c => ownUser(c, c.user.id)),
  route('GET users/me/resources-updated-at', c => userChanges.of(c, c.user.id)),
  route('GET users/me/sync-accesses', c => reachOf(c, c.user.id).accesses),
];
