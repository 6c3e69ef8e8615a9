import { omit } from 'es-toolkit';
import { type PermissionName, roleGrants } from '@/shared/constants/roles';
import type { Organization, Organizations, OrganizationUser } from '@/shared/records/access';
import { emails, publicUser, users } from '../accounts/users';
import type { UserChange } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { unseal } from '../core/secrets';
import { reachOf } from '../sharing/reach';
import { accesses, accessTo } from '../sharing/rights';
import { type MemberRow, members, type OrganizationRow, organizations } from './tables';

type Reached = ReturnType<typeof reachOf>['workspaces'];

const stored = ['domains', 'scimSecretHash', 'sealedScimSecret', 'created_at', 'updated_at'] as const;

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
  const { samlLoginUrl, samlEntityId, samlCertificate, sealedScimSecret } = organization;
  const scimSecret = c.callerKind === 'session' ? unseal(c, sealedScimSecret) : null;
  return { ...shown, samlLoginUrl, samlEntityId, samlCertificate, scimSecret };
}

export function memberRecord(
  c: Context,
  { id, organizationId, isActive, provisioned_by }: MemberRow,
): OrganizationUser {
  const user = users(c).get(id);
  return {
    ...publicUser(c, user),
    emails: emails(c)
      .all({ userId: id })
      .map(({ id: emailId, email, isPrimary }) => ({ id: emailId, email, isPrimary })),
    roleId: accesses(c).first({ organizationId, userId: id })?.roleId ?? null,
    activated: isActive && user.registered_at !== null,
    provisioned: provisioned_by !== null,
  };
}
