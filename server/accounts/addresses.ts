import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { type EmailRow, emails, users } from './users';

const wholeAddress = /^[\w!#$%&'*+/=?^`{|}~.-]{1,64}@(?:[a-z\d](?:[a-z\d-]{0,61}[a-z\d])?\.)+[a-z\d-]{2,63}$/i;

export function checkedAddress(text: string): string {
  const address = text.trim();
  if (address.length > 254 || !wholeAddress.test(address))
    throw new Refusal('BAD_REQUEST', 'REFUSALS.INVALID_EMAIL_ADDRESS');
  return address;
}

const isOfAccount = (c: Context, email: EmailRow) => users(c).get(email.userId).registered_at !== null;

/** The address as an account holds it. One that somebody merely added, unconfirmed, blocks nobody. */
export const heldAddress = (c: Context, address: string): EmailRow | undefined =>
  emails(c)
    .all({ email: address })
    .find(email => (email.isVerified || email.isPrimary) && isOfAccount(c, email));

/** The address of somebody who was invited and has not joined yet. */
export const invitedAddress = (c: Context, address: string): EmailRow | undefined =>
  emails(c)
    .all({ email: address })
    .find(email => !isOfAccount(c, email));

/** Without a mail host nobody could confirm an address, so an account is taken at its word. */
export const isBelieved = (c: Context, email: EmailRow): boolean => email.isVerified || !c.settings.smtpUrl;

export const addressInUse = () => new Refusal('RESOURCE_ALREADY_EXISTS', 'REFUSALS.EMAIL_ADDRESS_IN_USE');
