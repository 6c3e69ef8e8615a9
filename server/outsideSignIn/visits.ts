import { appOfHost, apps } from '@/shared/constants/apps';
import { type ErrorKey, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { type Change, change } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { newSecret } from '../core/secrets';
import { optional, text } from '../core/shapes';
import type { Exchange } from '../http/identifyCaller';
import { addressOfSite } from '../http/sites';
import { type Attempt, keepAttempt, takeAttempt } from './attempts';
import type { Identity, Provider } from './Provider';
import { returnAddress } from './returnAddress';

type Call = Context & { http: Exchange };
type Query = Record<string, string | undefined>;

const short = optional(text(100));
export const startQuery = { redirectUrl: optional(text(500)), language: short, nonce: short, moved: short };

/** `name` is what stands for the provider in its paths. */
const startUrlOf = ({ settings }: Context, name: string) => `${settings.publicUrl}/api/v1/auth/${name}`;
export const callbackUrlOf = (c: Context, name: string) => `${startUrlOf(c, name)}/callback`;

export function withQuery(address: string, query: Query): string {
  const url = new URL(address);
  for (const [key, value] of Object.entries(query)) if (value !== undefined) url.searchParams.set(key, value);
  return url.href;
}

export const failure = (key: ErrorKey) => ({ errorCode: VoxnikErrorCodes[key].code });

/** Only the error's own words are logged: what it carries along may hold a code or a token. */
export function failureOf(error: unknown, name: string) {
  if (error instanceof Refusal) return failure(error.key);
  const { message, error: reason } = error as Error & { error?: string };
  if (reason !== 'access_denied') console.warn(`A sign-in through ${name} failed: ${message}`);
  return failure('PROVIDER_SIGN_IN_FAILED');
}

/** The provider's address, to which the browser is sent on. */
export async function leaveFor(call: Call, name: string, provider: Provider, query: Query): Promise<string> {
  const { publicUrl } = call.settings;
  const { href } = returnAddress(
    query.redirectUrl ?? `${publicUrl}/login`,
    publicUrl,
    addressOfSite(call.settings, 'base'),
  );
  const returnTo = withQuery(href, { nonce: query.nonce });
  // The provider returns to the public host, which must therefore set the cookie. The browser is sent there only once:
  // a proxy may hide the host's name from us.
  if (!query.moved && call.http.request.hostname !== new URL(publicUrl).hostname)
    return withQuery(startUrlOf(call, name), { ...query, moved: 'true' });

  try {
    const state = newSecret();
    const { address, kept } = await provider.begin({ callbackUrl: callbackUrlOf(call, name), state });
    keepAttempt(call, { provider: name, state, kept, returnTo, language: query.language });
    return address;
  } catch (error) {
    return withQuery(returnTo, failureOf(error, name));
  }
}

/** Where the sign-in began. `admit` finds the account, and gives what that address is to carry. */
export async function returnFrom(
  call: Call,
  name: string,
  provider: Provider,
  admit: (c: Change, identity: Identity, attempt: Attempt) => Query,
): Promise<string> {
  const { publicUrl } = call.settings;
  const answer = new URL(call.http.request.url, publicUrl).searchParams;
  const attempt = takeAttempt(call, name, answer.get('state') ?? undefined);
  if (!attempt) return withQuery(`${publicUrl}/login`, failure('PROVIDER_SIGN_IN_FAILED'));

  const { state, kept, returnTo } = attempt;
  try {
    const identity = await provider.finish({ callbackUrl: callbackUrlOf(call, name), state }, answer, kept);
    // The browser comes by opening an address, without the header that names the app, so the return address tells it.
    const { origin, hostname } = new URL(returnTo);
    const app = origin === addressOfSite(call.settings, 'base') ? apps.base : appOfHost(hostname);
    return change(call, { user: null, appType: app.type }, c => withQuery(returnTo, admit(c, identity, attempt)));
  } catch (error) {
    return withQuery(returnTo, failureOf(error, name));
  }
}
