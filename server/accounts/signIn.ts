import type { Change } from '../core/change';
import { type Exchange, setTokenCookie } from '../http/identifyCaller';
import { startSession } from './sessions';

/** Returns the new session's token, which also becomes the browser's cookie. */
export function signIn(c: Change & { http: Exchange }, userId: number): string {
  const token = startSession(c, userId);
  c.afterCommit(() => setTokenCookie(c, token));
  return token;
}
