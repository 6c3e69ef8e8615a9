/*
 * Plays the sign-in at another service from end to end: a route gives the address where the person
 * is asked, the callback leads back to where the sign-in began, and the code is exchanged for a
 * token. The other service is a small local server whose token repeats the code, so an expected
 * token can be traced to its code. `state` carries the attempt through these steps, and the tests
 * bring it back with another session, altered, or too late. The last test covers the handles that
 * stand in for tokens.
 */
import { text } from 'node:stream/consumers';
import { expect, test } from 'vitest';
import { createHttpApp } from '../http/createHttpApp';
import { serveOnFreePort } from '../outsideSignIn/testing/serveOnFreePort';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { secretOfHandle, tokenHandle } from './oauthPopup';

/** Gives the token "for <code>" to whoever knows the app's secret. */
async function outsideService() {
  const url = await serveOnFreePort(async (request, response) => {
    const sent = new URLSearchParams(await text(request));
    // PKCE allows no verifier under 43 characters, so a shorter one gets 400 even with the right
    // secret.
    const isKnown = sent.get('client_secret') === 'hush' && sent.get('code_verifier')!.length >= 43;
    // `askForTokens` turns this 400 into `FORBIDDEN`, since a 4xx other than 429 counts as a
    // refusal for good.
    response.statusCode = isKnown && sent.get('code') !== 'stale' ? 200 : 400;
    response.end(JSON.stringify({ access_token: `for ${sent.get('code')}` }));
  });
  return { clientId: 'me', secret: 'hush', url };
}

test('a popup comes back to the session that sent it away, and nobody else can use its answer', async () => {
  const clock = new TestClock();
  const asana = await outsideService();
  const server = await useTestServer({ clock, importServices: { asana } });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const app = await createHttpApp(server.context);
  // `base.localhost` counts as this machine, so `originOf` takes the origin from the request and
  // not from the settings.
  const open = (url: string, { token }: { token: string }) =>
    app.inject({ url, headers: { host: 'base.localhost:3000' }, cookies: { access_token: token } });

  const begun = new URL((await open('/api/v1/users/me/oauth/asana?from=here', ann)).headers.location as string);
  expect(begun.href).toContain(`${asana.url}/-/oauth_authorize?response_type=code&client_id=me&`);
  expect(begun.searchParams.get('scope')).toContain('tasks:read');
  const state = encodeURIComponent(begun.searchParams.get('state')!);
  const { pathname } = new URL(begun.searchParams.get('redirect_uri')!);
  // Sent without a session: the callback only opens `state`, and leaves the check of the session
  // to the route it leads to.
  const answered = (code: string) => open(`${pathname}?state=${state}&code=${code}`, { token: '' });

  const back = (await answered('c1')).headers.location as string;
  // The address was sealed together with its query, so `from=here` survives and `state` and `code`
  // are added behind it.
  expect(back).toMatch(/^http:\/\/base\.localhost:3000\/api\/v1\/users\/me\/oauth\/asana\?from=here&state=/);
  const path = back.slice('http://base.localhost:3000'.length);
  expect((await open(path, ann)).body).toContain('data-message="for c1"');
  // Another program at this host name may have put its own account's cookie there.
  expect((await ann.call('GET users/me')).tokens).toEqual({});
  // The page has asked for its cookie meanwhile.
  const answer = await ann.send('GET auth/currentuser', { query: { setCookie: true } });
  // The cookie holds a different token from the one Ann registered with, yet both name the same
  // session, so its hash still matches the one in `state`.
  const [, token = ''] = /access_token=(.*?);/.exec(answer.headers.get('set-cookie')!)!;
  expect(token).not.toBe(ann.token);
  expect((await open(path, { token })).body).toContain('data-message="for c1"');
  // Bob's session hash differs from the sealed one, which `redeemCode` notices before it asks the
  // service for anything.
  expect((await open(path, bob)).statusCode).toBe(403);
  expect((await open(path.replace('c1', 'stale'), ann)).statusCode).toBe(403);
  // With an `x` in front, `state` no longer yields an attempt, so there is no client name that
  // could match.
  expect((await open(`${path}x`.replace('state=', 'state=x'), ann)).statusCode).toBe(403);
  // An attempt lasts 15 minutes; after 16 the route and the callback both find it expired.
  clock.advance(16 * 60_000);
  expect([(await open(path, ann)).statusCode, (await answered('c1')).statusCode]).toEqual([403, 403]);
});

// `eve.example` is neither loopback nor under `.localhost`, so the address to return to comes from
// the settings, whatever host the request names.
test('a made-up host does not get the answer', async () => {
  const server = await useTestServer({ importServices: { asana: await outsideService() } });
  const { token } = await server.register('Eve');
  const app = await createHttpApp(server.context);
  const open = (url: string) =>
    app.inject({ url, headers: { host: 'eve.example:3000' }, cookies: { access_token: token } });
  const begun = new URL((await open('/api/v1/users/me/oauth/asana')).headers.location as string);
  const state = encodeURIComponent(begun.searchParams.get('state')!);
  const back = await open(`/api/v1/connections/callback?state=${state}&code=c1`);
  expect(back.headers.location).toContain(`${server.context.settings.publicUrl}/api/v1/users/me/oauth/asana?state=`);
});

test('the phone app redeems the answer that a link brings it, and the link leads to no other app', async () => {
  const server = await useTestServer({ importServices: { mstodo: await outsideService() } });
  server.settings.publicUrl = 'https://lists.example.net';
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const begin = (returnUrl: string) => ann.call('POST imports/mstodo/sign-ins', { body: { returnUrl } });
  // The second differs from the accepted address below only in its path: the right scheme alone is
  // not enough.
  for (const returnUrl of ['other:///integrations/mstodo', 'listsexample:///login', 'https://lists.example.net/', 'x'])
    await expect(begin(returnUrl)).rejects.toMatchObject({ statusCode: 400 });

  const returnUrl = 'listsexample:///integrations/mstodo';
  const state = new URL((await begin(returnUrl)).url).searchParams.get('state')!;
  const app = await createHttpApp(server.context);
  // The `=` inside the code shows that it survives being put into an address and read out again.
  const callback = await app.inject({ url: '/api/v1/connections/callback', query: { state, code: 'c=1' } });
  const back = new URL(callback.headers.location as string);
  expect(back.href.split('?')[0]).toBe(returnUrl);
  const answer = { body: { state: back.searchParams.get('state')!, code: back.searchParams.get('code')! } };
  // Being refused uses nothing up: the attempt lives in `state` itself, so Ann can redeem the same
  // answer afterwards.
  expect(await bob.outcome('POST imports/mstodo/tokens', answer)).toBe('A5');
  const { token } = await ann.call('POST imports/mstodo/tokens', answer);
  // What the app receives is a handle, which has to be opened in Ann's name to give the service's
  // token.
  expect(secretOfHandle({ ...server.context, user: ann.user }, token)).toBe('for c=1');
});

test("a token's stand-in shows nothing of it, and serves its owner alone for an hour", async () => {
  const clock = new TestClock();
  const { context } = await useTestServer({ clock });
  // Nobody needs to register, as a handle depends on the user's id and not on a session.
  const [ann, bob] = [1, 2].map(id => ({ ...context, user: { id } }));
  const handle = tokenHandle(ann!, 'refresh-me');
  expect(Buffer.from(handle, 'base64').toString()).not.toContain('refresh');
  expect(secretOfHandle(ann!, handle)).toBe('refresh-me');
  expect(() => secretOfHandle(bob!, handle)).toThrow('connect again');
  // A handle lasts 60 minutes, so at 61 its owner gets the same refusal as Bob.
  clock.advance(61 * 60_000);
  expect(() => secretOfHandle(ann!, handle)).toThrow('connect again');
});
