import { appOfHost, apps } from '@/shared/constants/apps';
import { type ErrorKey, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { mailVerification } from '../accounts/accountMails';
import { isBelieved } from '../accounts/addresses';
import { credentials } from '../accounts/credentials';
import { linksOfLastDay } from '../accounts/mailLinks';
import { startSession } from '../accounts/sessions';
import { redeemSecondFactor } from '../accounts/twoFactor';
import { primaryEmailOf } from '../accounts/users';
import { type Change, change } from '../core/change';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { hashOf, newSecret } from '../core/secrets';
import { nullable, optional, text } from '../core/shapes';
import { openRoute, slowOpenRoute } from '../http/route';
import { addressOfSite } from '../http/sites';
import { requireWayIn } from '../organizations/signInRules';
import { keepAttempt, takeAttempt } from './attempts';
import { linkFor } from './linkFor';
import { type ProviderLink, providerLinks } from './providerLinks';
import { providers } from './providers';
import { returnAddress } from './returnAddress';
import { sessionFor } from './sessionFor';

const limited = { isRateLimited: true };
const ticketLifetime = 10 * 60_000;
const confirmationMailsPerDay = 3;

function providerNamed(c: Context, name: string) {
  const provider = providers(c).get(name);
  if (!provider) throw new Refusal('NOT_FOUND', 'This way of signing in is not set up here.');
  return provider;
}

const startUrlOf = ({ settings }: Context, provider: string) => `${settings.publicUrl}/api/v1/auth/${provider}`;
const callbackUrlOf = (c: Context, provider: string) => `${startUrlOf(c, provider)}/callback`;

function withQuery(address: string, query: Record<string, string | undefined>): string {
  const url = new URL(address);
  for (const [key, value] of Object.entries(query)) if (value !== undefined) url.searchParams.set(key, value);
  return url.href;
}

const failure = (key: ErrorKey) => ({ errorCode: VoxnikErrorCodes[key].code });

/** Only the error's own words are logged: what it carries along may hold a code or a token. */
function failureOf(error: unknown, provider: string) {
  if (error instanceof Refusal) return failure(error.key);
  const { message, error: reason } = error as Error & { error?: string };
  if (reason !== 'access_denied') console.warn(`A sign-in through ${provider} failed: ${message}`);
  return failure('PROVIDER_SIGN_IN_FAILED');
}

/** The provider stands in for the password alone: a confirmed address and the second factor are asked for as ever. */
function admit(c: Change, { id, userId }: ProviderLink, returnTo: string): Record<string, string> {
  const primary = primaryEmailOf(c, userId)!;
  if (!isBelieved(c, primary)) {
    if (linksOfLastDay(c, 'verification', primary) < confirmationMailsPerDay) mailVerification(c, primary);
    return failure('PROVIDER_ADDRESS_UNCONFIRMED');
  }
  // No cookie: the page would take it up, whether or not it had begun this sign-in.
  if (!credentials(c).get(userId).isTwoFactorEnabled) return sessionFor(c, userId, returnTo);
  const ticket = newSecret();
  providerLinks(c).update(id, { ticketHash: hashOf(ticket), ticketExpires: c.clock.now() + ticketLifetime });
  return { ...failure('TWO_FA_NO_TOKEN'), ticket };
}

export const outsideSignInRoutes = [
  slowOpenRoute(
    'GET auth/:provider',
    async call => {
      const { provider: name } = call.params;
      const provider = providerNamed(call, name);
      const { publicUrl } = call.settings;
      const short = optional(text(100));
      const query = call.query({ redirectUrl: optional(text(500)), language: short, nonce: short, moved: short });
      const { href } = returnAddress(
        query.redirectUrl ?? `${publicUrl}/login`,
        publicUrl,
        addressOfSite(call.settings, 'base'),
      );
      const returnTo = withQuery(href, { nonce: query.nonce });
      // The cookie must lie with the host that the provider returns to. Only once: a proxy may hide the host's name.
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
    },
    limited,
  ),

  // A form that another site posts comes without our cookie. The request that it is sent on to has it.
  openRoute('POST auth/:provider/callback', c => {
    providerNamed(c, c.params.provider);
    const field = optional(text(2000));
    const answer = c.body({ state: field, code: field, iss: field, error: field, user: field });
    return withQuery(callbackUrlOf(c, c.params.provider), answer);
  }),

  slowOpenRoute(
    'GET auth/:provider/callback',
    async call => {
      const { provider: name } = call.params;
      const provider = providerNamed(call, name);
      const answer = new URL(call.http.request.url, call.settings.publicUrl).searchParams;
      const attempt = takeAttempt(call, name, answer.get('state') ?? undefined);
      if (!attempt) return withQuery(`${call.settings.publicUrl}/login`, failure('PROVIDER_SIGN_IN_FAILED'));

      const { state, kept, returnTo, language } = attempt;
      try {
        const identity = await provider.finish({ callbackUrl: callbackUrlOf(call, name), state }, answer, kept);
        // A browser that opens an address does not say which app it shows.
        const { origin, hostname } = new URL(returnTo);
        const app = origin === addressOfSite(call.settings, 'base') ? apps.base : appOfHost(hostname);
        const guest = { user: null, appType: app.type };
        return change(call, guest, c => {
          const { link, isNewAccount } = linkFor(c, name, identity, language);
          requireWayIn(c, link.userId, name);
          return withQuery(returnTo, { ...admit(c, link, returnTo), didRegister: isNewAccount ? 'true' : undefined });
        });
      } catch (error) {
        return withQuery(returnTo, failureOf(error, name));
      }
    },
    limited,
  ),

  openRoute(
    'POST auth/second-factor',
    c => {
      const { ticket, token } = c.body({ ticket: text(100), token: nullable(text(100)) });
      const link = providerLinks(c).first({ ticketHash: hashOf(ticket) });
      if (!link || link.ticketExpires! <= c.clock.now()) throw new Refusal('PROVIDER_SIGN_IN_FAILED');
      redeemSecondFactor(c, link.userId, token);
      providerLinks(c).update(link.id, { ticketHash: null, ticketExpires: null });
      return { token: startSession(c, link.userId) };
    },
    limited,
  ),
];
