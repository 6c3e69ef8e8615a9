import { uniq } from 'es-toolkit';
import { accessTypes } from '@/shared/constants/resources';
import type { RoleId } from '@/shared/constants/roles';
import type { Access, AccessWithHolders, Holders } from '@/shared/records/access';
import { profileChanged, publicUsers, type UserRow } from '../accounts/users';
import type { Change } from '../core/change';
import { listChanges } from '../core/changeTimes';
import type { Context } from '../core/Context';
import { event } from '../core/event';
import { stamp } from '../core/stamp';
import { lists } from '../lists/tables';
import { pushToUsers } from '../live/pushes';
import { groupsOf, groupsWithin } from '../organizations/groupReach';
import { groupRecords } from '../organizations/groupRecords';
import { changingReach } from './reach';
import { accesses, holdersOf, membersOfList, membersOfWorkspace } from './rights';

/** What is shared. */
export type Scope = { listId: number } | { workspaceId: number };

/** Where a role can be held. */
export type Place = Scope | { organizationId: number };

export type Holder = { userId: number } | { groupId: number };

export const scopeOf = ({ listId, workspaceId }: Access): Scope =>
  listId === null ? { workspaceId: workspaceId! } : { listId };

export const holderOf = ({ userId, groupId }: Access): Holder => (userId === null ? { groupId: groupId! } : { userId });

/** Somebody has been let in by another person; owners of new lists and workspaces do not count. */
export const accessGranted = event<Access>();

/** All people and groups by whom a device can tell whom these accesses let in. */
export const holdersAmong = (c: Context, held: readonly Access[]): Holders => ({
  users: publicUsers(c, uniq(held.flatMap(access => holdersOf(c, access)))),
  groups: groupRecords(
    c,
    held.flatMap(({ groupId }) => (groupId === null ? [] : groupsWithin(c, groupId))),
  ),
});

export const withHolders = (c: Context, access: Access): AccessWithHolders => ({
  access,
  ...holdersAmong(c, [access]),
});

/** Roles in an organization have no push: whoever shows them reads them again. */
function announce(c: Change, action: 'create' | 'update' | 'delete', access: Access): Access {
  if (access.organizationId !== null) return access;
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

const typeOf = (place: Place) =>
  'listId' in place ? accessTypes.LIST : 'workspaceId' in place ? accessTypes.WORKSPACE : accessTypes.ORGANIZATION;

/** A person or group has one access in each place: an existing one gets the role. */
export function setRoleOf(c: Change, place: Place, holder: Holder, roleId: RoleId, uuid?: string): Access {
  const held = accesses(c).first({ ...place, ...holder });
  const concerned = holdersOf(c, { userId: null, groupId: null, ...holder });
  return changingReach(c, concerned, () => {
    if (held) return announce(c, 'update', accesses(c).update(held.id, { roleId }));
    return announce(c, 'create', accesses(c).insert({ ...place, accessType: typeOf(place), ...holder, roleId, uuid }));
  });
}

export const setRole = (c: Change, place: Place, userId: number, roleId: RoleId, uuid?: string): Access =>
  setRoleOf(c, place, { userId }, roleId, uuid);

export function removeAccess(c: Change, access: Access): Access {
  return changingReach(c, holdersOf(c, access), () => {
    accesses(c).delete({ id: access.id });
    const now = stamp(c);
    return announce(c, 'delete', { ...access, updated_at: now, deprecated_at: now });
  });
}

/** Brings a group's new name or members to every list that is shared with it or with a group around it. */
export function announceGroups(c: Change, groupId: readonly number[]): void {
  for (const access of accesses(c).all({ groupId })) announce(c, 'update', access);
}

/** Brings a person's new name or picture to every list of members that shows them. */
export function announcePerson(c: Change, user: UserRow): void {
  for (const access of accesses(c).all({ userId: user.id })) announce(c, 'update', access);
  announceGroups(c, groupsOf(c, user.id));
  profileChanged.emit(c, user);
}
