import { DAY, HOUR } from '@/shared/dates/zonedTime';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { hashOf, newSecret } from '../core/secrets';
import { table } from '../core/table';
import { type EmailRow, emails } from './users';

const lifetimes = { verification: 7 * DAY, invitation: 30 * DAY, reset: 2 * HOUR };

type Purpose = keyof typeof lifetimes;

export const mailLinks = table<{ id: number; purpose: Purpose; emailId: number; secretHash: string; expires: number }>(
  'mailLinks',
);

/** Returns the link's secret; only its hash is stored. */
export function newLinkSecret(c: Change, purpose: Purpose, email: EmailRow): string {
  const secret = newSecret();
  const expires = c.clock.now() + lifetimes[purpose];
  // Kept for a while after their end, so that a late click is told why it fails.
  c.db.run('DELETE FROM mailLinks WHERE expires < ?', [c.clock.now() - lifetimes.invitation]);
  mailLinks(c).insert({ purpose, emailId: email.id, secretHash: hashOf(secret), expires });
  return secret;
}

/** How many unused links of this kind the address was sent within the last 24 hours. */
export const linksOfLastDay = (c: Change, purpose: Purpose, email: EmailRow): number =>
  mailLinks(c)
    .all({ purpose, emailId: email.id })
    .filter(link => link.expires - lifetimes[purpose] > c.clock.now() - DAY).length;

/** Uses up the link and its like, and returns the address to which it was sent. */
export function redeemLink(c: Change, purpose: Purpose, secret: string): EmailRow {
  const link = mailLinks(c).first({ purpose, secretHash: hashOf(secret) });
  if (!link) throw new Refusal('HASH_INVALID');
  if (link.expires <= c.clock.now()) throw new Refusal('TIMESTAMP_INVALID');
  mailLinks(c).delete({ purpose, emailId: link.emailId });
  return emails(c).get(link.emailId);
}
