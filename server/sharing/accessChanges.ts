import { accessTypes } from '@/shared/constants/resources';
import type { RoleId } from '@/shared/constants/roles';
import type { Access, AccessWithHolders } from '@/shared/records/access';
import { profileChanged, publicUsers, type UserRow } from '../accounts/users';
import type { Change } from '../core/change';
import { listChanges } from '../core/changeTimes';
import type { Context } from '../core/Context';
import { event } from '../core/event';
import { stamp } from '../core/stamp';
import { lists } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { changingReach } from './reach';
import { accesses, membersOfList, membersOfWorkspace } from './rights';

/** What an access is to. */
export type Scope = { listId: number } | { workspaceId: number };

export const scopeOf = ({ listId, workspaceId }: Access): Scope =>
  listId === null ? { workspaceId: workspaceId! } : { listId };

/** Somebody has been let in by another person; owners of new lists and workspaces do not count. */
export const accessGranted = event<Access>();

export const withHolders = (c: Context, access: Access): AccessWithHolders => ({
  access,
  users: publicUsers(c, access.userId === null ? [] : [access.userId]),
  groups: [],
});

function announce(c: Change, action: 'create' | 'update' | 'delete', access: Access): Access {
  const data = withHolders(c, access);
  const scope = scopeOf(access);
  if ('listId' in scope) {
    listChanges.mark(c, scope.listId, 'listAccesses');
    const members = membersOfList(c, lists(c).get(scope.listId));
    pushToUsers(c, members, { modelName: 'list-accesses', action, data, listIdentifier: scope.listId });
  } else {
    const members = membersOfWorkspace(c, scope.workspaceId);
    pushToUsers(c, members, { modelName: 'workspace-accesses', action, data, workspaceIdentifier: scope.workspaceId });
  }
  return access;
}

/** A person has one access per list or workspace: an existing one gets the role. */
export function setRole(c: Change, scope: Scope, userId: number, roleId: RoleId, uuid?: string): Access {
  const held = accesses(c).first({ ...scope, userId });
  return changingReach(c, [userId], () => {
    if (held) return announce(c, 'update', accesses(c).update(held.id, { roleId }));
    const accessType = 'listId' in scope ? accessTypes.LIST : accessTypes.WORKSPACE;
    return announce(c, 'create', accesses(c).insert({ ...scope, accessType, userId, roleId, uuid }));
  });
}

export function removeAccess(c: Change, access: Access): Access {
  return changingReach(c, [access.userId!], () => {
    accesses(c).delete({ id: access.id });
    const now = stamp(c);
    return announce(c, 'delete', { ...access, updated_at: now, deprecated_at: now });
  });
}

/** Brings a person's new name or picture to every list of members that shows them. */
export function announcePerson(c: Change, user: UserRow): void {
  for (const access of accesses(c).all({ userId: user.id })) announce(c, 'update', access);
  profileChanged.emit(c, user);
}
