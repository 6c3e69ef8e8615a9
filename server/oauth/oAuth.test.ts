import * as openid from 'openid-client';
import { expect, test } from 'vitest';
import { HOUR, MINUTE } from '@/shared/dates/zonedTime';
import type { OAuthClientDetails } from '@/shared/requests/oAuthRequests';
import { users } from '../accounts/users';
import { testPassword } from '../testing/startTestServer';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';

const redirectUri = 'https://app.example/back?tenant=1';
const refused = { error: 'invalid_grant' };

/** Dev has registered an app, which is played by an independent library over the network. Ann may let it in. */
async function setUp(details: OAuthClientDetails = {}, authentication = openid.ClientSecretPost) {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const issuer = await server.listen();
  const [dev, ann] = [await server.register('Dev'), await server.register('Ann')];
  const body = { clientName: 'App', redirectUri, ...details };
  const { clientId, clientSecret } = await dev.call('POST oauth/clients', { body });

  function appWith(id: string, secret: string) {
    const base = `${issuer}/api/v1/oauth`;
    const endpoints = { issuer, authorization_endpoint: `${base}/authorize`, token_endpoint: `${base}/token` };
    const app = new openid.Configuration(endpoints, id, {}, authentication(secret));
    openid.allowInsecureRequests(app);
    return app;
  }
  const app = appWith(clientId, clientSecret);
  const open = (query: Record<string, string> = {}) =>
    fetch(openid.buildAuthorizationUrl(app, query), { redirect: 'manual' });
  async function ask(query?: Record<string, string>) {
    const [page, requestKey = ''] = (await open(query)).headers.get('location')!.split('?requestKey=');
    expect(page).toBe(`${issuer}/authorize`);
    return { requestKey };
  }
  const allow = async (query?: Record<string, string>) =>
    new URL((await ann.call('POST oauth/authorize', { body: await ask(query) })).redirectUri);
  const connect = async () => openid.authorizationCodeGrant(app, await allow());
  const use = ({ access_token }: { access_token: string }) => server.callerWith(access_token).outcome('GET users/me');
  const refresh = ({ refresh_token }: { refresh_token?: string }) => openid.refreshTokenGrant(app, refresh_token!);
  const params = { clientId };
  return { server, clock, dev, ann, params, clientSecret, app, appWith, open, ask, allow, connect, use, refresh };
}

type Scene = Awaited<ReturnType<typeof setUp>>;

test.each([
  ['in the body', openid.ClientSecretPost],
  ['by HTTP Basic', openid.ClientSecretBasic],
])('an app with its secret %s is let in, reads lists for an hour, and refreshes', async (_, authentication) => {
  const { clock, ann, app, ask, use, refresh } = await setUp({}, authentication);
  const state = 'a&b=c ü';
  const request = await ask({ state, redirect_uri: `${redirectUri}&step=2` });
  const shown = await ann.call('GET oauth/requestData/:requestKey', { params: request });
  expect(shown).toMatchObject({ client: { name: 'App', url: null, isFirstParty: false }, hasExistingToken: false });
  expect(Object.fromEntries(new URL(shown.redirectUri).searchParams)).toEqual({ tenant: '1', step: '2', state });

  const back = new URL((await ann.call('POST oauth/authorize', { body: request })).redirectUri);
  expect(await ann.outcome('POST oauth/authorize', { body: request })).toBe('OAUTH1');
  const tokens = await openid.authorizationCodeGrant(app, back, { expectedState: state });
  const folders = new URL('/api/v1/users/me/workspacesWithLists', app.serverMetadata().issuer);
  const read = await openid.fetchProtectedResource(app, tokens.access_token, folders, 'GET');
  expect(await read.json()).toMatchObject([{ lists: [{ id: ann.inbox.id }] }]);
  expect([tokens.expires_in, read.headers.get('x-ratelimit-remaining')]).toEqual([3600, '199']);
  expect(await ann.call('GET oauth/requestData/:requestKey', { params: await ask({ prompt: 'none' }) })).toMatchObject({
    prompt: 'none',
    hasExistingToken: true,
  });

  clock.advance(HOUR);
  const [second, third] = [await refresh(tokens), await refresh(tokens)];
  expect([await use(tokens), await use(second), await use(third)]).toEqual(['A1', 'ok', 'ok']);
});

test('a code works for a minute, for its own app, and once: a second use ends its tokens', async () => {
  const { server, clock, dev, ann, params, app, appWith, ask, allow, use, clientSecret } = await setUp();
  const [late, unanswered] = [await allow(), await ask()];
  clock.advance(MINUTE);
  await expect(openid.authorizationCodeGrant(app, late)).rejects.toMatchObject(refused);
  clock.advance(HOUR);
  expect(await ann.outcome('POST oauth/authorize', { body: unanswered })).toBe('OAUTH1');

  const back = await allow();
  const other = await dev.call('POST oauth/clients', { body: { clientName: 'Other', redirectUri } });
  const code = back.searchParams.get('code')!;
  const body = { grant_type: 'access_token', code, client_id: params.clientId, client_secret: clientSecret };
  for (const [difference, error] of [
    [{ client_secret: undefined }, 'invalid_client'],
    [{ client_secret: other.clientSecret }, 'invalid_client'],
    [{ client_id: other.clientId, client_secret: other.clientSecret }, 'invalid_grant'],
    [{ redirect_uri: 'https://app.example/other' }, 'invalid_grant'],
    [{ code_verifier: 'never announced' }, 'invalid_grant'],
    [{ code: [code] }, 'invalid_request'],
    [{ grant_type: 'password' }, 'unsupported_grant_type'],
  ] as const)
    expect(await server.guest.outcome('POST oauth/token', { body: { ...body, ...difference } })).toBe(error);

  const tokens = await (await server.guest.send('POST oauth/token', { body })).json();
  const otherApp = appWith(other.clientId, other.clientSecret);
  await expect(openid.refreshTokenGrant(otherApp, tokens.refresh_token)).rejects.toMatchObject(refused);
  expect(await use(tokens)).toBe('ok');
  await expect(openid.authorizationCodeGrant(app, back)).rejects.toMatchObject(refused);
  expect(await use(tokens)).toBe('A1');
});

test('a public app needs PKCE, and its refresh token works once', async () => {
  const { app, open, allow, use, refresh } = await setUp({ isPublic: true }, openid.None);
  const pkceCodeVerifier = openid.randomPKCECodeVerifier();
  const code_challenge = await openid.calculatePKCECodeChallenge(pkceCodeVerifier);
  for (const query of [undefined, { code_challenge, code_challenge_method: 'plain' }])
    expect((await open(query)).status).toBe(400);

  const back = await allow({ code_challenge, code_challenge_method: 'S256' });
  for (const checks of [{}, { pkceCodeVerifier: code_challenge }])
    await expect(openid.authorizationCodeGrant(app, back, checks)).rejects.toMatchObject(refused);
  const first = await openid.authorizationCodeGrant(app, back, { pkceCodeVerifier });
  const third = await refresh(await refresh(first));
  expect(await use(third)).toBe('ok');
  await expect(refresh(first)).rejects.toMatchObject(refused);
  expect(await use(third)).toBe('A1');
});

test('a faulty request is shown as a page, and leads nowhere', async () => {
  const { open } = await setUp();
  const faults: Record<string, string>[] = [
    { client_id: '1' },
    { response_type: 'token' },
    ...[
      'https://app.example/back',
      'https://app.example/back?tenant=2',
      'https://app.example/back?tenant=1&tenant=2',
      'https://app.example/back?tenant=1#x',
      'https://app.example/back/../other?tenant=1',
      'https://app.example.evil.example/back?tenant=1',
      'https://app.example@evil.example/back?tenant=1',
      'http://app.example/back?tenant=1',
      'back',
    ].map(redirect_uri => ({ redirect_uri })),
  ];
  for (const query of faults) {
    const { status, headers } = await open(query);
    expect([query, status, headers.get('content-type')]).toEqual([query, 400, 'text/html; charset=utf-8']);
  }
});

const newPassword = { oldPassword: testPassword, newPassword: 'red7cherries', newPasswordConfirmation: 'red7cherries' };

test.each<[string, (scene: Scene) => Promise<unknown>]>([
  ['revoking', ({ ann, params }) => ann.call('DELETE users/me/oauth/client-access/:clientId', { params })],
  ['a new password', ({ ann }) => ann.call('PUT users/me/changePassword', { body: newPassword })],
  ['deleting the app', ({ dev, params }) => dev.call('DELETE oauth/clients/:clientId', { params })],
  ["deleting the app's owner", ({ dev }) => dev.call('DELETE users/me', { body: { password: testPassword } })],
])('%s ends tokens and codes', async (_, end) => {
  const scene = await setUp();
  const [tokens, back] = [await scene.connect(), await scene.allow()];
  await end(scene);

  expect(await scene.use(tokens)).toBe('A1');
  await expect(scene.refresh(tokens)).rejects.toMatchObject({ status: 400 });
  await expect(openid.authorizationCodeGrant(scene.app, back)).rejects.toMatchObject({ status: 400 });
});

test('a token is no session, and no secret is stored, shown or exported', async () => {
  const { server, dev, ann, ask, connect, clientSecret } = await setUp();
  const { api_key } = await ann.call('PUT users/me/apikey');
  const [tokens, request] = [await connect(), await ask()];
  const app = server.callerWith(tokens.access_token);
  expect(await app.outcome('POST oauth/authorize', { body: request })).toBe('A5');
  expect(await app.outcome('GET users/me/personal-data')).toBe('A5');
  const user = await app.send('GET auth/currentuser', { query: { setCookie: true } });
  expect(user.headers.has('set-cookie')).toBe(false);

  const shown = JSON.stringify([
    await user.json(),
    await ann.call('GET users/me/oauth/clients-with-access'),
    await ann.call('GET users/me/personal-data'),
    await dev.call('GET users/me/personal-data'),
  ]);
  const { db } = server.context;
  const stored = db
    .column<string>("SELECT name FROM sqlite_schema WHERE type = 'table'")
    .map(name => db.all(`SELECT * FROM ${name}`));
  expect(shown).not.toMatch(/Hash/);
  for (const secret of [api_key, clientSecret, tokens.access_token, tokens.refresh_token, request.requestKey])
    expect(shown + JSON.stringify(stored)).not.toContain(secret);
});

test("only its owner changes an app, whose addresses are the web's or none", async () => {
  const { dev, ann, params, appWith, connect, refresh } = await setUp({
    clientUrl: 'app.example:8443/about',
    privacyPolicyUrl: '',
  });
  expect(await dev.call('GET users/me/oauth/clients')).toMatchObject([
    { url: 'https://app.example:8443/about', privacyPolicyUrl: null },
  ]);
  for (const key of ['redirectUri', 'clientUrl', 'privacyPolicyUrl', 'termsOfServiceUrl'])
    for (const address of [
      'javascript:alert(1)',
      ' java\nscript:alert(1)',
      'myapp://back',
      '/login',
      'https://a@b.example',
    ])
      expect(await dev.outcome('PUT oauth/clients/:clientId', { params, body: { [key]: address } }), address).toBe(
        'C1',
      );
  for (const name of [
    'PUT oauth/clients/:clientId',
    'DELETE oauth/clients/:clientId',
    'DELETE oauth/secrets/:clientId',
  ] as const)
    expect(await ann.outcome(name, { params, body: {} })).toBe('C2');

  const tokens = await connect();
  const { clientId, clientSecret } = await dev.call('DELETE oauth/secrets/:clientId', { params });
  await expect(refresh(tokens)).rejects.toMatchObject({ error: 'invalid_client' });
  await openid.refreshTokenGrant(appWith(clientId, clientSecret), tokens.refresh_token!);
});

test('staff alone look after first-party apps, which return to their exact address', async () => {
  const { server, dev, ann, params: devs, open, ask } = await setUp();
  const body = { clientName: 'Ours', redirectUri };
  expect(await ann.outcome('POST admin/oauth/first-party-clients', { body })).toBe('A5');
  users(server.context).update(ann.id, { isSuperAdmin: true });
  const { clientId } = await ann.call('POST admin/oauth/first-party-clients', { body });
  const headers = { 'voxnik-api-key': (await ann.call('PUT users/me/apikey')).api_key! };
  expect(await server.guest.outcome('GET admin/oauth/first-party-clients', { headers })).toBe('A5');

  const { client } = await dev.call('GET oauth/requestData/:requestKey', {
    params: await ask({ client_id: clientId }),
  });
  expect([client.isFirstParty, await ann.call('GET admin/oauth/first-party-clients')]).toEqual([true, [client]]);
  expect((await open({ client_id: clientId, redirect_uri: `${redirectUri}&next=x` })).status).toBe(400);
  const remove = (person: typeof ann, params: object) =>
    person.outcome('DELETE oauth/clients/:clientId', { params: { ...params } });
  expect([await remove(dev, { clientId }), await remove(ann, devs), await remove(ann, { clientId })]).toEqual([
    'C2',
    'C2',
    'ok',
  ]);
});
