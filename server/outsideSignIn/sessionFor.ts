import { newTicket } from '../accounts/handOverRoutes';
import { startSession } from '../accounts/sessions';
import type { Change } from '../core/change';

/**
 * What the return address of a sign-in carries. Another program on the phone may read a link of our app's scheme, so
 * that holds no token: only the app knows the secret behind the nonce that it began with (RFC 8252, section 8.1).
 */
export function sessionFor(c: Change, userId: number, returnTo: string): { token: string } | { ticket: string } {
  const { protocol, searchParams } = new URL(returnTo);
  if (protocol.startsWith('http')) return { token: startSession(c, userId) };
  return { ticket: newTicket(c, { userId, challenge: searchParams.get('nonce') ?? '' }) };
}
