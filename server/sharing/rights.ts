import { groupBy, maxBy, uniq } from 'es-toolkit';
import { listVisibilityTypes } from '@/shared/constants/resources';
import { type PermissionName, type RoleId, roleGrants, roles } from '@/shared/constants/roles';
import type { Access } from '@/shared/records/access';
import type { AllId } from '@/shared/records/base';
import type { List, Workspace } from '@/shared/records/list';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { isAllId, table, type Where } from '../core/table';
import { lists, workspaces } from '../lists/tables';
import { groupsOf, usersOfGroup } from '../organizations/groupReach';
import { isDeactivated } from '../organizations/isDeactivated';

export const accesses = table<Access>('accesses', { isRemembered: true });

/** A server and who asks it. */
export type Asking = Context & Pick<Caller, 'user'>;

const isOpenToWorkspace = (list: List) => list.visibility === listVisibilityTypes.LIST_AND_WORKSPACE_MEMBERS;

/** Of several groups in one place, the one with the most rights counts, else the older one. */
const strongest = (ofGroups: readonly Access[]): Access | undefined =>
  maxBy(
    ofGroups.toSorted((a, b) => a.groupId! - b.groupId!),
    access => roles[access.roleId].permissions.length,
  );

/** By which a person is in one list, workspace or organization: their own access, else that of a group. */
export function accessTo(c: Context, userId: number, place: Where<Access>): Access | undefined {
  const held = accesses(c).all(place);
  const own = held.find(access => access.userId === userId);
  if (own) return own;
  const groupIds = groupsOf(c, userId);
  return groupIds.length ? strongest(held.filter(({ groupId }) => groupIds.includes(groupId ?? 0))) : undefined;
}

/** The one that counts in each place where a person is, directly or through a group. */
export function accessesOf(c: Context, userId: number): readonly Access[] {
  const own = accesses(c).all({ userId });
  const groupId = groupsOf(c, userId);
  if (!groupId.length) return own;
  const placeOf = ({ listId, workspaceId, organizationId }: Access) => `${listId} ${workspaceId} ${organizationId}`;
  const places = new Set(own.map(placeOf));
  const ofGroups = accesses(c)
    .all({ groupId })
    .filter(access => !places.has(placeOf(access)));
  return [...own, ...Object.values(groupBy(ofGroups, placeOf)).map(each => strongest(each)!)];
}

export const roleInWorkspace = (c: Context, userId: number, workspaceId: number): RoleId | undefined =>
  accessTo(c, userId, { workspaceId })?.roleId;

/** The list's own access decides where there is one, else that of its workspace. */
export const roleInList = (c: Context, userId: number, list: List): RoleId | undefined =>
  accessTo(c, userId, { listId: list.id })?.roleId ??
  (isOpenToWorkspace(list) ? roleInWorkspace(c, userId, list.workspaceId) : undefined);

/** Everybody whom an access lets in. */
export const holdersOf = (c: Context, { userId, groupId }: Pick<Access, 'userId' | 'groupId'>): readonly number[] =>
  userId === null ? usersOfGroup(c, groupId!) : [userId];

/** All that let somebody into the list, its own first. */
export const accessesToList = (c: Context, list: List): Access[] => [
  ...accesses(c).all({ listId: list.id }),
  ...(isOpenToWorkspace(list) ? accesses(c).all({ workspaceId: list.workspaceId }) : []),
];

const everybodyIn = (c: Context, held: Access[]): number[] => uniq(held.flatMap(access => holdersOf(c, access)));

/** Everybody with a role in the list, in the order of their joining, its own members first. */
export const membersOfList = (c: Context, list: List): number[] => everybodyIn(c, accessesToList(c, list));

export const membersOfWorkspace = (c: Context, workspaceId: number): number[] =>
  everybodyIn(c, accesses(c).all({ workspaceId }));

/** The live lists in which a person has a role, in their order. */
export function listsOf(c: Context, userId: number): List[] {
  const held = accessesOf(c, userId);
  const idsIn = (key: 'listId' | 'workspaceId') => JSON.stringify(held.flatMap(access => access[key] ?? []));
  return lists(c).select(
    `WHERE deprecated_at IS NULL AND (id IN (SELECT value FROM json_each(?))
      OR visibility = ? AND workspaceId IN (SELECT value FROM json_each(?))) ORDER BY sortOrder, id`,
    [idsIn('listId'), listVisibilityTypes.LIST_AND_WORKSPACE_MEMBERS, idsIn('workspaceId')],
  );
}

/** Whether a person holds a role in the workspace or in one of its live lists. Others can read only what is published. */
export const knowsWorkspace = (c: Context, userId: number, workspaceId: number): boolean =>
  !!roleInWorkspace(c, userId, workspaceId) || listsOf(c, userId).some(list => list.workspaceId === workspaceId);

interface Leniency {
  /** Anybody passes when the list is published, or the workspace holds such a list. */
  orPublished?: boolean;
}

/** Never in a trashed list, nor in the name of somebody who is deactivated. */
export function mayInList(
  c: Context,
  userId: number | null | undefined,
  list: List,
  permission: PermissionName,
  { orPublished }: Leniency = {},
): boolean {
  if (list.deprecated_at) return false;
  if (orPublished && list.isPublic) return true;
  return userId != null && roleGrants(roleInList(c, userId, list), permission) && !isDeactivated(c, userId);
}

/** Somebody without a role is not even told that the object exists. */
const unseen = (c: Asking) => new Refusal(c.user ? 'NOT_FOUND' : 'NO_SESSION');

/** The list, if the caller holds `permission` in it; otherwise the request is refused. */
export function requireList(
  c: Asking,
  allId: AllId,
  permission: PermissionName,
  { orPublished = false, inTrash = false }: Leniency & { inTrash?: boolean } = {},
): List {
  const list = lists(c).find(allId);
  if (list && orPublished && list.isPublic && !list.deprecated_at) return list;
  const role = list && c.user && roleInList(c, c.user.id, list);
  if (!role && c.user && !isAllId(allId)) throw new Refusal('BAD_REQUEST', 'REFUSALS.LIST_IS_GONE');
  if (!role) throw unseen(c);
  if (list.deprecated_at && !inTrash) throw new Refusal('LIST_IS_DEPRECATED');
  if (!roleGrants(role, permission)) throw new Refusal('MISSING_PERMISSIONS');
  return list;
}

/**
 * The live workspace, if the caller holds `permission` in it; otherwise the request is refused. "default" names the
 * caller's own default folder.
 */
export function requireWorkspace(
  c: Asking,
  allId: AllId,
  permission: PermissionName,
  { orPublished = false }: Leniency = {},
): Workspace {
  const isLive = { deprecated_at: null };
  const workspace =
    allId === 'default' && c.user
      ? workspaces(c).first({ created_by: c.user.id, isDefault: true, ...isLive })
      : workspaces(c).find(allId, isLive);
  if (!workspace) throw unseen(c);
  const role = c.user && roleInWorkspace(c, c.user.id, workspace.id);
  if (roleGrants(role, permission)) return workspace;
  if (orPublished && lists(c).count({ workspaceId: workspace.id, isPublic: true, deprecated_at: null }))
    return workspace;
  // Somebody who shares only one of its lists is shown the workspace's name, so they may learn that it exists.
  const isKnown = c.user && knowsWorkspace(c, c.user.id, workspace.id);
  if (isKnown && permission === 'getWorkspace' && orPublished) return workspace;
  throw isKnown ? new Refusal('MISSING_PERMISSIONS') : unseen(c);
}

/** The organization's id, if the caller holds `permission` in it; otherwise the request is refused. */
export function requireOrganization(c: Asking, id: AllId, permission: PermissionName): number {
  const organizationId = /^\d{1,15}$/.test(String(id)) ? Number(id) : 0;
  const role = c.user && accessTo(c, c.user.id, { organizationId })?.roleId;
  if (!role) throw unseen(c);
  if (!roleGrants(role, permission)) throw new Refusal('MISSING_PERMISSIONS');
  return organizationId;
}
