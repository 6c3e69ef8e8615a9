import { apps } from '@/shared/constants/apps';
import { goesWithApp } from '@/shared/goesWithApp';
import type { List, Workspace } from '@/shared/records/list';
import type { UserChange } from '../core/change';
import { nullable, oneOf } from '../core/shapes';
import { setTokenCookie } from '../http/identifyCaller';
import { route, slowRoute } from '../http/route';
import { deleteList } from '../lists/listChanges';
import { sendHome } from '../lists/sendHome';
import { lists, views, workspaces } from '../lists/tables';
import { whoKnowsWorkspace } from '../lists/workspaceChanges';
import { askToSync } from '../live/pushes';
import { leaveBelongings } from '../organizations/belongings';
import { requireFreedom } from '../organizations/memberFreedoms';
import { removeAccess } from '../sharing/accessChanges';
import { changingReach } from '../sharing/reach';
import { accesses } from '../sharing/rights';
import { mailFarewell } from './accountMails';
import { installApp } from './createAccount';
import { ownUser } from './ownUser';
import { passwordShape, requirePassword } from './passwords';
import { endSessions } from './sessions';
import { userDeleting, users } from './users';

const appType = oneOf(Object.keys(apps));

/** Other people's lists are not the caller's to delete: they move to their owners' default folders. */
function deleteOwn(c: UserChange, isMeant: (resource: List | Workspace) => boolean) {
  const own = { created_by: c.user.id };
  for (const list of lists(c).all(own))
    if (isMeant(list) && isMeant(workspaces(c).get(list.workspaceId))) deleteList(c, list);
  for (const { id } of workspaces(c).all(own).filter(isMeant)) {
    const remaining = lists(c).all({ workspaceId: id });
    if (remaining.some(list => list.created_by === c.user.id)) continue;
    sendHome(c, remaining);
    changingReach(c, whoKnowsWorkspace(c, id), () => workspaces(c).delete({ id }));
  }
}

/** The caller's own record, with all that refers to it. Folders and lists must have gone or have a new owner. */
export function eraseAccount(c: UserChange): void {
  const userId = c.user.id;
  for (const access of accesses(c).all({ userId })) removeAccess(c, access);
  userDeleting.emit(c, c.user);
  views(c).delete({ userId, isPublic: false });
  views(c).delete({ userId, listId: null });
  endSessions(c, { userId });
  users(c).delete({ id: userId });
}

/** The caller's. To delete another's, make the change in their name. */
export function deleteAccount(c: UserChange): void {
  mailFarewell(c, c.user.id);
  leaveBelongings(c);
  deleteOwn(c, () => true);
  eraseAccount(c);
}

const tellOwnDevices = (c: UserChange) =>
  askToSync(c, [c.user.id], { messagetype: 'sync', modelName: 'installations' });

export const installationRoutes = [
  route('POST users/me/app-instances', c => {
    installApp(c, c.user.id, c.body({ appType }).appType);
    tellOwnDevices(c);
    return ownUser(c, c.user.id);
  }),

  slowRoute(
    'DELETE users/me/app-instances',
    async call => {
      const body = call.body({ appType, password: nullable(passwordShape) });
      await requirePassword(call, call.user.id, body.password);
      return call.change(c => {
        deleteOwn(c, record => goesWithApp(record, c.user.id, body.appType));
        users(c).update(c.user.id, { appTypes: c.user.appTypes.filter(each => each !== body.appType) });
        tellOwnDevices(c);
        return ownUser(c, c.user.id);
      });
    },
    { isRateLimited: true },
  ),

  slowRoute(
    'DELETE users/me',
    async call => {
      requireFreedom(call, 'canUsersDeleteThemselves');
      await requirePassword(call, call.user.id, call.body({ password: nullable(passwordShape) }).password);
      return call.change(c => {
        deleteAccount(c);
        c.afterCommit(() => setTokenCookie(c, null));
      });
    },
    { isRateLimited: true },
  ),
];
