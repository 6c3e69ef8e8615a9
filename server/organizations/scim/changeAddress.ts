import { addressInUse, checkedAddress, heldAddress, invitedAddress } from '../../accounts/addresses';
import { confirmAddress } from '../../accounts/emailRoutes';
import { emails, primaryEmailOf, type UserRow } from '../../accounts/users';
import type { Change } from '../../core/change';
import { inviteMember } from '../inviteMember';
import { isInDomains, requireInDomains } from '../membership';
import { members, type OrganizationRow } from '../tables';

/**
 * The organization speaks for the addresses of its domains alone: a member gets such a one, and loses the former. An
 * address of another domain is the person's own, and stays.
 */
export function changeAddress(c: Change, organization: OrganizationRow, user: UserRow, given: string): void {
  const address = checkedAddress(given);
  const former = primaryEmailOf(c, user.id)!;
  if (address.toLowerCase() === former.email.toLowerCase()) return;
  requireInDomains(organization, address);
  const isJoined = user.registered_at !== null;
  const [held, invited] = [heldAddress(c, address), invitedAddress(c, address)];
  const isTaken = (held && held.userId !== user.id) || (invited && (!isJoined || members(c).find(invited.userId)));
  if (isTaken) throw addressInUse();

  const email =
    emails(c).first({ userId: user.id, email: address }) ?? emails(c).insert({ userId: user.id, email: address });
  emails(c).update(former.id, { isPrimary: false });
  emails(c).update(email.id, { isPrimary: true });
  if (isInDomains(organization, former.email)) emails(c).delete({ id: former.id });
  if (isJoined) confirmAddress(c, email);
  else inviteMember(c, organization.id, user.id);
}
