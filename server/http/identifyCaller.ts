import type { FastifyReply, FastifyRequest } from 'fastify';
import { appByType, defaultApp } from '@/shared/constants/apps';
import { entriesOnceHeader, saveHeader } from '@/shared/requests/savedAnswer';
import { credentials } from '../accounts/credentials';
import {
  cookieSecretOf,
  type Session,
  sessionLifetime,
  sessionOfCookie,
  sessionOfToken,
  userOfSession,
} from '../accounts/sessions';
import { users } from '../accounts/users';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { hashOf } from '../core/secrets';
import { grantOfAccessToken } from '../oauth/grantOfAccessToken';
import { countUse } from './rateLimit';
import { otherProgramsAnswerAt } from './sites';

export interface Exchange {
  request: FastifyRequest;
  reply: FastifyReply;
}

const tokenCookie = 'access_token';

/** Clients send a header that they have no value for as an empty text, or as "undefined" or "null". */
export function headerOf(request: FastifyRequest, name: string): string | undefined {
  const value = request.headers[name];
  return typeof value === 'string' && !['', 'undefined', 'null'].includes(value) ? value : undefined;
}

export const bearerToken = (request: FastifyRequest): string | undefined =>
  /^Bearer (?!undefined$|null$)(.+)$/i.exec(headerOf(request, 'authorization') ?? '')?.[1];

const cookieSession = (c: Context, { cookies }: FastifyRequest): Session | undefined =>
  sessionOfCookie(c, cookies[tokenCookie] ?? '');

/**
 * Null clears the cookie. Scripts may read the token in it: by that a tab learns that somebody else has signed in. Where
 * other programs get the cookie too, it holds no token. One of them may be our other app with a session of its own, whose
 * cookie a sign-out leaves alone.
 */
export function setTokenCookie(c: Context & { http: Exchange }, token: string | null): void {
  const { request, reply } = c.http;
  const isShared = otherProgramsAnswerAt(c.settings, request);
  const secure = c.settings.publicUrl.startsWith('https:');
  const options = { path: '/', sameSite: 'lax', secure, httpOnly: isShared, maxAge: sessionLifetime / 1000 } as const;
  if (token) reply.setCookie(tokenCookie, isShared ? cookieSecretOf(c, hashOf(token)) : token, options);
  else if (!isShared || !cookieSession(c, request)) reply.clearCookie(tokenCookie, options);
}

/** Programs are limited, a person's own session is not. Unknown keys count against the address alone. */
function limitProgram(server: Context, { request, reply }: Exchange, userId: number | undefined) {
  const ofAddress = countUse(server, `program from ${request.ip}`, 500);
  const ofUser = userId ? countUse(server, `program of ${userId}`, 200) : ofAddress;
  const { limit, remaining, resetsAt } = ofUser.remaining < ofAddress.remaining ? ofUser : ofAddress;
  reply.headers({
    'x-ratelimit-limit': limit,
    'x-ratelimit-remaining': Math.max(remaining, 0),
    'x-ratelimit-reset': Math.ceil(resetsAt / 1000),
  });
  if (remaining < 0) throw new Refusal('API_LIMIT_EXCEEDED', 'REFUSALS.TOO_MANY_REQUESTS');
}

/** The session by which a request was let in. */
export function sessionOf(c: Context, request: FastifyRequest): Session | undefined {
  const token = bearerToken(request);
  return token ? sessionOfToken(c, token) : cookieSession(c, request);
}

type Identity = Pick<Caller, 'user' | 'callerKind' | 'tokenHash' | 'grantId'>;

function bySession(server: Context, session: Session | undefined): Identity | undefined {
  const user = userOfSession(server, session);
  return user ? { user, callerKind: 'session', tokenHash: session?.tokenHash } : undefined;
}

function byAccessToken(server: Context, http: Exchange, token: string): Identity | undefined {
  const grant = grantOfAccessToken(server, token);
  if (!grant) return undefined;
  limitProgram(server, http, grant.userId);
  return { user: users(server).get(grant.userId), callerKind: 'oauth', grantId: grant.id };
}

function byApiKey(server: Context, http: Exchange, key: string): Identity {
  const userId = credentials(server).first({ apiKeyHash: hashOf(key) })?.id;
  limitProgram(server, http, userId);
  if (!userId) throw new Refusal('API_KEY_INVALID');
  return { user: users(server).get(userId), callerKind: 'apiKey' };
}

/** A dead token is refused where it matters who calls, so that it is never mistaken for a loss of access. */
export function identifyCaller(
  server: Context,
  http: Exchange,
  { acceptsCookie, acceptsDeadToken }: { acceptsCookie?: boolean; acceptsDeadToken: boolean },
): Caller {
  const { request } = http;
  const token = bearerToken(request);
  const apiKey = headerOf(request, 'voxnik-api-key');
  let identity: Identity | undefined;
  if (token) identity = bySession(server, sessionOfToken(server, token)) ?? byAccessToken(server, http, token);
  else if (apiKey) identity = byApiKey(server, http, apiKey);
  else if (acceptsCookie) identity = bySession(server, cookieSession(server, request));
  if (token && !identity && !acceptsDeadToken) throw new Refusal('SESSION_INVALID');
  const app = appByType(headerOf(request, 'voxnik-app-type')) ?? defaultApp;
  return {
    user: null,
    ...identity,
    appType: app.type,
    sparkId: headerOf(request, 'voxnik-spark-id'),
    answeredConnectionId: headerOf(request, saveHeader) && headerOf(request, entriesOnceHeader),
  };
}
