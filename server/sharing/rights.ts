import { union } from 'es-toolkit';
import { accessTypes, listVisibilityTypes } from '@/shared/constants/resources';
import { type PermissionName, type RoleId, roleGrants } from '@/shared/constants/roles';
import type { Access } from '@/shared/records/access';
import type { AllId } from '@/shared/records/base';
import type { List, Workspace } from '@/shared/records/list';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { table, type Where } from '../core/table';
import { lists, workspaces } from '../lists/tables';

export const accesses = table<Access>('accesses', { isRemembered: true });

/** A server and who asks it. */
export type Asking = Context & Pick<Caller, 'user'>;

const isOpenToWorkspace = (list: List) => list.visibility === listVisibilityTypes.LIST_AND_WORKSPACE_MEMBERS;

export const roleInWorkspace = (c: Context, userId: number, workspaceId: number): RoleId | undefined =>
  accesses(c).first({ workspaceId, userId })?.roleId;

/** The list's own access decides where there is one, else that of its workspace. */
export const roleInList = (c: Context, userId: number, list: List): RoleId | undefined =>
  accesses(c).first({ listId: list.id, userId })?.roleId ??
  (isOpenToWorkspace(list) ? roleInWorkspace(c, userId, list.workspaceId) : undefined);

const holdersOf = (c: Context, scope: Where<Access>) =>
  accesses(c)
    .all(scope)
    .map(access => access.userId!);

/** Everybody with a role in the list, in the order of their joining, its own members first. */
export function membersOfList(c: Context, list: List): number[] {
  const inWorkspace = isOpenToWorkspace(list) ? membersOfWorkspace(c, list.workspaceId) : [];
  return union(holdersOf(c, { listId: list.id }), inWorkspace);
}

export const membersOfWorkspace = (c: Context, workspaceId: number): number[] => holdersOf(c, { workspaceId });

/** The live lists in which a person has a role, in their order. */
export const listsOf = (c: Context, userId: number): List[] =>
  lists(c).select(
    `WHERE deprecated_at IS NULL AND (id IN (SELECT listId FROM accesses WHERE userId = ?)
      OR visibility = ? AND workspaceId IN (SELECT workspaceId FROM accesses WHERE userId = ?)) ORDER BY sortOrder, id`,
    [userId, listVisibilityTypes.LIST_AND_WORKSPACE_MEMBERS, userId],
  );

interface Leniency {
  /** Anybody passes when the list is published, or the workspace holds such a list. */
  orPublished?: boolean;
}

/** Never in a trashed list. */
export function mayInList(
  c: Context,
  userId: number | null | undefined,
  list: List,
  permission: PermissionName,
  { orPublished }: Leniency = {},
): boolean {
  if (list.deprecated_at) return false;
  return (orPublished && list.isPublic) || (userId != null && roleGrants(roleInList(c, userId, list), permission));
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
  // Who shares only one of its lists knows the workspace by name.
  const isKnown = role || (c.user && listsOf(c, c.user.id).some(list => list.workspaceId === workspace.id));
  if (isKnown && permission === 'getWorkspace' && orPublished) return workspace;
  throw isKnown ? new Refusal('MISSING_PERMISSIONS') : unseen(c);
}

/** The organization's id, if the caller holds `permission` in it; otherwise the request is refused. */
export function requireOrganization(c: Asking, id: AllId, permission: PermissionName): number {
  const organizationId = /^\d{1,15}$/.test(String(id)) ? Number(id) : 0;
  const accessType = accessTypes.ORGANIZATION;
  const role = c.user && accesses(c).first({ accessType, organizationId, userId: c.user.id })?.roleId;
  if (!role) throw unseen(c);
  if (!roleGrants(role, permission)) throw new Refusal('MISSING_PERMISSIONS');
  return organizationId;
}
