import * as client from 'openid-client';
import type { ProviderSettings } from '../settings';
import { askForCode, redeemCode } from './codeFlow';
import { type Provider, secondsToAnswer, textOf } from './Provider';

interface Traits {
  usualIssuer: string;
  /** Only the usual issuer's host is sent these: another may refuse what it does not know. */
  usualParameters: Record<string, string>;
}

/**
 * Whether people of any organization can sign in there. Its administrators can give them any address, so none counts as
 * checked.
 */
const servesAnyTenant = (issuer: URL) => /^\/(common|organizations|consumers)(\/|$)/i.test(issuer.pathname);

/** Apple tells a name once, beside the code, and in no token. */
function nameBesideCode(answer: URLSearchParams) {
  try {
    const { firstName, lastName } = JSON.parse(answer.get('user') ?? '').name;
    return textOf([firstName, lastName].map(textOf).join(' '));
  } catch {
    return undefined;
  }
}

/** A provider that speaks OpenID Connect. */
export function openIdProvider(settings: ProviderSettings, { usualIssuer, usualParameters }: Traits): Provider {
  const issuer = new URL(settings.issuer ?? usualIssuer);
  const parameters = {
    scope: 'openid email profile',
    ...(issuer.host === new URL(usualIssuer).host && usualParameters),
  };
  const execute = [client.enableNonRepudiationChecks];
  if (issuer.protocol === 'http:') execute.push(client.allowInsecureRequests);

  let discovery: Promise<client.Configuration> | undefined;
  /** A provider that is down keeps nobody from starting the server, and is asked again by the next sign-in. */
  const discover = () =>
    (discovery ??= client
      .discovery(issuer, settings.clientId, settings.secret, undefined, { execute, timeout: secondsToAnswer })
      .catch((error: unknown) => {
        discovery = undefined;
        throw error;
      }));

  return {
    begin: async visit => askForCode(await discover(), visit, { ...parameters, nonce: client.randomNonce() }),

    async finish(visit, answer, kept) {
      const config = await discover();
      const tokens = await redeemCode(config, visit, answer, kept);
      const idToken = tokens.claims()!;
      const mustAsk = !idToken.email && config.serverMetadata().userinfo_endpoint;
      const claims = mustAsk ? await client.fetchUserInfo(config, tokens.access_token, idToken.sub) : idToken;
      // Apple's word is the text "true"; Microsoft has a claim of its own.
      const isChecked = [claims.email_verified, claims.xms_edov].some(word => word === true || word === 'true');
      return {
        issuer: idToken.iss,
        subject: idToken.sub,
        name: textOf(claims.name) ?? nameBesideCode(answer),
        address: textOf(claims.email),
        isVouched: isChecked && !servesAnyTenant(issuer),
      };
    },
  };
}
