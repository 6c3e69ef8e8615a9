import type { PermissionName } from '@/shared/constants/roles';
import type { List, Workspace } from '@/shared/records/list';
import { VoxnikOrganizationService, VoxnikStore } from '@/shell/services';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import { mayInList } from '@/ui/permissions/mayInList';
import { type Holder, isGroup } from './Holder';

/** What has members. The screens are the same for both kinds; what differs stands in this file. */
export type Shareable = { kind: 'list'; record: List } | { kind: 'workspace'; record: Workspace };

export const textsOf = {
  list: {
    title: 'LIST_SETTINGS_DIALOG.TABS.MEMBERS',
    heading: 'SHARE_DIALOG.LIST_MEMBERS.HEADING',
    groups: 'SHARE_DIALOG.LIST_GROUPS',
    addGroupTitle: 'SHARE_DIALOG.ACTIONS.ADD_GROUP_TO_LIST',
    invite: 'SHARE_DIALOG.ACTIONS.INVITE_OR_REPLACE',
    add: 'SHARE_DIALOG.ACTIONS.ADD_MEMBER_TO_LIST',
    addTitle: 'SHARE_DIALOG.ACTIONS.ADD_MEMBER_TO_LIST_TITLE',
    remove: 'SHARE_DIALOG.ACTIONS.REMOVE_MEMBER_FROM_LIST',
    confirmRemoval: 'SHARE_DIALOG.CONFIRM_REMOVING_MEMBER_FROM_LIST',
    role: 'ROLE_IN_LIST',
    transferTitle: 'SHARE_DIALOG.ACTIONS.TRANSFER_LIST_OWNERSHIP_TITLE',
    confirmTransfer: 'TRANSFER_OWNERSHIP_DIALOG.CONFIRM_LIST',
  },
  workspace: {
    title: 'WORKSPACE_SETTINGS_DIALOG.TABS.MEMBERS',
    heading: 'SHARE_DIALOG.WORKSPACE_MEMBERS.HEADING',
    groups: 'SHARE_DIALOG.WORKSPACE_GROUPS',
    addGroupTitle: 'SHARE_DIALOG.ACTIONS.ADD_GROUP_TO_WORKSPACE',
    invite: 'SHARE_DIALOG.ACTIONS.INVITE',
    add: 'SHARE_DIALOG.ACTIONS.ADD_MEMBER_TO_WORKSPACE',
    addTitle: 'SHARE_DIALOG.ACTIONS.ADD_MEMBER_TO_WORKSPACE_TITLE',
    remove: 'SHARE_DIALOG.ACTIONS.REMOVE_MEMBER_FROM_WORKSPACE',
    confirmRemoval: 'SHARE_DIALOG.CONFIRM_REMOVING_MEMBER_FROM_WORKSPACE',
    role: 'ROLE_IN_WORKSPACE',
    transferTitle: 'SHARE_DIALOG.ACTIONS.TRANSFER_WORKSPACE_OWNERSHIP_TITLE',
    confirmTransfer: 'TRANSFER_OWNERSHIP_DIALOG.CONFIRM_WORKSPACE',
  },
} as const;

const permissions = {
  add: { list: 'createListAccesses', workspace: 'createWorkspaceAccesses' },
  remove: { list: 'deprecateListAccesses', workspace: 'deprecateWorkspaceAccesses' },
  assignRoles: { list: 'assignRolesInList', workspace: 'assignRolesInWorkspace' },
  transfer: { list: 'transferOwnershipOfList', workspace: 'transferOwnershipOfWorkspace' },
} satisfies Record<string, Record<Shareable['kind'], PermissionName>>;

/** Called in markup, it follows the user's role. */
export const mayIn = ({ kind, record }: Shareable, right: keyof typeof permissions): boolean =>
  kind === 'list'
    ? mayInList(record, permissions[right].list)
    : hasPermissions({ workspaceId: record.id, permissions: [permissions[right].workspace] });

export const accessesOf = ({ kind, record: { id } }: Shareable) =>
  kind === 'list' ? VoxnikStore().listAccesses({ listId: id }) : VoxnikStore().workspaceAccesses({ workspaceId: id });

export const organizationOf = ({ kind, record: { id } }: Shareable) =>
  kind === 'list'
    ? VoxnikOrganizationService().getOrganizationForList({ listId: id })
    : VoxnikOrganizationService().getOrganizationForWorkspace({ workspaceId: id });

/** False for somebody who is in through a group, or who reaches a list through its workspace. */
export const isGivenIn = ({ kind }: Shareable, holder: Holder): boolean =>
  (kind === 'workspace' || !!holder.access.listId) && (isGroup(holder) || !!holder.access.userId);
