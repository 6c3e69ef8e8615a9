import { perServer } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { hashOf, newSecret } from '../core/secrets';
import { text } from '../core/shapes';
import { bearerToken } from '../http/identifyCaller';
import { openRoute, route } from '../http/route';
import { siteOf } from '../http/sites';
import { isSessionAlive, startSession } from './sessions';

const ticketLifetime = 60_000;

interface Ticket {
  userId: number;
  /** Of the session that asked for it, with which it ends. */
  tokenHash: string;
  expires: number;
}

/** By their hashes. A session has one at most, and a restart ends them all. */
const tickets = perServer(() => new Map<string, Ticket>());

/** One app's session begins another in the other app, which never sees the first one's token. */
export const handOverRoutes = [
  route('POST auth/hand-over', c => {
    const tokenHash = hashOf(bearerToken(c.http.request)!);
    const now = c.clock.now();
    for (const [key, held] of tickets(c))
      if (held.expires <= now || held.tokenHash === tokenHash) tickets(c).delete(key);
    const ticket = newSecret();
    tickets(c).set(hashOf(ticket), { userId: c.user.id, tokenHash, expires: now + ticketLifetime });
    return { ticket };
  }),

  openRoute(
    'POST auth/take-over',
    c => {
      const key = hashOf(c.body({ ticket: text(100) }).ticket);
      const held = tickets(c).get(key);
      tickets(c).delete(key);
      const isGood = held && held.expires > c.clock.now() && isSessionAlive(c, held.tokenHash);
      if (!isGood || siteOf(c.settings, c.http.request) === 'public') throw new Refusal('SESSION_INVALID');
      return { token: startSession(c, held.userId) };
    },
    { isRateLimited: true },
  ),
];
