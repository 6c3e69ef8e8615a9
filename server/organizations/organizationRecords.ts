import { groupBy, keyBy, omit } from 'es-toolkit';
import { type PermissionName, roleGrants } from '@/shared/constants/roles';
import type { Organization, Organizations, OrganizationUser } from '@/shared/records/access';
import { emails, publicUsers } from '../accounts/users';
import type { UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { reachOf } from '../sharing/reach';
import { accesses, accessTo } from '../sharing/rights';
import { type MemberRow, members, type OrganizationRow, organizations } from './tables';

type Reached = ReturnType<typeof reachOf>['workspaces'];

const stored = ['domains', 'scimSecretHash', 'created_at', 'updated_at'] as const;

/** As any member may see it, with those of its folders and lists that the caller reaches. */
function organizationFor(organization: OrganizationRow, reached: Reached): Organization {
  const held = reached.filter(({ organizationId }) => organizationId === organization.id);
  return {
    ...omit(organization, stored),
    samlLoginUrl: null,
    samlEntityId: null,
    samlCertificate: null,
    scimSecret: null,
    volumeDetails: {
      workspaceIds: held.map(workspace => workspace.id),
      listIds: held.flatMap(workspace => workspace.lists.map(list => list.id)),
    },
  };
}

/** The caller's own, and those whose folders are shared with the caller. */
export function organizationsFor(c: UserChange): Organizations {
  const myOrganizationId = members(c).find(c.user.id)?.organizationId ?? null;
  const reached = reachOf(c, c.user.id).workspaces;
  const ids = new Set([myOrganizationId, ...reached.map(({ organizationId }) => organizationId)]);
  const id = [...ids].flatMap(each => each ?? []);
  return {
    myOrganizationId,
    organizations: organizations(c)
      .all({ id })
      .map(organization => organizationFor(organization, reached)),
  };
}

/** Any of them opens the organization's settings. */
const administration: PermissionName[] = [
  'getOrganizationUsers',
  'getOrganizationGroups',
  'getOrganizationDetails',
  'getOrganizationActivities',
  'updateOrganization',
];

/** The caller's own organization for its settings. How it is connected to a provider is for those who may change it. */
export function organizationDetails(c: UserChange): Organization {
  const member = members(c).get(c.user.id);
  const { organizationId } = member;
  const role = accessTo(c, c.user.id, { organizationId })?.roleId;
  if (!administration.some(permission => roleGrants(role, permission))) throw new Refusal('MISSING_PERMISSIONS');
  const organization = organizations(c).get(organizationId);
  const shown = organizationFor(organization, reachOf(c, c.user.id).workspaces);
  if (!roleGrants(role, 'updateOrganization')) return shown;
  const { samlLoginUrl, samlEntityId, samlCertificate } = organization;
  return { ...shown, samlLoginUrl, samlEntityId, samlCertificate };
}

/**
 * Read together: an organization may have thousands, and its administrators' windows read them again with each change.
 */
export function memberRecords(c: Context, found: readonly MemberRow[]): OrganizationUser[] {
  const userId = found.map(({ id }) => id);
  const userOf = keyBy(publicUsers(c, userId), user => user.id);
  const emailsOf = groupBy(emails(c).all({ userId }), email => email.userId);
  const roleOf = keyBy(accesses(c).all({ userId, listId: null, workspaceId: null }), access => access.userId!);
  return found.map(({ id, isActive, provisioned_by }) => ({
    ...userOf[id]!,
    emails: (emailsOf[id] ?? []).map(({ id: emailId, email, isPrimary }) => ({ id: emailId, email, isPrimary })),
    roleId: roleOf[id]?.roleId ?? null,
    activated: isActive && userOf[id]!.registered_at !== null,
    provisioned: provisioned_by !== null,
  }));
}

export const memberRecord = (c: Context, member: MemberRow): OrganizationUser => memberRecords(c, [member])[0]!;
