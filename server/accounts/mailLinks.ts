import { DAY, HOUR } from '@/shared/dates/zonedTime';
import type { Change } from '../core/change';
import { Refusal } from '../core/Refusal';
import { hashOf, newSecret } from '../core/secrets';
import { table } from '../core/table';
import { type EmailRow, emails } from './users';

const lifetimes = {
  verification: 7 * DAY,
  invitation: 30 * DAY,
  organizationInvitation: 30 * DAY,
  acquisition: 7 * DAY,
  reset: 2 * HOUR,
};

type Purpose = keyof typeof lifetimes;

interface MailLink {
  id: number;
  purpose: Purpose;
  emailId: number;
  secretHash: string;
  expires: number;
  /** Who invites the person, or would like to take the account over. */
  organizationId: number | null;
}

export const mailLinks = table<MailLink>('mailLinks');

/** Returns the link's secret; only its hash is stored. */
export function newLinkSecret(c: Change, purpose: Purpose, email: EmailRow, organizationId?: number): string {
  const secret = newSecret();
  const expires = c.clock.now() + lifetimes[purpose];
  // Kept for a while after their end, so that a late click is told why it fails.
  c.db.run('DELETE FROM mailLinks WHERE expires < ?', [c.clock.now() - lifetimes.invitation]);
  mailLinks(c).insert({ purpose, emailId: email.id, secretHash: hashOf(secret), expires, organizationId });
  return secret;
}

/** How many unused links of this kind the address was sent within the last 24 hours. */
export const linksOfLastDay = (c: Change, purpose: Purpose, email: EmailRow): number =>
  mailLinks(c)
    .all({ purpose, emailId: email.id })
    .filter(link => link.expires - lifetimes[purpose] > c.clock.now() - DAY).length;

/** The link, if it still holds; otherwise the request is refused. */
export function requireLink(c: Change, purpose: Purpose, secret: string): MailLink {
  const link = mailLinks(c).first({ purpose, secretHash: hashOf(secret) });
  if (!link) throw new Refusal('HASH_INVALID');
  if (link.expires <= c.clock.now()) throw new Refusal('TIMESTAMP_INVALID');
  return link;
}

/** Uses up the link and its like, and returns the address to which it was sent. */
export function redeemLink(c: Change, purpose: Purpose, secret: string): EmailRow {
  const link = requireLink(c, purpose, secret);
  mailLinks(c).delete({ purpose, emailId: link.emailId });
  return emails(c).get(link.emailId);
}
