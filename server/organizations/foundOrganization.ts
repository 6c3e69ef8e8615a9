import { heldAddress, isBelieved } from '../accounts/addresses';
import type { AdminCommand } from '../admin/adminCommands';
import { users } from '../accounts/users';
import { type Change, change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { setRole, setRoleOf } from '../sharing/accessChanges';
import { addMember } from './membership';
import { groups, members, type OrganizationRow, organizations } from './tables';

const mailDomain = /^(?=.{4,253}$)([a-z\d]([a-z\d-]{0,61}[a-z\d])?\.)+[a-z\d-]{2,63}$/;

/** Its owner's folders belong to it from now on. */
export function foundOrganization(outer: Change, ownerId: number, name: string, domains: string[]): OrganizationRow {
  const owner = { user: users(outer).get(ownerId), appType: outer.appType };
  return change(outer, owner, c => {
    if (members(c).find(ownerId)) throw new Refusal('RESOURCE_ALREADY_EXISTS', 'REFUSALS.BELONGS_TO_ORGANIZATION');
    for (const domain of domains) {
      if (!mailDomain.test(domain)) throw new Refusal('BAD_REQUEST', `"${domain}" is no mail domain.`);
      const holder = organizations(c)
        .all()
        .find(other => other.domains.includes(domain));
      if (holder) throw new Refusal('RESOURCE_ALREADY_EXISTS', `${domain} belongs to ${holder.name}.`);
    }
    const organization = organizations(c).insert({ name, domains });
    const organizationId = organization.id;
    const everybody = groups(c).insert({ organizationId, name: 'All Users', isAllUsers: true });
    setRole(c, { organizationId }, ownerId, 'organizationOwner');
    setRoleOf(c, { organizationId }, { groupId: everybody.id }, 'organizationUser');
    addMember(c, organizationId, ownerId);
    return organization;
  });
}

export const organizationCommand: AdminCommand = {
  usage: "<owner's email address> <name> <mail domain> …",
  run(c, [address, name, ...words]) {
    const domains = words.flatMap(word => word.toLowerCase().split(',')).filter(Boolean);
    if (!address || !name?.trim() || !domains.length) return null;
    const email = heldAddress(c, address);
    if (!email) throw new Refusal('NOT_FOUND', `There is no account with the address ${address}.`);
    if (!isBelieved(c, email)) throw new Refusal('NOT_ELIGIBLE', `Nobody has confirmed the address ${address} yet.`);
    foundOrganization(c, email.userId, name.trim(), domains);
    return `${address} owns ${name.trim()} now, and finds it in the profile.`;
  },
};
