/*
 * Signing in at another service in a popup. Its `state` can be redeemed only by this session, and brings back a code.
 */
import { createHash } from 'node:crypto';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { newSecret, seal, unseal } from '../core/secrets';
import { optional, text } from '../core/shapes';
import { type Exchange, sessionOf } from '../http/identifyCaller';
import { openRoute } from '../http/route';
import { addressOfSite, siteOf } from '../http/sites';
import { isLoopback } from '../settings';

/** What this server is registered as at another service. */
export interface OAuthClient {
  /** As people know the service. */
  name: string;
  authorizeUrl: string;
  tokenUrl: string;
  clientId: string;
  secret: string;
  /** Further ones for the address at which the person is asked. */
  parameters?: Record<string, string>;
}

export interface OutsideTokens {
  access_token: string;
  refresh_token?: string;
  /** Seconds. */
  expires_in?: number;
}

type Call = Context & { user: { id: number }; http: Exchange };

interface Attempt {
  client: string;
  sessionHash: string;
  verifier: string;
  expires: number;
  /** Where the popup began: the general app has an origin, and so a cookie, of its own. */
  returnTo: string;
}

const attemptLifetime = 15 * 60_000;
const handleLifetime = 60 * 60_000;
const timeLimit = 20_000;

function withQuery(address: string, query: Record<string, string>): string {
  const url = new URL(address);
  for (const [key, value] of Object.entries(query)) url.searchParams.set(key, value);
  return url.href;
}

const callbackUrlOf = ({ settings }: Context) => `${settings.publicUrl}/api/v1/connections/callback`;

function unsealed<Kept extends { expires: number }>(c: Context, sealed: string | undefined): Kept | undefined {
  const kept = JSON.parse(unseal(c, sealed ?? '') || 'null') as Kept | null;
  return kept && kept.expires > c.clock.now() ? kept : undefined;
}

const isOnThisMachine = (hostname: string) => isLoopback(hostname) || hostname.endsWith('.localhost');

/** Names the session, whether the request came with its token or with its cookie. */
function sessionHashOf(c: Call): string {
  const session = sessionOf(c, c.http.request);
  if (!session) throw new Refusal('SESSION_INVALID');
  return session.tokenHash;
}

/**
 * The origin of the page, to which the other service's answer goes. Only on this machine is it taken from the request:
 * elsewhere somebody could name a host of their own, and so get another person's consent.
 */
function originOf({ settings, http: { request } }: Call): string {
  const isLocal =
    settings.publicUrl.startsWith('http:') && !settings.trustedProxies && isOnThisMachine(request.hostname);
  if (isLocal) return `http://${request.host}`;
  return addressOfSite(settings, siteOf(settings, request)) ?? settings.publicUrl;
}

interface Wish {
  scope?: string;
  /** The request that gets the answer, if not the one that is being answered. */
  returnPath?: string;
  /** In its place an address of the phone app, which asks for the tokens itself. */
  returnTo?: string;
}

/** Where to send the popup. It comes back with a `state` and a `code`, beside the query that it began with. */
export function authorizeAddress(c: Call, client: OAuthClient, { scope, returnPath, returnTo }: Wish = {}): string {
  const verifier = newSecret();
  const attempt: Attempt = {
    client: client.name,
    sessionHash: sessionHashOf(c),
    verifier,
    expires: c.clock.now() + attemptLifetime,
    returnTo: returnTo ?? originOf(c) + (returnPath ?? c.http.request.url),
  };
  const query = {
    response_type: 'code',
    client_id: client.clientId,
    redirect_uri: callbackUrlOf(c),
    state: seal(c, JSON.stringify(attempt)),
    code_challenge: createHash('sha256').update(verifier).digest('base64url'),
    code_challenge_method: 'S256',
    ...(scope && { scope }),
    ...client.parameters,
  };
  return withQuery(client.authorizeUrl, query);
}

/** A refusal for good is `FORBIDDEN`. Says nothing of the answer, which may hold a token. */
async function askForTokens(client: OAuthClient, grant: Record<string, string>): Promise<OutsideTokens> {
  const response = await fetch(client.tokenUrl, {
    method: 'POST',
    headers: { accept: 'application/json' },
    body: new URLSearchParams({ client_id: client.clientId, client_secret: client.secret, ...grant }),
    redirect: 'error',
    signal: AbortSignal.timeout(timeLimit),
  }).catch(() => undefined);
  if (response && response.status >= 400 && response.status < 500 && response.status !== 429)
    throw new Refusal('FORBIDDEN', 'REFUSALS.CONNECTION_HAS_ENDED', { name: client.name });
  const tokens: Partial<OutsideTokens> = response?.ok ? await response.json().catch(() => ({})) : {};
  if (typeof tokens.access_token === 'string' && tokens.access_token) return tokens as OutsideTokens;
  throw new Refusal('BAD_REQUEST', 'REFUSALS.SERVICE_OUT_OF_REACH', { name: client.name });
}

/** What the service gives for the answer that it sent the popup back with, if this session asked for it. */
export function redeemCode(
  c: Call,
  client: OAuthClient,
  { state, code }: { state?: string; code?: string },
): Promise<OutsideTokens> {
  const attempt = unsealed<Attempt>(c, state);
  if (!code || attempt?.client !== client.name || attempt.sessionHash !== sessionHashOf(c))
    throw new Refusal('FORBIDDEN', 'REFUSALS.CONNECTION_NOT_BEGUN_HERE', { name: client.name });
  return askForTokens(client, {
    grant_type: 'authorization_code',
    code,
    redirect_uri: callbackUrlOf(c),
    code_verifier: attempt.verifier,
  });
}

export const refreshAccess = (client: OAuthClient, refreshToken: string): Promise<OutsideTokens> =>
  askForTokens(client, { grant_type: 'refresh_token', refresh_token: refreshToken });

/** Stands in for a token where the page carries it: of no use to anybody else, and none after an hour. */
export const tokenHandle = (c: Context & { user: { id: number } }, secret: string): string =>
  seal(c, JSON.stringify({ secret, userId: c.user.id, expires: c.clock.now() + handleLifetime }));

export function secretOfHandle(c: Context & { user: { id: number } }, handle: string): string {
  const kept = unsealed<{ secret: string; userId: number; expires: number }>(c, handle);
  if (!kept?.secret || kept.userId !== c.user.id) throw new Refusal('FORBIDDEN', 'REFUSALS.CONNECT_AGAIN');
  return kept.secret;
}

/**
 * The one address that the services send people back to. It checks no session: the route to which it leads does that.
 */
export const connectionsCallback = openRoute('GET connections/callback', c => {
  const { state = '', code = '' } = c.query({ state: optional(text(4000)), code: optional(text(4000)) });
  const attempt = unsealed<Attempt>(c, state);
  if (!attempt) throw new Refusal('FORBIDDEN', 'REFUSALS.CONNECTING_TOOK_TOO_LONG');
  return withQuery(attempt.returnTo, { state, code });
});
