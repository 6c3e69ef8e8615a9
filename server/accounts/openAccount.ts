import type { Change } from '../core/change';
import { asLanguage, inLanguage } from '../core/speech';
import { leaveUnlessColleague } from '../organizations/membership';
import { announcePerson } from '../sharing/accessChanges';
import { accessesOf } from '../sharing/rights';
import { addressInUse, checkedAddress, heldAddress, invitedAddress, isBelieved } from './addresses';
import { completeAccount, createPerson } from './createAccount';
import { type EmailRow, type UserRow, users } from './users';

/** The person who registers: the invited one, if the address was invited and needs no confirmation. */
export function newcomer(c: Change, fullname: string, typedAddress: string): UserRow {
  const address = checkedAddress(typedAddress);
  if (heldAddress(c, address)) throw addressInUse();
  const invited = invitedAddress(c, address);
  return invited && isBelieved(c, invited) ? invitedPerson(c, invited) : createPerson(c, fullname, address);
}

/**
 * The invited person keeps their id, and with it their roles and tasks. Nobody joins an organization by somebody else's
 * invitation.
 */
export function invitedPerson(c: Change, { userId, email }: EmailRow): UserRow {
  const person = users(c).get(userId);
  leaveUnlessColleague(c, person, email);
  return person;
}

interface Details {
  fullname: string;
  /** Null for somebody who signs in through an outside provider. */
  passwordHash: string | null;
  language?: string | null;
  timezone?: string;
}

/** Those who had invited the person learn that they have joined. */
export function openAccount(c: Change, person: UserRow, { language, ...details }: Details): UserRow {
  const locale = asLanguage(language);
  const wasInvited = accessesOf(c, person.id).length > 0;
  const user = inLanguage(locale ?? person.locale, () => completeAccount(c, person, { ...details, locale }));
  if (wasInvited) announcePerson(c, user);
  return user;
}
