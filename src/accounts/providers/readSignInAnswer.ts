import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { globals } from '@/shell/globals';
import { ApiRestClient } from '@/shell/services';
import { signInAttempt } from './signInAttempt';

/** With an `errorCode`, the ticket stands for a sign-in that still lacks its second factor. */
type Answer = Partial<Record<'token' | 'ticket' | 'errorCode', string>>;

const failed: Answer = { errorCode: VoxnikErrorCodes.PROVIDER_SIGN_IN_FAILED.code };

/** What an outside sign-in has put into the address, if this window has begun it. */
export async function readSignInAnswer({
  nonce,
  token,
  ticket,
  errorCode,
}: Answer & { nonce?: string }): Promise<Answer> {
  const verifier = signInAttempt.finish(nonce);
  if (!token && !ticket) return { errorCode };
  if (!verifier) return failed;
  if (errorCode || !globals.isMobileApp) return { token, ticket, errorCode };
  // A link never carries the phone app's token, only a ticket. The server gives the token for that.
  return ApiRestClient()('POST auth/take-over', { body: { ticket: ticket ?? '', verifier } }).catch(
    (): Answer => failed,
  );
}
