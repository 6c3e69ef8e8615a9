import type { OrganizationFlags } from '@/shared/records/access';
import { users } from '../accounts/users';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { ownerOf } from './ownerOf';
import { members, type OrganizationRow, organizations } from './tables';

type LoginFlag = Extract<keyof OrganizationFlags, `canUsersLoginWith${string}`>;

const flagOf: Record<string, LoginFlag> = {
  password: 'canUsersLoginWithPassword',
  google: 'canUsersLoginWithGoogle',
  facebook: 'canUsersLoginWithFacebook',
  microsoft: 'canUsersLoginWithMicrosoft',
  trello: 'canUsersLoginWithTrello',
};

/** A provider without a switch of its own is open as long as any other way but single sign-on is. */
const isOpen = (organization: OrganizationRow, way: string): boolean =>
  way in flagOf ? organization[flagOf[way]!] : Object.values(flagOf).some(flag => organization[flag]);

/** Whether the person may sign in by "password", or through the provider of that name. */
export function mayUse(c: Context, userId: number, way: string): boolean {
  const member = members(c).find(userId);
  if (!member) return true;
  // Whoever sets up single sign-on, or helps when it fails, must not be locked out by it.
  const keepsPassword = ownerOf(c, member.organizationId) === userId || users(c).get(userId).isSuperAdmin;
  return (way === 'password' && keepsPassword) || isOpen(organizations(c).get(member.organizationId), way);
}

export function requireWayIn(c: Context, userId: number, way: string): void {
  if (mayUse(c, userId, way)) return;
  if (organizations(c).get(members(c).get(userId).organizationId).samlIsEnabled)
    throw new Refusal('SAML_LOGIN_REQUIRED');
  throw new Refusal('FORBIDDEN', 'REFUSALS.ORGANIZATION_FORBIDS_SIGN_IN');
}

/** Refuses rules with which no member could sign in any more. */
export function requireSomeWayIn(c: Context, organization: OrganizationRow): void {
  const providers = Object.keys(c.settings.signInProviders).map(name => name.toLowerCase());
  if (organization.samlIsEnabled || ['password', ...providers].some(way => isOpen(organization, way))) return;
  throw new Refusal('BAD_REQUEST', 'REFUSALS.MEMBERS_NEED_SIGN_IN');
}
