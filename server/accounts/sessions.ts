import { DAY } from '@/shared/dates/zonedTime';
import type { Change } from '../core/change';
import type { Context } from '../core/Context';
import { event } from '../core/event';
import { hashOf, newSecret, signatureOf } from '../core/secrets';
import { Refusal } from '../core/Refusal';
import { table } from '../core/table';
import { isDeactivated } from '../organizations/isDeactivated';
import { type UserRow, users } from './users';

export interface Session {
  id: number;
  userId: number;
  tokenHash: string;
  expires: number;
  /** The sessions from which it came, by hand-overs between the apps. It is logged out together with each of them. */
  origins: readonly number[];
}

const sessions = table<Session, 'origins'>('sessions', { isRemembered: true });

/** Counted from a session's last use. */
export const sessionLifetime = 180 * DAY;

export const sessionsEnded = event<void>();

/** Returns the token; only its hash is stored. Whoever their organization has deactivated gets none. */
export function startSession(c: Change, userId: number, origin?: Session): string {
  if (isDeactivated(c, userId)) throw new Refusal('FORBIDDEN', 'REFUSALS.ACCOUNT_IS_DEACTIVATED');
  const token = newSecret();
  c.db.run('DELETE FROM sessions WHERE expires <= ?', [c.clock.now()]);
  const origins = origin && [...origin.origins, origin.id];
  sessions(c).insert({ userId, tokenHash: hashOf(token), expires: c.clock.now() + sessionLifetime, origins });
  return token;
}

export const sessionOfToken = (c: Context, token: string): Session | undefined =>
  sessions(c).first({ tokenHash: hashOf(token) });

/**
 * A second secret of the session, for a cookie that other programs get too. It opens only what a browser loads by its
 * address.
 */
export const cookieSecretOf = (c: Context, tokenHash: string): string =>
  `cookie.${tokenHash}.${signatureOf(c, tokenHash)}`;

/** The cookie holds that secret or the token itself. */
export function sessionOfCookie(c: Context, cookie: string): Session | undefined {
  const tokenHash = /^cookie\.([\w-]+)\./.exec(cookie)?.[1];
  if (!tokenHash) return sessionOfToken(c, cookie);
  const isGenuine = hashOf(cookie) === hashOf(cookieSecretOf(c, tokenHash));
  return isGenuine ? sessions(c).first({ tokenHash }) : undefined;
}

export function userOfSession(c: Context, session: Session | undefined): UserRow | null {
  const now = c.clock.now();
  if (!session || session.expires <= now) return null;
  if (session.expires < now + sessionLifetime - DAY) sessions(c).update(session.id, { expires: now + sessionLifetime });
  return users(c).get(session.userId);
}

export const userOfToken = (c: Context, token: string): UserRow | null => userOfSession(c, sessionOfToken(c, token));

/** For code that has kept a token's hash. Asking does not prolong the session, as a request would. */
export function liveSession(c: Context, tokenHash: string): Session | undefined {
  const session = sessions(c).first({ tokenHash });
  return session && session.expires > c.clock.now() ? session : undefined;
}

/** All of a user, or the one of a token with those that came from it. */
export function endSessions(c: Change, which: { userId: number } | { token: string }): void {
  if ('userId' in which) sessions(c).delete(which);
  else {
    const ended = sessionOfToken(c, which.token);
    const isOver = ({ id, origins }: Session) => [id, ...origins].includes(ended!.id);
    const own = ended ? sessions(c).all({ userId: ended.userId }) : [];
    sessions(c).delete({ id: own.filter(isOver).map(({ id }) => id) });
  }
  sessionsEnded.emit(c);
}
