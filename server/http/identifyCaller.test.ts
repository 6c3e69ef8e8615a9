import { expect, test } from 'vitest';
import { requests } from '@/shared/requests/requests';
import { rooms } from '@/shared/requests/socketMessages';
import { hashOf } from '../core/secrets';
import { openList } from '../entries/testing/openList';
import { addWithFile, formWith } from '../files/testing/upload';
import { createCaller } from '../testing/createCaller';
import { testPassword, type TestServer } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { routes } from './route';

/** Signs in at `origin`. */
async function signInAt(server: TestServer, origin: string, { email }: { email: string }) {
  const at = createCaller((path, init) => server.fetch(origin + path, init));
  const response = await at.send('POST auth/login', { body: { emailOrUsername: email, password: testPassword } });
  const { token } = await response.json();
  const setCookie = response.headers.get('set-cookie')!;
  return { token, setCookie, cookie: setCookie.split(';')[0]! };
}

test.each([
  ['https://todo.example.org', true],
  ['http://localhost', false],
  ['http://base.localhost', false],
  ['http://192.168.1.5', false],
  ['http://[::1]', false],
  ['https://todo.example.org:8443', false],
  // A proxy may leave out the port.
  ['https://nas', false],
])('at %s the cookie holds the token: %s', async (origin, isToken) => {
  const server = await useTestServer({ publicUrl: 'https://nas:8443' });
  const { token, setCookie } = await signInAt(server, origin, await server.register('Ann'));
  expect([setCookie.includes(token), !setCookie.includes('HttpOnly')]).toEqual([isToken, isToken]);
});

test('the cookie that other programs get opens files, and nothing that needs a token', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const other = await signInAt(server, 'http://localhost:3000', ann);
  const { file } = await addWithFile(ann, await openList(ann), formWith('secret', 'a.txt'));
  const { token, cookie } = await signInAt(server, 'http://localhost:3000', ann);
  const open = (sent: string) =>
    server.guest.outcome('GET files/:fileAllId', { params: { fileAllId: file.id }, headers: { cookie: sent } });
  // Browsers that signed in earlier still have the token in theirs.
  expect([await open(cookie), await open(`access_token=${token}`)]).toEqual(['ok', 'ok']);
  expect([await open(`${cookie}x`), await open(cookie.replace(/\..*\./, `.${hashOf(other.token)}.`))]).toEqual([
    'S2',
    'S2',
  ]);

  const stolen = cookie.split('=')[1]!;
  const admitted = [];
  for (const { name, needsUser, acceptsCookie } of routes(server.context)) {
    if (!needsUser || requests[name].base === '/api/scim/v2') continue;
    const params = Object.fromEntries([...name.matchAll(/:(\w+)/g)].map(([, key]) => [key, ann.inbox.id]));
    const asToken = await server.callerWith(stolen).outcome(name, { params });
    const asCookie = await server.guest.outcome(name, { params, headers: { cookie } });
    if (!/^(A1|page 401)$/.test(asToken) || (!acceptsCookie && asCookie !== 'S2'))
      admitted.push([name, asToken, asCookie]);
  }
  expect(admitted).toEqual([]);

  const heard: unknown[] = [];
  const socket = server.connect(message => heard.push(message));
  socket.send({ messagetype: 'rooms', action: 'join', rooms: [rooms.user(ann.id)], accessToken: stolen });
  await ann.createList('Secret');
  server.flushPushes();
  expect(JSON.stringify(heard)).not.toContain('Secret');

  await server.callerWith(token).call('POST auth/logout');
  expect(await open(cookie)).toBe('S2');
});

test("where two apps share a name, one's sign-out leaves the other's cookie", async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const [first, second] = [
    await signInAt(server, 'http://10.0.0.5:3000', ann),
    await signInAt(server, 'http://10.0.0.5:3001', ann),
  ];
  const signOut = async ({ token }: typeof first) =>
    (await server.callerWith(token).send('POST auth/logout', { headers: { cookie: second.cookie } })).headers.get(
      'set-cookie',
    );
  expect(await signOut(first)).toBe(null);
  expect(await signOut(second)).toContain('access_token=;');
});
