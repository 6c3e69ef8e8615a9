import { mailInvitation } from '../accounts/accountMails';
import { checkedAddress, heldAddress, invitedAddress, isBelieved } from '../accounts/addresses';
import { createPerson } from '../accounts/createAccount';
import { primaryEmailOf, type UserRow, users } from '../accounts/users';
import type { UserChange } from '../core/change';
import { Refusal } from '../core/Refusal';

/** The account behind an address, else the invited person, who is mailed a link to join; without one, a placeholder. */
export function invitePerson(c: UserChange, typedName?: string | null, typedAddress?: string | null): UserRow {
  const name = typedName?.trim();
  if (!typedAddress) {
    if (!name) throw new Refusal('MISSING_PARAMETERS');
    return createPerson(c, name);
  }
  const address = checkedAddress(typedAddress);
  const held = heldAddress(c, address);
  if (held && isBelieved(c, held)) return users(c).get(held.userId);
  const invited = invitedAddress(c, address);
  const person = invited ? users(c).get(invited.userId) : createPerson(c, name || address.split('@')[0]!, address);
  mailInvitation(c, primaryEmailOf(c, person.id)!);
  return person;
}
