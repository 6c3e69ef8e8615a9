import { apps } from '@/shared/constants/apps';
import { roleGrants } from '@/shared/constants/roles';
import type { ResourceTag } from '@/shared/records/base';
import type { List, Workspace } from '@/shared/records/list';
import type { UserRow } from '../accounts/users';
import type { Change, UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';
import { deleteList, listChanged, updateList } from '../lists/listChanges';
import { isDefaultFolder, isInbox } from '../lists/resourceTags';
import { lists, workspaces } from '../lists/tables';
import { updateWorkspace, whoKnowsWorkspace, workspaceChanged } from '../lists/workspaceChanges';
import { removeAccess, setRole } from '../sharing/accessChanges';
import { changingReach } from '../sharing/reach';
import { accesses, accessTo } from '../sharing/rights';
import { ownerOf } from './ownerOf';
import { groups, members, organizations } from './tables';
import { tellOfOrganization } from './tellMembers';

/** Members need a right for each further folder. Those that an app makes for its start need none. */
export function requireRightToMakeFolders(c: UserChange): void {
  const member = members(c).find(c.user.id);
  if (!member) return;
  const access = accessTo(c, c.user.id, { organizationId: member.organizationId });
  if (!roleGrants(access?.roleId, 'createWorkspaceInOrganization')) throw new Refusal('MISSING_PERMISSIONS');
}

/** A group gets no further than its own organization. */
function removeForeignGroups(
  c: Change,
  place: { workspaceId: number } | { listId: number[] },
  organizationId: unknown,
) {
  for (const access of accesses(c).all(place))
    if (access.groupId !== null && groups(c).get(access.groupId).organizationId !== organizationId)
      removeAccess(c, access);
}

export function assignToOrganization(c: Change, workspace: Workspace, organizationId: number | null): Workspace {
  const listId = lists(c)
    .all({ workspaceId: workspace.id })
    .map(list => list.id);
  removeForeignGroups(c, { workspaceId: workspace.id }, organizationId);
  removeForeignGroups(c, { listId }, organizationId);
  return updateWorkspace(c, workspace, { organizationId });
}

/** Whatever folders the person owns become the organization's. Their lists in other people's folders stay there. */
export function takeWorkspaces(c: Change, organizationId: number, userId: number): void {
  for (const workspace of workspaces(c).all({ created_by: userId }))
    if (workspace.organizationId !== organizationId) assignToOrganization(c, workspace, organizationId);
}

const { workspaces: folderTags, lists: listTags } = apps.todos.resourceTags;
const ordinary: Record<string, string> = {
  [folderTags.defaultFolder]: folderTags.folder,
  [listTags.inbox]: listTags.list,
};

const retagged = ({ resourceTags }: List | Workspace, created_by: number): ResourceTag[] =>
  resourceTags.map(each => ({ ...each, tag: ordinary[each.tag] ?? each.tag, created_by }));

/**
 * Everything that `from` owns gets the owner `heirId`. The inbox is named after `from`, and so is a folder whose name the
 * heir has already.
 */
export function handBelongings(c: Change, from: UserRow, heirId: number): void {
  for (const list of lists(c).all({ created_by: from.id })) {
    const isEmpty = !c.db.column('SELECT 1 FROM entries WHERE listId = ? LIMIT 1', [list.id]).length;
    if (isInbox(list) && isEmpty) {
      deleteList(c, list);
      continue;
    }
    setRole(c, { listId: list.id }, heirId, 'listOwner');
    updateList(c, list, {
      created_by: heirId,
      resourceTags: retagged(list, heirId),
      ...(isInbox(list) && { name: `${list.name} (${from.fullname})` }),
    });
  }
  const takenNames = workspaces(c)
    .all({ created_by: heirId })
    .map(workspace => workspace.name);
  for (const workspace of workspaces(c).all({ created_by: from.id })) {
    if (isDefaultFolder(workspace) && !lists(c).count({ workspaceId: workspace.id })) {
      changingReach(c, whoKnowsWorkspace(c, workspace.id), () => workspaces(c).delete({ id: workspace.id }));
      continue;
    }
    setRole(c, { workspaceId: workspace.id }, heirId, 'workspaceOwner');
    updateWorkspace(c, workspace, {
      created_by: heirId,
      isDefault: false,
      resourceTags: retagged(workspace, heirId),
      ...(takenNames.includes(workspace.name) && { name: `${workspace.name} (${from.fullname})` }),
    });
  }
}

function dissolve(c: Change, organizationId: number) {
  for (const { id } of groups(c).all({ organizationId }))
    for (const access of accesses(c).all({ groupId: id })) removeAccess(c, access);
  for (const access of accesses(c).all({ organizationId })) removeAccess(c, access);
  for (const workspace of workspaces(c).all({ organizationId }))
    updateWorkspace(c, workspace, { organizationId: null });
  organizations(c).delete({ id: organizationId });
}

/** Before the caller's account goes: what a member owns stays in the organization. */
export function leaveBelongings(c: UserChange): void {
  const member = members(c).find(c.user.id);
  if (!member) return;
  const { organizationId } = member;
  const ownerId = ownerOf(c, organizationId);
  if (ownerId !== c.user.id) return handBelongings(c, c.user, ownerId);
  if (members(c).count({ organizationId }) > 1) throw new Refusal('FORBIDDEN', 'REFUSALS.OWNER_OF_ORGANIZATION');
  dissolve(c, organizationId);
}

/** Devices ask which organization a folder or list belongs to, so they must hear of new ones. */
function tellWhoSees(c: Change, { id, organizationId }: Workspace) {
  if (organizationId) tellOfOrganization(c, organizationId, whoKnowsWorkspace(c, id));
}

export const followBelongings = [
  workspaceChanged.on((c, { workspace, before }) => {
    if (workspace.organizationId !== before?.organizationId) tellWhoSees(c, workspace);
  }),
  listChanged.on((c, { list, before }) => {
    if (list.workspaceId === before?.workspaceId) return;
    const workspace = workspaces(c).get(list.workspaceId);
    if (before) removeForeignGroups(c, { listId: [list.id] }, workspace.organizationId);
    tellWhoSees(c, workspace);
  }),
];
