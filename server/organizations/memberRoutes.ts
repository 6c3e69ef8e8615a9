/*
 * Declares the endpoints for an organization's members: listing, inviting and deleting them,
 * joining by an invitation link, and handing out roles in the organization itself. Inviting and
 * deleting depend on manual provisioning being allowed. The routes for roles share two guards:
 * `assignableRole` checks the role being given and `requireNotOwners` the one already held, so
 * ownership is neither given nor taken away here.
 */
import { rolesOfScope } from '@/shared/constants/roles';
import type { RoleId } from '@/shared/constants/roles';
import type { Access } from '@/shared/records/access';
import { addressInUse, heldAddress } from '../accounts/addresses';
import { redeemLink } from '../accounts/mailLinks';
import { openAccount } from '../accounts/openAccount';
import { hashNewPassword, passwordShape } from '../accounts/passwords';
import { emails, users } from '../accounts/users';
import { Refusal } from '../core/Refusal';
import { filledText, integer, optional, text, uuid } from '../core/shapes';
import { route, slowOpenRoute } from '../http/route';
import { holderOf, holdersAmong, removeAccess, setRole, setRoleOf, withHolders } from '../sharing/accessChanges';
import { accesses } from '../sharing/rights';
import { inviteMember } from './inviteMember';
import { createMember, deleteMember } from './membership';
import { memberRecord, memberRecords } from './organizationRecords';
import { requireManualProvisioning } from './requireManualProvisioning';
import { members } from './tables';

/**
 * Turns text from the request into a role of organization scope. Thus 'organizationAdmin' comes
 * back as it is, while 'organizationOwner' and unknown ids are refused alike.
 */
function assignableRole(roleId: string): RoleId {
  const role = rolesOfScope('organization').find(({ id }) => id === roleId);
  if (!role || role.id === 'organizationOwner') throw new Refusal('BAD_REQUEST', 'REFUSALS.ROLE_NOT_GIVEN_HERE');
  return role.id;
}

/**
 * Hands the access back so that a lookup can be wrapped in the check.
 */
function requireNotOwners(access: Access): Access {
  if (access.roleId === 'organizationOwner') throw new Refusal('BAD_REQUEST', 'REFUSALS.OWNER_KEEPS_ROLE');
  return access;
}

export const memberRoutes = [
  route('GET organizations/:organizationId/users', c => ({
    users: memberRecords(c, members(c).all({ organizationId: c.organizationId })),
  })),
  route(
    'POST organizations/:organizationId/users',
    c => {
      requireManualProvisioning(c, c.organizationId);
      const { id } = createMember(c, c.organizationId, c.body({ name: text(100), email: text() }));
      // Needs the person created above, whose primary address it mails.
      inviteMember(c, c.organizationId, id);
      return memberRecord(c, members(c).get(id));
    },
    { isRateLimited: true },
  ),
  route('DELETE organizations/:organizationId/users/:userId', c => {
    requireManualProvisioning(c, c.organizationId);
    deleteMember(c, c.organizationId, users(c).get(c.params.userId).id);
  }),

  slowOpenRoute(
    'POST organization-invites/confirm',
    async call => {
      const body = call.body({ hash: text(), password: passwordShape, userShortId: text() });
      // Hashing is awaited before the change begins, because the function given to `call.change`
      // runs without waiting.
      const passwordHash = await hashNewPassword(call, body.password);
      return call.change(c => {
        const email = redeemLink(c, 'organizationInvitation', body.hash);
        const person = users(c).get(email.userId);
        // The link must belong to the person named in the request, and somebody who has registered
        // cannot use it to set another password.
        if (person.shortId !== body.userShortId || person.registered_at) throw new Refusal('HASH_INVALID');
        // The invited address was unconfirmed until now, so another account may have come to hold
        // it meanwhile.
        if (heldAddress(c, email.email)) throw addressInUse();
        emails(c).update(email.id, { isVerified: true });
        openAccount(c, person, { fullname: person.fullname, passwordHash });
        return { email: email.email };
      });
    },
    { isRateLimited: true },
  ),

  route('GET organizations/:organizationId/accesses', c => {
    const all = accesses(c).all({ organizationId: c.organizationId });
    return { accesses: all, ...holdersAmong(c, all) };
  }),
  route('POST organizations/:organizationId/accesses', c => {
    const body = c.body({ uuid: optional(uuid), userId: integer, roleId: filledText() });
    const place = { organizationId: c.organizationId };
    // Looking the person up within `place` keeps roles of this organization to its own members.
    const { id } = members(c).get(body.userId, place);
    if (body.uuid && accesses(c).find(body.uuid)) throw new Refusal('RESOURCE_ALREADY_EXISTS');
    // Somebody may hold a role here already, and an owner's must not be overwritten by giving a
    // new one.
    const held = accesses(c).first({ ...place, userId: id });
    if (held) requireNotOwners(held);
    return withHolders(c, setRole(c, place, id, assignableRole(body.roleId), body.uuid));
  }),
  route('PUT organizations/:organizationId/accesses/:accessAllId', c => {
    const place = { organizationId: c.organizationId };
    const access = requireNotOwners(accesses(c).get(c.params.accessAllId, place));
    return { access: setRoleOf(c, place, holderOf(access), assignableRole(c.body({ roleId: text() }).roleId)) };
  }),
  // A group is found only through its access, which therefore lasts as long as the group.
  route('DELETE organizations/:organizationId/accesses/:accessAllId', c => {
    const access = requireNotOwners(accesses(c).get(c.params.accessAllId, { organizationId: c.organizationId }));
    if (access.groupId !== null) throw new Refusal('BAD_REQUEST', 'REFUSALS.GROUP_NEEDS_ROLE');
    return { access: removeAccess(c, access) };
  }),
];
