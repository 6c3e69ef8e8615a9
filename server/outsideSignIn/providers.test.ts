import { text } from 'node:stream/consumers';
import { expect, test } from 'vitest';
import { emails } from '../accounts/users';
import { readSettings } from '../settings';
import { useTestServer } from '../testing/useTestServer';
import { oAuth1Signature } from './oAuth1Signature';
import { createBrowser } from './testing/createBrowser';
import { serveOnFreePort } from './testing/serveOnFreePort';

const secret = 'a secret & more';
const member = { id: '17', name: 'Ann Arbor', fullName: 'Ann Arbor', email: 'ann@example.com', email_verified: true };

/** Facebook's and Trello's answers as they are documented, to a person who always agrees. */
async function serveStandIns() {
  const tokenSecrets: Record<string, string> = { request: 'first', access: 'second' };
  let callback = '';
  const origin = await serveOnFreePort(async (request, response) => {
    const url = new URL(request.url!, origin);
    const query = Object.fromEntries(url.searchParams);
    const form = new URLSearchParams(await text(request));
    url.searchParams.delete('oauth_signature');
    const isSigned = query.oauth_signature === oAuth1Signature(url, secret, tokenSecrets[query.oauth_token!] ?? '');
    const leadTo = (location: string) => response.writeHead(302, { location }).end();
    const answer = (isRight: boolean, body: unknown) =>
      response
        .writeHead(isRight ? 200 : 401, { 'content-type': 'application/json' })
        .end(typeof body === 'string' ? body : JSON.stringify(body));

    switch (url.pathname) {
      case '/dialog/oauth':
        return leadTo(`${query.redirect_uri}?code=yes&state=${query.state}`);
      case '/oauth/access_token':
        return answer(form.get('code') === 'yes' && form.get('client_secret') === secret, {
          access_token: 'access',
          token_type: 'bearer',
        });
      case '/me':
        return answer(request.headers.authorization === 'Bearer access', member);
      case '/1/OAuthGetRequestToken':
        callback = query.oauth_callback!;
        return answer(isSigned, 'oauth_token=request&oauth_token_secret=first');
      case '/1/OAuthAuthorizeToken':
        return leadTo(`${callback}&oauth_token=${query.oauth_token}&oauth_verifier=yes`);
      case '/1/OAuthGetAccessToken':
        return answer(isSigned && query.oauth_verifier === 'yes', 'oauth_token=access&oauth_token_secret=second');
      case '/1/members/me':
        return answer(isSigned && query.oauth_token === 'access', member);
    }
  });
  return { clientId: 'voxnik', secret, issuer: origin };
}

test.each(['facebook', 'trello'])('%s makes a new account, but never opens one by its address', async provider => {
  const server = await useTestServer({ signInProviders: { [provider]: await serveStandIns() } });
  const start = `${await server.listen()}/api/v1/auth/${provider}`;
  const signIn = async () => Object.fromEntries((await createBrowser().open(start)).searchParams);

  const ann = await server.register('Ann');
  emails(server.context).update(ann.user.emails[0]!.id, { isVerified: true });
  expect(await signIn()).toEqual({ errorCode: 'P3' });

  emails(server.context).update(ann.user.emails[0]!.id, { email: 'other@example.com' });
  expect(await server.callerWith((await signIn()).token!).call('GET users/me')).toMatchObject({
    fullname: 'Ann Arbor',
    emails: [{ email: 'ann@example.com', isVerified: false }],
    providers: [{ provider }],
  });
});

test('the signature is that of the example in RFC 5849', () => {
  const url = new URL(
    'http://photos.example.net/photos?file=vacation.jpg&size=original&oauth_consumer_key=dpf43f3p2l4k3l03&oauth_token=nnch734d00sl2jdk&oauth_signature_method=HMAC-SHA1&oauth_timestamp=137131202&oauth_nonce=chapoH',
  );
  expect(oAuth1Signature(url, 'kd94hf93k423kf44', 'pfkkdhi9sl3r4s00')).toBe('MdpQcU8iPSUjWoN/UDMsK2sui9I=');
});

test('a provider is set up whole and over https, or not at all', () => {
  const env = { SIGN_IN_APPLE_CLIENT_ID: 'id', SIGN_IN_APPLE_SECRET: 'secret' };
  expect(readSettings(env).signInProviders).toEqual({ apple: { clientId: 'id', secret: 'secret' } });
  expect(() => readSettings({ ...env, SIGN_IN_APPLE_SECRET: '' })).toThrow('together');
  expect(() => readSettings({ ...env, SIGN_IN_APPLE_ISSUER: 'http://example.com' })).toThrow('https');
});
