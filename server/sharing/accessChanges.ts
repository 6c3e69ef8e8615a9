import { uniq } from 'es-toolkit';
import { accessTypes } from '@/shared/constants/resources';
import { type RoleId, roleGrants } from '@/shared/constants/roles';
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

/** Those who see an organization's groups and roles. */
const administratorsOf = (c: Context, organizationId: number): number[] =>
  uniq(
    accesses(c)
      .all({ organizationId })
      .flatMap(access => (roleGrants(access.roleId, 'getOrganizationGroups') ? holdersOf(c, access) : [])),
  );

function announce(
  c: Change,
  action: 'create' | 'update' | 'delete',
  access: Access,
  data: AccessWithHolders = withHolders(c, access),
): Access {
  const { listId, workspaceId, organizationId } = access;
  if (listId !== null) {
    listChanges.mark(c, listId, 'listAccesses');
    const members = membersOfList(c, lists(c).get(listId));
    pushToUsers(c, members, { modelName: 'list-accesses', action, data, listIdentifier: listId });
  } else if (workspaceId !== null) {
    const members = membersOfWorkspace(c, workspaceId);
    pushToUsers(c, members, { modelName: 'workspace-accesses', action, data, workspaceIdentifier: workspaceId });
  } else pushToUsers(c, administratorsOf(c, organizationId!), { modelName: 'organization-accesses', action, data });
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

/**
 * Brings a group's new name or members to every place where it has a role, or a group around it. Devices know its other
 * users, so only `newUserIds` come along.
 */
export function announceGroups(c: Change, groupId: readonly number[], newUserIds: readonly number[] = []): void {
  if (!groupId.length) return;
  const users = publicUsers(c, newUserIds);
  for (const access of accesses(c).all({ groupId }))
    announce(c, 'update', access, { access, users, groups: groupRecords(c, groupsWithin(c, access.groupId!)) });
}

/** Brings a person's new name or picture to every list of members that shows them. */
export function announcePerson(c: Change, user: UserRow): void {
  for (const access of accesses(c).all({ userId: user.id })) announce(c, 'update', access);
  announceGroups(c, groupsOf(c, user.id), [user.id]);
  profileChanged.emit(c, user);
}
