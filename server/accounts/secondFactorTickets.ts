import { MINUTE } from '@/shared/dates/zonedTime';
import { type Context, perServer } from '../core/Context';
import { hashOf, newSecret } from '../core/secrets';

const lifetime = 10 * MINUTE;

interface Ticket {
  userId: number;
  expires: number;
}

/**
 * Sign-ins at outside providers that still lack the second factor, by the hashes of their tickets. A restart ends them.
 */
const tickets = perServer(() => new Map<string, Ticket>());

export function newSecondFactorTicket(c: Context, userId: number): string {
  const now = c.clock.now();
  for (const [key, { expires }] of tickets(c)) if (expires <= now) tickets(c).delete(key);
  const ticket = newSecret();
  tickets(c).set(hashOf(ticket), { userId, expires: now + lifetime });
  return ticket;
}

export function holderOfTicket(c: Context, ticket: string): number | undefined {
  const held = tickets(c).get(hashOf(ticket));
  return held && held.expires > c.clock.now() ? held.userId : undefined;
}

export const endTicket = (c: Context, ticket: string) => void tickets(c).delete(hashOf(ticket));
