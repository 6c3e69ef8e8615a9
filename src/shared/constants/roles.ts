/*
 * Defines which permissions each role grants. The lists of rights build on one another by
 * spreading, from the weakest role of a scope to its owner, and `role` wraps each list into a
 * record with its text keys and rank. `roleGrants` answers whether a role allows something, going
 * through `roleById`, which also takes ids that may be unknown. A permission added to a lower role
 * thus reaches the roles built on it, across scopes too: workspace roles include list rights.
 */
import type { PermissionName } from './permissions';

/**
 * Lets users of roles import the permission type from here as well.
 */
export type { PermissionName };

/**
 * Keys and values are spelled alike, which lets `RoleScope` be made from the keys and still fit
 * the values.
 */
export const roleScopes = {
  list: 'list',
  workspace: 'workspace',
  organization: 'organization',
  oauthClient: 'oauthClient',
} as const;

export type RoleScope = keyof typeof roleScopes;

export type RoleId =
  | 'listOwner'
  | 'listAdmin'
  | 'listUser'
  | 'commentOnlyListUser'
  | 'readOnlyListUser'
  | 'workspaceOwner'
  | 'workspaceAdmin'
  | 'workspaceUser'
  | 'commentOnlyWorkspaceUser'
  | 'readOnlyWorkspaceUser'
  | 'organizationOwner'
  | 'organizationAdmin'
  | 'organizationUser'
  | 'organizationEditor'
  | 'oauthClientOwner';

/**
 * `id` repeats the record's key in `roles`. `sortOrder` runs on across scopes, so it ranks roles
 * only within one: `workspaceOwner` has 6 but is not below `readOnlyListUser` with 5.
 */
export interface Role {
  id: RoleId;
  scope: RoleScope;
  /**
   * The template types tie both text keys to `RoleText`, so a misspelled one does not compile.
   */
  translateId: `ROLES.${RoleText}`;
  descriptionTranslateId: `ROLE_DESCRIPTIONS.${RoleText}`;
  permissions: readonly PermissionName[];
  /** From 1, the most rights. */
  sortOrder: number;
}

/**
 * The upper-case spelling of the role ids, as used in text keys. A new role needs an entry here
 * and in `RoleId`.
 */
type RoleText =
  | 'LIST_OWNER'
  | 'LIST_ADMIN'
  | 'LIST_USER'
  | 'COMMENT_ONLY_LIST_USER'
  | 'READ_ONLY_LIST_USER'
  | 'WORKSPACE_OWNER'
  | 'WORKSPACE_ADMIN'
  | 'WORKSPACE_USER'
  | 'COMMENT_ONLY_WORKSPACE_USER'
  | 'READ_ONLY_WORKSPACE_USER'
  | 'ORGANIZATION_OWNER'
  | 'ORGANIZATION_ADMIN'
  | 'ORGANIZATION_USER'
  | 'ORGANIZATION_EDITOR'
  | 'OAUTH_CLIENT_OWNER';

/**
 * Read-only because the arrays are shared through `roles`; changing one in place would change the
 * role for everybody.
 */
type Rights = readonly PermissionName[];

/**
 * What the workspace roles below have in common, down to the weakest.
 */
const workspaceReading: Rights = ['getWorkspace', 'getWorkspaceAccesses', 'getWorkspaceActivities'];
/**
 * Starts with `workspaceUser`; the two weaker workspace roles get only the reading part.
 */
const workspaceTakingPart: Rights = [
  ...workspaceReading,
  'createWorkspaceActivities',
  'updateWorkspaceActivities',
  'deprecateWorkspaceActivities',
  'createWebhookForWorkspace',
];

/**
 * The base of all list and workspace roles, so whatever is added here goes to each of them. It
 * includes one right to change something, `updateListViews`.
 */
const readOnlyListUser: Rights = [
  'getList',
  'getListAccesses',
  'getListEntries',
  'getListElements',
  'getListViews',
  'getListActivities',
  'getListFilters',
  'getListFiles',
  'updateListViews',
];
const commentOnlyListUser: Rights = [
  ...readOnlyListUser,
  'createListActivities',
  'updateListActivities',
  'deprecateListActivities',
];
const listUser: Rights = [
  ...commentOnlyListUser,
  'getWebhooksForList',
  'createWebhooksForList',
  'createListEntries',
  'updateListEntries',
  'deprecateListEntries',
  'updateCategoriesSortOrder',
  'createListViews',
  'reorderListViews',
  'deprecateListViews',
  'createListFilters',
  'updateListFilters',
  'deprecateListFilters',
  'createListFiles',
  'updateListFiles',
  'deprecateListFiles',
];
const listAdmin: Rights = [
  ...listUser,
  'updateList',
  'assignRolesInList',
  'publishList',
  'unpublishList',
  'createListAccesses',
  'deprecateListAccesses',
  'createListElements',
  'updateListElements',
  'reorderListElements',
  'deprecateListElements',
];
/**
 * These last rights stay with the list's owner: the workspace roles build on `listAdmin` at most.
 */
const listOwner: Rights = [
  ...listAdmin,
  'deprecateList',
  'updateListVisibility',
  'transferOwnershipOfList',
  'moveListToAnotherWorkspace',
  'deleteList',
];
const readOnlyWorkspaceUser: Rights = [...readOnlyListUser, ...workspaceReading];
/**
 * Commenting extends to the lists only. For the workspace's own activities this role may read but
 * not create.
 */
const commentOnlyWorkspaceUser: Rights = [...commentOnlyListUser, ...workspaceReading];
const workspaceUser: Rights = [...listUser, ...workspaceTakingPart];
/**
 * Builds on `listAdmin` instead of `workspaceUser`, yet holds all rights of the latter, since
 * `listAdmin` contains `listUser`. Keep that so: a higher role must include the next lower one.
 */
const workspaceAdmin: Rights = [
  ...listAdmin,
  ...workspaceTakingPart,
  'createListsInWorkspace',
  'reorderListsInWorkspace',
  'updateWorkspace',
  'createWorkspaceAccesses',
  'deprecateWorkspaceAccesses',
  'assignRolesInWorkspace',
];
/**
 * Extends the workspace's admin, not the list's owner, so it grants `updateList` but neither
 * `deprecateList` nor `deleteList`.
 */
const workspaceOwner: Rights = [
  ...workspaceAdmin,
  'getListUsersOfWorkspace',
  'deprecateWorkspace',
  'transferOwnershipOfWorkspace',
];
/**
 * The organization roles start afresh and carry no list or workspace rights, so even
 * `organizationOwner` does not grant `getList`.
 */
const organizationEditor: Rights = ['getOrganizationAccesses'];
const organizationUser: Rights = [...organizationEditor, 'createWorkspaceInOrganization'];
const organizationAdmin: Rights = [
  ...organizationUser,
  'createOrganizationAccesses',
  'updateOrganizationAccesses',
  'deprecateOrganizationAccesses',
  'getOrganizationUsers',
  'createOrganizationUsers',
  'updateOrganizationUsers',
  'getOrganizationGroups',
  'createOrganizationGroups',
  'updateOrganizationGroups',
  'updateOrganizationGroupMemberships',
  'getOrganizationActivities',
  'updateOrganization',
];
const organizationOwner: Rights = [
  ...organizationAdmin,
  'getOrganizationDetails',
  'deleteOrganizationUsers',
  'acquireOrganizationUsers',
  'deleteOrganizationGroups',
  'removeUsersFromWorkspacesAndListsOfOrganization',
];

/**
 * Derives both text keys from one `text`: 'LIST_USER' gives 'ROLES.LIST_USER' and
 * 'ROLE_DESCRIPTIONS.LIST_USER'.
 */
const role = (sortOrder: number, id: RoleId, scope: RoleScope, text: RoleText, permissions: Rights): Role => ({
  id,
  scope,
  translateId: `ROLES.${text}`,
  descriptionTranslateId: `ROLE_DESCRIPTIONS.${text}`,
  permissions,
  sortOrder,
});

/** Workspace roles carry list permissions too: they hold for every list of the workspace. */
export const roles: Readonly<Record<RoleId, Role>> = {
  listOwner: role(1, 'listOwner', 'list', 'LIST_OWNER', listOwner),
  listAdmin: role(2, 'listAdmin', 'list', 'LIST_ADMIN', listAdmin),
  listUser: role(3, 'listUser', 'list', 'LIST_USER', listUser),
  commentOnlyListUser: role(4, 'commentOnlyListUser', 'list', 'COMMENT_ONLY_LIST_USER', commentOnlyListUser),
  readOnlyListUser: role(5, 'readOnlyListUser', 'list', 'READ_ONLY_LIST_USER', readOnlyListUser),
  workspaceOwner: role(6, 'workspaceOwner', 'workspace', 'WORKSPACE_OWNER', workspaceOwner),
  workspaceAdmin: role(7, 'workspaceAdmin', 'workspace', 'WORKSPACE_ADMIN', workspaceAdmin),
  workspaceUser: role(8, 'workspaceUser', 'workspace', 'WORKSPACE_USER', workspaceUser),
  commentOnlyWorkspaceUser: role(
    9,
    'commentOnlyWorkspaceUser',
    'workspace',
    'COMMENT_ONLY_WORKSPACE_USER',
    commentOnlyWorkspaceUser,
  ),
  readOnlyWorkspaceUser: role(
    10,
    'readOnlyWorkspaceUser',
    'workspace',
    'READ_ONLY_WORKSPACE_USER',
    readOnlyWorkspaceUser,
  ),
  organizationOwner: role(11, 'organizationOwner', 'organization', 'ORGANIZATION_OWNER', organizationOwner),
  organizationAdmin: role(12, 'organizationAdmin', 'organization', 'ORGANIZATION_ADMIN', organizationAdmin),
  organizationUser: role(13, 'organizationUser', 'organization', 'ORGANIZATION_USER', organizationUser),
  organizationEditor: role(14, 'organizationEditor', 'organization', 'ORGANIZATION_EDITOR', organizationEditor),
  oauthClientOwner: role(15, 'oauthClientOwner', 'oauthClient', 'OAUTH_CLIENT_OWNER', []),
};

/**
 * Null, undefined and '' give undefined before the lookup. `Object.hasOwn` keeps inherited names
 * out: plain indexing with 'constructor' would return a function instead of a role.
 */
export const roleById = (roleId: string | null | undefined): Role | undefined =>
  roleId && Object.hasOwn(roles, roleId) ? roles[roleId as RoleId] : undefined;

/** An unknown or absent role grants nothing. */
export const roleGrants = (roleId: string | null | undefined, permission: PermissionName): boolean =>
  roleById(roleId)?.permissions.includes(permission) ?? false;

/**
 * Does not sort: the result follows the order in which `roles` is written, so a new role has to be
 * placed there by its `sortOrder`. Each call returns a new array of the shared records.
 */
export const rolesOfScope = (scope: RoleScope): Role[] => Object.values(roles).filter(each => each.scope === scope);
