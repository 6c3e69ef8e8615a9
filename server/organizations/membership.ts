import { mailRemovalFrom } from '../accounts/accountMails';
import { addressInUse, checkedAddress, heldAddress, invitedAddress } from '../accounts/addresses';
import { createPerson } from '../accounts/createAccount';
import { credentials } from '../accounts/credentials';
import { eraseAccount } from '../accounts/installationRoutes';
import { endSessions } from '../accounts/sessions';
import { apiKeyReplaced, passwordReplaced, userDeleting, type UserRow, users } from '../accounts/users';
import { type Change, change } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { lists, workspaces } from '../lists/tables';
import { announceGroups, removeAccess } from '../sharing/accessChanges';
import { changingReach } from '../sharing/reach';
import { accesses } from '../sharing/rights';
import { record, type Source } from './auditLog';
import { handBelongings, takeWorkspaces } from './belongings';
import { groupsOf } from './groupReach';
import { ownerOf } from './ownerOf';
import { tellOfOrganization } from './tellMembers';
import { groupMembers, groups, type MemberRow, members, type OrganizationRow, organizations } from './tables';

function organizationOf(c: Context, userId: number): OrganizationRow | undefined {
  const member = members(c).find(userId);
  return member && organizations(c).get(member.organizationId);
}

export const isInDomains = ({ domains }: Pick<OrganizationRow, 'domains'>, address: string): boolean =>
  domains.includes(address.split('@').at(-1)!.toLowerCase());

/** For what an identity provider says about addresses. */
export function requireInDomains(organization: OrganizationRow, address: string): void {
  if (!isInDomains(organization, address))
    throw new Refusal('FORBIDDEN', 'REFUSALS.ADDRESS_OUTSIDE_ORGANIZATION', {
      organization: organization.name,
      address,
    });
}

/** Nobody locks out the owner or the people who run the server, whatever an identity provider says. */
export const isProtected = (c: Context, { id, organizationId }: MemberRow): boolean =>
  ownerOf(c, organizationId) === id || users(c).get(id).isSuperAdmin;

/** The member, if the organization may change or remove them; otherwise the request is refused. */
export function requireManageable(c: Context, organizationId: number, userId: number): MemberRow {
  const member = members(c).get(userId, { organizationId });
  if (isProtected(c, member)) throw new Refusal('FORBIDDEN', 'REFUSALS.OWNER_AND_STAFF_STAY');
  return member;
}

interface Origin {
  /** The source that brings the person, where there is no user. */
  by?: Source;
  externalId?: string | null;
}

/** The person's folders come along. */
export function addMember(
  c: Change,
  organizationId: number,
  userId: number,
  { by, externalId }: Origin = {},
): MemberRow {
  if (members(c).find(userId)) throw new Refusal('RESOURCE_ALREADY_EXISTS', 'REFUSALS.BELONGS_TO_ORGANIZATION');
  const everybody = groups(c).first({ organizationId, isAllUsers: true })!;
  const member = changingReach(c, [userId], () => {
    groupMembers(c).insert({ groupId: everybody.id, userId });
    return members(c).insert({ id: userId, organizationId, provisioned_by: by ?? null, externalId });
  });
  takeWorkspaces(c, organizationId, userId);
  announceGroups(c, [everybody.id], [userId]);
  record(c, organizationId, 'ADDED_USER_TO_ORGANIZATION', { user: users(c).get(userId) }, by);
  tellOfOrganization(c, organizationId, [userId]);
  return member;
}

interface NewMember extends Origin {
  name: string;
  email: string;
}

/**
 * Somebody who gets an account through the organization. The address counts as unconfirmed until the person has joined:
 * otherwise whoever registers with it would be taken for them.
 */
export function createMember(c: Change, organizationId: number, { name, email, ...origin }: NewMember): UserRow {
  const address = checkedAddress(email);
  if (origin.by) requireInDomains(organizations(c).get(organizationId), address);
  const invited = invitedAddress(c, address);
  if (heldAddress(c, address) || (invited && members(c).find(invited.userId))) throw addressInUse();
  const person = invited
    ? users(c).get(invited.userId)
    : createPerson(c, name.trim() || address.split('@')[0]!, address);
  addMember(c, organizationId, person.id, origin);
  return person;
}

/** Somebody who is not active keeps roles and tasks, but is out at once, and so are their programs. */
export function setActive(c: Change, userId: number, isActive: boolean, by?: Source): void {
  const member = requireManageable(c, members(c).get(userId).organizationId, userId);
  if (member.isActive === isActive) return;
  members(c).update(userId, { isActive });
  const event = isActive ? 'ADDED_USER_TO_ORGANIZATION' : 'REMOVED_USER_FROM_ORGANIZATION';
  record(c, member.organizationId, event, { user: users(c).get(userId) }, by);
  if (isActive) return;
  credentials(c).update(userId, { apiKeyHash: null, sealedApiKey: null });
  endSessions(c, { userId });
  apiKeyReplaced.emit(c, { userId });
  passwordReplaced.emit(c, { userId });
}

function leaveOrganization(c: Change, user: UserRow, by?: Source): void {
  const member = members(c).find(user.id);
  if (!member) return;
  const { organizationId } = member;
  const former = groupsOf(c, user.id);
  for (const access of accesses(c).all({ organizationId, userId: user.id })) removeAccess(c, access);
  changingReach(c, [user.id], () => {
    groupMembers(c).delete({ userId: user.id });
    members(c).delete({ id: user.id });
  });
  announceGroups(c, former, []);
  record(c, organizationId, 'REMOVED_USER_FROM_ORGANIZATION', { user }, by);
}

/**
 * Somebody invited by the organization may join through another person's invitation. Then they only stay a member with
 * an address of the organization's own domains.
 */
export function leaveUnlessColleague(c: Change, person: UserRow, address: string): void {
  const organization = organizationOf(c, person.id);
  if (organization && !isInDomains(organization, address)) leaveOrganization(c, person);
}

function removeRolesIn(c: Change, organizationId: number, userId: number) {
  for (const access of accesses(c).all({ userId, organizationId: null })) {
    const workspaceId = access.workspaceId ?? lists(c).get(access.listId!).workspaceId;
    if (workspaces(c).get(workspaceId).organizationId === organizationId) removeAccess(c, access);
  }
}

/**
 * For good, with the account. What the person owned goes to the organization's owner. Somebody who has not joined yet,
 * and was also invited by others, stays in their lists.
 */
export function deleteMember(c: Change, organizationId: number, userId: number, by?: Source): void {
  requireManageable(c, organizationId, userId);
  const user = users(c).get(userId);
  mailRemovalFrom(c, organizations(c).get(organizationId), userId);
  handBelongings(c, user, ownerOf(c, organizationId));
  leaveOrganization(c, user, by);
  removeRolesIn(c, organizationId, userId);
  if (user.registered_at || !accesses(c).count({ userId })) change(c, { user, appType: c.appType }, eraseAccount);
}

/** Also for an invited person who turns out to have an account: those join by acquisition alone. */
export const endMembership = userDeleting.on((c, user) => leaveOrganization(c, user));
