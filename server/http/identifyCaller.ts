import type { FastifyReply, FastifyRequest } from 'fastify';
import { appByType, defaultApp } from '@/shared/constants/apps';
import { credentials } from '../accounts/credentials';
import { sessionLifetime, userOfToken } from '../accounts/sessions';
import { type UserRow, users } from '../accounts/users';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { hashOf } from '../core/secrets';
import { countUse } from './rateLimit';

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

/** Scripts may read the cookie: by it a tab learns that somebody else has signed in. Null clears it. */
export function setTokenCookie(c: Context & { http: Exchange }, token: string | null): void {
  const options = { path: '/', sameSite: 'lax', secure: c.settings.publicUrl.startsWith('https:') } as const;
  if (token) c.http.reply.setCookie(tokenCookie, token, { ...options, maxAge: sessionLifetime / 1000 });
  else c.http.reply.clearCookie(tokenCookie, options);
}

function userOfApiKey(server: Context, { request, reply }: Exchange, key: string): UserRow {
  const owner = credentials(server).first({ apiKeyHash: hashOf(key) });
  const ofAddress = countUse(server, `key from ${request.ip}`, 500);
  const ofUser = owner ? countUse(server, `key of ${owner.id}`, 200) : ofAddress;
  const { limit, remaining, resetsAt } = ofUser.remaining < ofAddress.remaining ? ofUser : ofAddress;
  reply.headers({
    'x-ratelimit-limit': limit,
    'x-ratelimit-remaining': Math.max(remaining, 0),
    'x-ratelimit-reset': Math.ceil(resetsAt / 1000),
  });
  if (remaining < 0) throw new Refusal('API_LIMIT_EXCEEDED');
  if (!owner) throw new Refusal('API_KEY_INVALID');
  return users(server).get(owner.id);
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
  const cookie = acceptsCookie && request.cookies[tokenCookie];
  let user: UserRow | null = null;
  if (token) user = userOfToken(server, token);
  else if (apiKey) user = userOfApiKey(server, http, apiKey);
  else if (cookie) user = userOfToken(server, cookie);
  if (token && !user && !acceptsDeadToken) throw new Refusal('SESSION_INVALID');
  const app = appByType(headerOf(request, 'voxnik-app-type')) ?? defaultApp;
  return { user, appType: app.type, sparkId: headerOf(request, 'voxnik-spark-id') };
}
