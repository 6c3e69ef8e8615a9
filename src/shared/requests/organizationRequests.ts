import type { RoleId } from '../constants/roles';
import type {
  Access,
  AccessesWithHolders,
  AccessWithHolders,
  Organization,
  OrganizationFlags,
  OrganizationGroup,
  OrganizationUser,
  OrganizationVolume,
  SamlSettings,
} from '../records/access';
import type { ActivityFeed } from '../records/activity';
import type { FeedPage } from './activityRequests';
import { type EmptyBody, type NoAnswer, ownSession, request } from './request';

/** Whoever administers an organization can get into its members' accounts, so no program may give such a role. */
export const organizationRequests = {
  'GET users/me/organization-details': request<Organization>('signedIn'),
  'PUT organizations/:organizationId': request<Organization, { name: string }>('updateOrganization', ownSession),
  'PUT organizations/:organizationId/permissions': request<Organization, Partial<OrganizationFlags>>(
    'updateOrganization',
    ownSession,
  ),
  'PUT organizations/:organizationId/saml': request<Organization, Partial<SamlSettings>>(
    'updateOrganization',
    ownSession,
  ),
  'PUT organizations/:organizationId/scim': request<Organization, { scimIsEnabled: boolean }>(
    'updateOrganization',
    ownSession,
  ),
  'PUT organizations/:organizationId/scim/secret': request<Organization, EmptyBody>(
    'deleteOrganizationUsers',
    ownSession,
  ),
  'GET organizations/:organizationId/users': request<{ users: OrganizationUser[] }>('getOrganizationUsers'),
  'POST organizations/:organizationId/users': request<OrganizationUser, { name: string; email: string }>(
    'createOrganizationUsers',
  ),
  'DELETE organizations/:organizationId/users/:userId': request<NoAnswer>('deleteOrganizationUsers', ownSession),
  'DELETE organizations/:organizationId/users/:userId/accesses': request<NoAnswer>(
    'removeUsersFromWorkspacesAndListsOfOrganization',
  ),
  'GET organizations/:organizationId/accesses': request<AccessesWithHolders>('getOrganizationAccesses'),
  'POST organizations/:organizationId/accesses': request<
    AccessWithHolders,
    { uuid?: string; userId: number; roleId: RoleId }
  >('createOrganizationAccesses', ownSession),
  'PUT organizations/:organizationId/accesses/:accessAllId': request<{ access: Access }, { roleId: RoleId }>(
    'updateOrganizationAccesses',
    ownSession,
  ),
  'DELETE organizations/:organizationId/accesses/:accessAllId': request<{ access: Access }>(
    'deprecateOrganizationAccesses',
  ),
  'POST organizations/:organizationId/groups': request<{ group: OrganizationGroup; access: Access }, { name: string }>(
    'createOrganizationGroups',
  ),
  'PUT organizations/:organizationId/groups/:groupId': request<
    OrganizationGroup,
    Partial<Pick<OrganizationGroup, 'name' | 'description'>>
  >('updateOrganizationGroups'),
  'DELETE organizations/:organizationId/groups/:groupId': request<OrganizationGroup>('deleteOrganizationGroups'),
  'POST organizations/:organizationId/groups/:groupId/users': request<OrganizationGroup, { userId: number }>(
    'updateOrganizationGroupMemberships',
    ownSession,
  ),
  'DELETE organizations/:organizationId/groups/:groupId/users/:userId': request<OrganizationGroup>(
    'updateOrganizationGroupMemberships',
  ),
  'POST organizations/:organizationId/groups/:groupId/subgroups': request<OrganizationGroup, { subgroupId: number }>(
    'updateOrganizationGroupMemberships',
    ownSession,
  ),
  'DELETE organizations/:organizationId/groups/:groupId/subgroups/:subgroupId': request<OrganizationGroup>(
    'updateOrganizationGroupMemberships',
  ),
  'GET organizations/:organizationId/activities': request<ActivityFeed, undefined, FeedPage>(
    'getOrganizationActivities',
  ),
  'GET organizations/:organizationId/volume-details': request<OrganizationVolume, undefined, { appType?: string }>(
    'getOrganizationDetails',
  ),
  'POST organizations/:organizationId/acquisition': request<NoAnswer, { userId: number }>('acquireOrganizationUsers'),
  'GET users/me/organization-acquisition/:acquiringOrganizationId/:hash': request<{
    organization: Pick<Organization, 'id' | 'name'>;
  }>('signedIn'),
  'POST users/me/organization-acquisition/confirm': request<NoAnswer, { hash: string; organizationId: number }>(
    'signedIn',
    ownSession,
  ),
  'POST organization-invites/confirm': request<
    { email: string },
    { hash: string; password: string; userShortId: string }
  >('anyone'),
};
