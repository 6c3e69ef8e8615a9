import type { Context } from '../core/Context';
import { seal, unseal } from '../core/secrets';
import type { Exchange } from '../http/identifyCaller';
import type { Kept } from './Provider';

/**
 * A sign-in while its browser is away at the provider. It travels sealed in a cookie: so only the browser that began it
 * can end it, and strangers who begin a million cost no memory.
 */
export interface Attempt {
  provider: string;
  state: string;
  kept: Kept;
  returnTo: string;
  language?: string;
}

type Call = Context & { http: Exchange };

const cookieName = 'sign_in_attempt';
const lifetime = 15 * 60_000;

const cookieOptions = ({ settings }: Call, provider: string) =>
  ({
    path: `/api/v1/auth/${provider}`,
    httpOnly: true,
    sameSite: 'lax',
    secure: settings.publicUrl.startsWith('https:'),
  }) as const;

export function keepAttempt(c: Call, attempt: Attempt): void {
  const sealed = seal(c, JSON.stringify({ ...attempt, expires: c.clock.now() + lifetime }));
  c.http.reply.setCookie(cookieName, sealed, { ...cookieOptions(c, attempt.provider), maxAge: lifetime / 1000 });
}

/** Ends the browser's attempt, if the answer belongs to it. A forged answer leaves it standing. */
export function takeAttempt(c: Call, provider: string, state: string | undefined): Attempt | undefined {
  const attempt = JSON.parse(unseal(c, c.http.request.cookies[cookieName] ?? null) || 'null');
  if (attempt?.provider !== provider || attempt.state !== state || attempt.expires <= c.clock.now()) return undefined;
  c.http.reply.clearCookie(cookieName, cookieOptions(c, provider));
  return attempt;
}
