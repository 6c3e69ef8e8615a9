/*
 * Turns an identity asserted by the provider into a user id, or refuses it. The address is matched
 * to an account first and to an invitation second, and the member found must belong to this
 * organization, be active and not be protected. Whoever passes ends up with an opened account and
 * a confirmed address.
 */
import { checkedAddress, heldAddress, invitedAddress } from '../../accounts/addresses';
import { confirmAddress } from '../../accounts/emailRoutes';
import { openAccount } from '../../accounts/openAccount';
import { emails, primaryEmailOf, users } from '../../accounts/users';
import type { Change } from '../../core/change';
import { Refusal } from '../../core/Refusal';
import type { Identity } from '../../outsideSignIn/Provider';
import { createMember, isInDomains, isProtected } from '../membership';
import { members, type OrganizationRow } from '../tables';

/**
 * Whom the organization's identity provider signs in. Its admins can make it assert any address: so it opens accounts
 * of the organization's own members alone, and makes new ones only for the organization's domains.
 */
export function admitMember(
  c: Change,
  organization: OrganizationRow,
  { name, address: given }: Identity,
  language: string | undefined,
) {
  if (!given) throw new Refusal('PROVIDER_GAVE_NO_ADDRESS');
  const address = checkedAddress(given);
  const isOwnAddress = isInDomains(organization, address);
  const account = heldAddress(c, address);
  const held = account ?? invitedAddress(c, address);
  const member = held && members(c).find(held.userId);

  if (member) {
    if (member.organizationId !== organization.id || !member.isActive || isProtected(c, member))
      throw new Refusal('SINGLE_SIGN_ON_REFUSED');
    // For an address outside the organization's domains the provider's word is not enough, so it
    // must have been confirmed before.
    if (!isOwnAddress && !held.isVerified) throw new Refusal('PROVIDER_ADDRESS_UNCONFIRMED');
  } else if (account) throw new Refusal('PROVIDER_ADDRESS_IN_USE');
  else if (!isOwnAddress || !organization.samlProvisionUsers) throw new Refusal('SINGLE_SIGN_ON_REFUSED');

  const newcomer = { name: (name ?? '').slice(0, 100), email: address, by: 'saml' } as const;
  const { id } = member ?? createMember(c, organization.id, newcomer);
  const user = users(c).get(id);
  // Somebody invited by hand has a user row already, but registered_at stays null until the
  // account is opened.
  const isNewAccount = user.registered_at === null;
  // A newcomer has no held address, so the one createMember has just stored is read back.
  const email = member ? held! : primaryEmailOf(c, id)!;
  if (isNewAccount) {
    emails(c).update(email.id, { isVerified: true });
    openAccount(c, user, { fullname: user.fullname, passwordHash: null, language });
  } else if (!email.isVerified) confirmAddress(c, email);
  return { userId: id, isNewAccount };
}
