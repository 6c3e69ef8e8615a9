import { checkedAddress, heldAddress } from '../accounts/addresses';
import { credentials } from '../accounts/credentials';
import { confirmAddress } from '../accounts/emailRoutes';
import { newcomer, openAccount } from '../accounts/openAccount';
import { type EmailRow, primaryEmailOf, users } from '../accounts/users';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import type { Identity } from './Provider';
import { providerLinks } from './providerLinks';

/**
 * Both sides must have proved the address. One that we merely believe may have been registered by a stranger who waits
 * for its owner to sign in. Nor does the address open an account with a second factor, or one that the provider has
 * linked to somebody else before.
 */
const mayJoin = (c: Change, { isVouched, issuer }: Identity, { userId, isVerified, email }: EmailRow) =>
  isVouched &&
  isVerified &&
  !credentials(c).get(userId).isTwoFactorEnabled &&
  !providerLinks(c).first({ userId, issuer, vouchedAddress: email });

function newAccount(c: Change, { name, isVouched }: Identity, address: string, language: string | undefined) {
  const fullname = (name ?? address.split('@')[0]!).slice(0, 100);
  const { id } = openAccount(c, newcomer(c, fullname, address), { fullname, passwordHash: null, language });
  if (isVouched) confirmAddress(c, primaryEmailOf(c, id)!);
  return id;
}

/**
 * The identity's link to its account. At the first sign-in it joins the account with its address, or gets a new one.
 */
export function linkFor(c: Change, provider: string, identity: Identity, language: string | undefined) {
  const { issuer, subject, isVouched } = identity;
  const known = providerLinks(c).first({ issuer, subject });
  if (known) return { link: known, isNewAccount: false };

  if (!identity.address) throw new Refusal('PROVIDER_GAVE_NO_ADDRESS');
  const address = checkedAddress(identity.address);
  const held = heldAddress(c, address);
  if (held && !mayJoin(c, identity, held)) throw new Refusal('PROVIDER_ADDRESS_IN_USE');
  // The update only gives the record a new time, by which the account's other devices notice the link.
  const userId = held ? users(c).update(held.userId).id : newAccount(c, identity, address, language);
  const vouchedAddress = isVouched ? address : null;
  return { link: providerLinks(c).insert({ userId, provider, issuer, subject, vouchedAddress }), isNewAccount: !held };
}
