import * as client from 'openid-client';
import type { Kept, Visit } from './Provider';

/** The first half of OAuth's code flow, always with PKCE. A `nonce` among the parameters asks for an ID token. */
export async function askForCode(config: client.Configuration, visit: Visit, parameters: Record<string, string>) {
  const verifier = client.randomPKCECodeVerifier();
  const address = client.buildAuthorizationUrl(config, {
    ...parameters,
    redirect_uri: visit.callbackUrl,
    state: visit.state,
    code_challenge: await client.calculatePKCECodeChallenge(verifier),
    code_challenge_method: 'S256',
  });
  return { address: address.href, kept: { verifier, ...(parameters.nonce && { nonce: parameters.nonce }) } };
}

export const redeemCode = (config: client.Configuration, visit: Visit, answer: URLSearchParams, kept: Kept) =>
  client.authorizationCodeGrant(config, new URL(`${visit.callbackUrl}?${answer}`), {
    expectedState: visit.state,
    expectedNonce: kept.nonce,
    pkceCodeVerifier: kept.verifier,
  });
