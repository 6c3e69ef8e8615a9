import type { Change } from '../core/change';
import { type Context, perServer } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { hashOf, newSecret } from '../core/secrets';
import { optional, text } from '../core/shapes';
import { bearerToken } from '../http/identifyCaller';
import { openRoute, route } from '../http/route';
import { siteOf } from '../http/sites';
import { isSessionAlive, startSession } from './sessions';

const ticketLifetime = 60_000;

interface Ticket {
  userId: number;
  /** Of the session that asked for it, with which it ends. */
  tokenHash?: string;
  /** The hash of a secret that must come with it. */
  challenge?: string;
  expires: number;
}

/** By their hashes. A session has one at most, and a restart ends them all. */
const tickets = perServer(() => new Map<string, Ticket>());

/** Worth one new session within a minute. */
export function newTicket(c: Context, holder: Omit<Ticket, 'expires'>): string {
  const now = c.clock.now();
  for (const [key, held] of tickets(c))
    if (held.expires <= now || (holder.tokenHash && held.tokenHash === holder.tokenHash)) tickets(c).delete(key);
  const ticket = newSecret();
  tickets(c).set(hashOf(ticket), { ...holder, expires: now + ticketLifetime });
  return ticket;
}

const isHolderRight = (c: Change, { tokenHash, challenge }: Ticket, verifier = '') =>
  challenge === undefined ? isSessionAlive(c, tokenHash!) : challenge === hashOf(verifier);

/** One app's session begins another in the other app, which never sees the first one's token. */
export const handOverRoutes = [
  route('POST auth/hand-over', c => ({
    ticket: newTicket(c, { userId: c.user.id, tokenHash: hashOf(bearerToken(c.http.request)!) }),
  })),

  openRoute(
    'POST auth/take-over',
    c => {
      const { ticket, verifier } = c.body({ ticket: text(100), verifier: optional(text(100)) });
      const key = hashOf(ticket);
      const held = tickets(c).get(key);
      tickets(c).delete(key);
      const isGood = held && held.expires > c.clock.now() && isHolderRight(c, held, verifier);
      if (!isGood || siteOf(c.settings, c.http.request) === 'public') throw new Refusal('SESSION_INVALID');
      return { token: startSession(c, held.userId) };
    },
    { isRateLimited: true },
  ),
];
