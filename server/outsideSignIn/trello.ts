import { newSecret } from '../core/secrets';
import type { ProviderSettings } from '../settings';
import { oAuth1Signature } from './oAuth1Signature';
import { identityFrom, type Provider, secondsToAnswer } from './Provider';

/** OAuth 1.0a, and then a question about who has signed in. */
export function trello({ clientId, secret, issuer = 'https://trello.com' }: ProviderSettings): Provider {
  function ask(path: string, parameters: Record<string, string>, tokenSecret = '') {
    const query = new URLSearchParams({
      ...parameters,
      oauth_consumer_key: clientId,
      oauth_nonce: newSecret(),
      oauth_signature_method: 'HMAC-SHA1',
      oauth_timestamp: String(Math.floor(Date.now() / 1000)),
      oauth_version: '1.0',
    });
    const url = new URL(`${issuer}/1/${path}?${query}`);
    url.searchParams.set('oauth_signature', oAuth1Signature(url, secret, tokenSecret));
    return fetch(url, { signal: AbortSignal.timeout(secondsToAnswer * 1000) });
  }

  async function askForToken(...question: Parameters<typeof ask>) {
    const response = await ask(...question);
    const { oauth_token, oauth_token_secret } = Object.fromEntries(new URLSearchParams(await response.text()));
    if (!response.ok || !oauth_token || !oauth_token_secret)
      throw new Error(`The provider gave no token (status ${response.status}).`);
    return { token: oauth_token, tokenSecret: oauth_token_secret };
  }

  return {
    async begin({ callbackUrl, state }) {
      const kept = await askForToken('OAuthGetRequestToken', { oauth_callback: `${callbackUrl}?state=${state}` });
      const query = { oauth_token: kept.token, name: 'Voxnik', scope: 'read,account', expiration: '1hour' };
      return { address: `${issuer}/1/OAuthAuthorizeToken?${new URLSearchParams(query)}`, kept };
    },

    async finish(_visit, answer, kept) {
      // The token is the one that this browser set out with, whichever the answer names.
      const proof = { oauth_token: kept.token!, oauth_verifier: answer.get('oauth_verifier') ?? '' };
      const { token, tokenSecret } = await askForToken('OAuthGetAccessToken', proof, kept.tokenSecret);
      const member = await ask('members/me', { fields: 'id,fullName,email', oauth_token: token }, tokenSecret);
      return identityFrom(member, issuer, 'fullName');
    },
  };
}
