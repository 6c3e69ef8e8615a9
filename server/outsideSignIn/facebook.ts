import * as client from 'openid-client';
import type { ProviderSettings } from '../settings';
import { askForCode, redeemCode } from './codeFlow';
import { identityFrom, type Provider, secondsToAnswer } from './Provider';

/** Plain OAuth 2, and then a question about who has signed in. */
export function facebook({ clientId, secret, issuer: given }: ProviderSettings): Provider {
  const issuer = given ?? 'https://www.facebook.com';
  const graph = given ?? 'https://graph.facebook.com';
  const config = new client.Configuration(
    { issuer, authorization_endpoint: `${issuer}/dialog/oauth`, token_endpoint: `${graph}/oauth/access_token` },
    clientId,
    secret,
  );
  config.timeout = secondsToAnswer;
  if (issuer.startsWith('http:')) client.allowInsecureRequests(config);

  return {
    begin: visit => askForCode(config, visit, { scope: 'email' }),

    async finish(visit, answer, kept) {
      const { access_token } = await redeemCode(config, visit, answer, kept);
      const me = new URL(`${graph}/me?fields=id,name,email`);
      return identityFrom(await client.fetchProtectedResource(config, access_token, me, 'GET'), issuer, 'name');
    },
  };
}
