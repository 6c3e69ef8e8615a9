import { mailInvitation } from '../accounts/accountMails';
import { checkedAddress, heldAddress, invitedAddress, isBelieved } from '../accounts/addresses';
import { createPerson } from '../accounts/createAccount';
import { primaryEmailOf, type UserRow, users } from '../accounts/users';
import type { UserChange } from '../core/change';
import type { Context } from '../core/Context';
import type { Scope } from './accessChanges';

/** The account that an address is known to belong to, else whoever was invited with it. */
export function personBehind(c: Context, address: string): UserRow | undefined {
  const held = heldAddress(c, address);
  const email = held && isBelieved(c, held) ? held : invitedAddress(c, address);
  return email && users(c).get(email.userId);
}

/** Somebody without an account is mailed a link to join. */
export function invitePerson(
  c: UserChange,
  scope: Scope,
  name: string | null | undefined,
  typedAddress: string,
): UserRow {
  const address = checkedAddress(typedAddress);
  const person = personBehind(c, address) ?? createPerson(c, name?.trim() || address.split('@')[0]!, address);
  if (!person.registered_at) mailInvitation(c, primaryEmailOf(c, person.id)!, [scope]);
  return person;
}
