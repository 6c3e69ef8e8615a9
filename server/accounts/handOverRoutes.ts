import { type Context, perServer } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { hashOf, newSecret } from '../core/secrets';
import { optional, text } from '../core/shapes';
import { bearerToken } from '../http/identifyCaller';
import { openRoute, route } from '../http/route';
import { siteOf } from '../http/sites';
import { liveSession, startSession } from './sessions';

const ticketLifetime = 60_000;

interface Ticket {
  userId: number;
  /** The hash of the session that asked for the ticket. The ticket ends with that session. */
  tokenHash?: string;
  /** The hash of a secret that must be sent with the ticket. */
  challenge?: string;
  expires: number;
}

/** By the tickets' hashes. A session has at most one ticket, and a restart of the server ends them all. */
const tickets = perServer(() => new Map<string, Ticket>());

/** Returns a ticket that can be exchanged for one new session within a minute. */
export function newTicket(c: Context, holder: Omit<Ticket, 'expires'>): string {
  const now = c.clock.now();
  for (const [key, held] of tickets(c))
    if (held.expires <= now || (holder.tokenHash && held.tokenHash === holder.tokenHash)) tickets(c).delete(key);
  const ticket = newSecret();
  tickets(c).set(hashOf(ticket), { ...holder, expires: now + ticketLifetime });
  return ticket;
}

/**
 * One app's session begins another in the other app, which never sees the first one's token. Whoever logs out of the
 * first is then logged out of both.
 */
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
      const origin = held?.tokenHash ? liveSession(c, held.tokenHash) : undefined;
      const isHolderRight = held?.challenge === undefined ? origin : held.challenge === hashOf(verifier ?? '');
      if (!held || held.expires <= c.clock.now() || !isHolderRight || siteOf(c.settings, c.http.request) === 'public')
        throw new Refusal('SESSION_INVALID');
      return { token: startSession(c, held.userId, origin) };
    },
    { isRateLimited: true },
  ),
];
