import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { credentials } from '../accounts/credentials';
import { newTicket } from '../accounts/handOverRoutes';
import { newSecondFactorTicket } from '../accounts/secondFactorTickets';
import { startSession } from '../accounts/sessions';
import type { Change } from '../core/change';

/**
 * What the return address of a sign-in carries. The provider stands in for the password alone, so the second factor is
 * asked for as ever. Another program on the phone may read a link of our app's scheme, so that holds no token: only the
 * app knows the secret behind the nonce that it began with (RFC 8252, section 8.1).
 */
export function sessionFor(c: Change, userId: number, returnTo: string): Record<string, string> {
  if (credentials(c).get(userId).isTwoFactorEnabled)
    return { errorCode: VoxnikErrorCodes.TWO_FA_NO_TOKEN.code, ticket: newSecondFactorTicket(c, userId) };
  const { protocol, searchParams } = new URL(returnTo);
  if (protocol.startsWith('http')) return { token: startSession(c, userId) };
  return { ticket: newTicket(c, { userId, challenge: searchParams.get('nonce') ?? '' }) };
}
