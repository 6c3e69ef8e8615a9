import { ServerResponse } from 'node:http';
import { Readable } from 'node:stream';
import { setTimeout as pause } from 'node:timers/promises';
import { partition } from 'es-toolkit';
import { expect, onTestFinished, test, vi } from 'vitest';
import { type RequestName, requests } from '@/shared/requests/requests';
import { change } from '../core/change';
import { addMember } from '../organizations/membership';
import { found } from '../organizations/testing/found';
import { type TestServer, testPassword } from '../testing/startTestServer';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { createHttpApp } from './createHttpApp';
import type { Exchange } from './identifyCaller';
import { routes } from './route';

/** Written down apart from the table of requests, so that a slip in that table shows. */
const forAnybody =
  /^\w+ (auth\/|oauth\/token|organization-invites|emails\/:emailAllId\/verify)|^GET (setup|trello|connections\/callback|oauth\/authorize|elementcategories|templates|backgrounds(\/:backgroundId)?$|files\/|lists\/:listUuid\/ical|organizations\/:samlOrganizationId\/saml\/metadata)|^POST users\/me\/entries($|\/calendar)/;
const forReaders = [
  /^GET (?!webhooks)/,
  /^POST lists\/:listAllId\/(entries\/filter|filter\/listEntryIds|(entries|activities)\/sync|category-sort-orders)/,
  /^\w+ users\/me\/(subscriptions|lists\/:listAllId\/(entries\/:entryAllId\/)?tags|lists\/:listAllId\/views\/preferred)/,
  /^PUT lists\/:listAllId\/views\/:viewAllId$/,
  /^POST clone\/(list|workspace)\//,
  /^PUT lists\/:listAllId\/moveToList\//,
  /^DELETE \w+\/:\w+\/(accesses|users)\/:\w+$/,
];

test('every route lets in exactly those who may', async () => {
  const server = await useTestServer();
  const [owner, reader, stranger] = await Promise.all([
    server.register('Owner'),
    server.register('Reader'),
    server.register('Stranger'),
  ]);
  const { organizationId } = found(server, owner);
  change(server.context, { user: null, appType: 'todos' }, c => addMember(c, organizationId, reader.id));
  const wrong: string[] = [];
  let place = {};
  let isTouched = true;

  async function sharePlace() {
    const { id } = await owner.call('POST workspaces', { body: { name: 'Work' } });
    const { id: listAllId } = await owner.createList('Plans', id);
    await owner.call('POST workspaces/:workspaceAllId/accesses', {
      params: { workspaceAllId: id },
      body: { userId: reader.id, userUuid: reader.user.uuid, roleId: 'readOnlyWorkspaceUser' },
    });
    return { workspaceAllId: id, listAllId };
  }

  const [reads, writes] = partition(routes(server.context), ({ name }) => name.startsWith('GET '));
  for (const { name } of [...reads, ...writes]) {
    const params = Object.fromEntries([...name.matchAll(/:(\w+)/g)].map(([, key]) => [key, 999_999]));
    const expectOf = async (who: string, caller: typeof server.guest | typeof owner, isRight: RegExp) => {
      const outcome = await caller.outcome(name, { params });
      if (!isRight.test(outcome)) wrong.push(`${name}: ${who} got ${outcome}`);
    };
    const admitted = /^(?!S1|S2|A7)/;
    const isScoped = /:(list|workspace)AllId/.test(name);
    if (isScoped) {
      // What a request may have changed or deleted serves no further one.
      if (isTouched) place = await sharePlace();
      isTouched = !name.startsWith('GET ');
      Object.assign(params, place);
      await expectOf('a stranger', stranger, /^C2$/);
      await expectOf('a reader', reader, forReaders.some(rule => rule.test(name)) ? admitted : /^A7$/);
    }
    if (/^\w+ organizations\/:organizationId/.test(name)) {
      Object.assign(params, { organizationId });
      await expectOf('a stranger', stranger, /^C2$/);
      await expectOf('a member', reader, /^GET .*accesses$/.test(name) ? admitted : /^A7$/);
    }
    await expectOf('a guest', server.guest, forAnybody.test(name) ? /^(?!S1)/ : /^(S2|(page|scim) 401)$/);
    if (name !== 'POST auth/logout') await expectOf('the owner', owner, admitted);
  }
  expect(wrong).toEqual([]);
});

test('nothing that changes a list is open to its visitors', () => {
  const published = (Object.keys(requests) as RequestName[]).filter(name => requests[name].orPublished);
  expect(published.filter(name => !forReaders.slice(0, 2).some(rule => rule.test(name)))).toEqual([]);
});

test.each([
  ['broken JSON', '{"name":', 'C1'],
  ['no body', undefined, 'C5'],
  ['a list', '[]', 'C1'],
  ['a text', '"name"', 'C1'],
  ['a wrong type', '{"name":true}', 'C1'],
  ['a poisoned prototype', '{"name":"a","__proto__":{"x":1}}', 'C1'],
  ['a malformed uuid', '{"name":"a","uuid":"../x"}', 'C1'],
  ['too much', JSON.stringify({ name: 'x'.repeat(17 * 1024 ** 2) }), 'C1'],
])('%s is refused in the documented form', async (_, body, code) => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const headers = { authorization: `Bearer ${ann.token}`, 'content-type': 'application/json' };
  const response = await server.fetch('/api/v1/workspaces', { method: 'POST', headers, body });

  const text = expect.any(String);
  expect(await response.json()).toMatchObject({
    error: { code, statusCode: response.status, name: text, description: text, message: text },
  });
  expect(await ann.call('GET users/me/workspacesWithLists')).toHaveLength(1);
});

test('the cookie alone opens nothing, and a dead token is not taken for a guest', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const params = { listAllId: ann.inbox.shortId };

  expect(await server.guest.outcome('GET users/me', { headers: { cookie: `access_token=${ann.token}` } })).toBe('S2');
  expect(await server.callerWith('dead').outcome('GET lists/:listAllId', { params })).toBe('A1');
  expect(await server.callerWith('dead').outcome('GET auth/currentuser')).toBe('A1');
  expect(await server.callerWith('dead').outcome('GET elementcategories')).toBe('ok');
  expect(await (await server.guest.send('GET auth/currentuser')).text()).toBe('null');
});

test('guessing and API keys are limited, a session is not', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock, signInLimit: 3 });
  const ann = await server.register('Ann');
  const guess = () => server.guest.outcome('POST auth/login', { body: { emailOrUsername: ann.email, password: 'x' } });
  expect([await guess(), await guess(), await guess()]).toEqual(['A2', 'A2', 'D2']);
  clock.advance(60_000);
  expect(await guess()).toBe('A2');

  const { api_key: oldKey } = await ann.call('PUT users/me/apikey');
  const { api_key: key } = await ann.call('PUT users/me/apikey');
  const withKey = (used: string | null) =>
    server.guest.outcome('GET users/me', { headers: { 'Voxnik-API-Key': used! } });
  const many = (send: () => Promise<string>) => Promise.all(Array.from({ length: 201 }, send));
  expect(await withKey(oldKey)).toBe('A6');
  expect((await many(() => withKey(key))).filter(outcome => outcome !== 'ok')).toEqual(['D2']);
  expect(new Set(await many(() => ann.outcome('GET users/me')))).toEqual(new Set(['ok']));
});

test('a program can neither take the account over nor read its secrets', async () => {
  const takesOver =
    /emails(?!.*verify)|changePassword|twofactor|apikey|me\/tokens|^POST oauth\/authorize|^(PUT|DELETE) .*oauth|admin\/|^POST organizations.*(accesses|users|subgroups)$(?<!organizationId\/users)|^DELETE users\/me(\/app-instances)?$/;
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const save = { 'voxnik-save': 'phone 1' };
  await ann.call('PUT users/me/tokens', { body: { asana_token: 'foreign-token' } });
  await ann.send('PUT users/me/apikey', { headers: save });
  const key = (await ann.call('GET users/me')).api_key!;
  const headers = { 'voxnik-api-key': key };

  for (const { name } of routes(server.context).filter(({ name }) => takesOver.test(name)))
    expect(await server.guest.outcome(name, { headers }), name).toBe('A5');
  const repeated = await server.guest.send('GET users/me', { headers: { ...headers, ...save } });
  expect(repeated.ok).toBe(true);
  expect(await repeated.text()).not.toMatch(new RegExp(`${key}|foreign-token`));
});

test("an organization's permission is checked on the organization of the path", async () => {
  const server = await useTestServer();
  const [ann, eve] = [await server.register('Ann'), await server.register('Eve')];
  const { organizationId } = found(server, ann);
  const other = found(server, eve, 'Other', 'other.example');
  const ask = (id: number | string) =>
    ann.outcome('PUT organizations/:organizationId/scim/secret', { params: { organizationId: id } });
  expect([await ask(organizationId), await ask(other.organizationId), await ask('x')]).toEqual(['ok', 'C2', 'C2']);
});

test('a page shows what it is given, and a refusal, as text', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const page = { text: '<img src=x>', messageToOpener: '"><img src=x>' };
  routes(server.context).find(({ name }) => name === 'GET users/me/oauth/asana')!.handle = () => page;
  const app = await createHttpApp(server.context);
  const url = '/api/v1/users/me/oauth/asana';
  const [shown, refused] = [await app.inject({ url, cookies: { access_token: ann.token } }), await app.inject({ url })];

  expect(shown.body).toContain('data-message="&quot;&gt;&lt;img src=x&gt;"');
  expect(shown.body).not.toContain('<img');
  expect([refused.statusCode, refused.headers['content-type']]).toEqual([401, 'text/html; charset=utf-8']);
});

test('a web form is refused where the table does not allow one', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const body = new URLSearchParams({ emailOrUsername: ann.email, password: testPassword });
  expect((await server.fetch('/api/v1/auth/login', { method: 'POST', body })).status).toBe(400);
});

/** For the running test alone: all servers share the routes. */
function replaceHandler(server: TestServer, name: RequestName, handle: (c: { http: Exchange }) => unknown) {
  const route = routes(server.context).find(each => each.name === name)!;
  const spy = vi.spyOn(route, 'handle').mockImplementation(handle);
  onTestFinished(() => spy.mockRestore());
}

test('whoever does not take a long answer waits for the next one, and nobody else does', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  replaceHandler(server, 'GET users/me/workspacesWithLists', () => ['x'.repeat(20_000_000)]);
  server.context.settings.memory = 100_000_000;
  const address = `${await server.listen()}/api/v1/users/me/workspacesWithLists`;
  const ask = ({ token }: typeof ann) =>
    fetch(address, { headers: { authorization: `Bearer ${token}`, 'accept-encoding': 'identity' } });

  const untaken = await ask(ann);
  let isAnswered = false;
  const next = ask(ann).finally(() => (isAnswered = true));
  expect(await (await ask(bob)).text()).toHaveLength(20_000_004);
  expect(isAnswered).toBe(false);
  await untaken.text();
  expect((await next).status).toBe(200);
});

test('a paused download goes on, while an answer that fills the memory is given up after a while', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const { setTimeout } = ServerResponse.prototype;
  const spy = vi.spyOn(ServerResponse.prototype, 'setTimeout').mockImplementation(function (this: ServerResponse) {
    return setTimeout.call(this, 50);
  });
  onTestFinished(() => spy.mockRestore());
  const part = 'x'.repeat(1_000_000);
  const parts = Array<string>(40).fill(part);
  const address = `${await server.listen()}/api/v1/users/me/workspacesWithLists`;
  const pauseIn = async (answer: () => unknown) => {
    replaceHandler(server, 'GET users/me/workspacesWithLists', ({ http }) => {
      http.reply.type('application/scim+json');
      return answer();
    });
    const headers = { authorization: `Bearer ${ann.token}`, 'accept-encoding': 'identity' };
    const response = await fetch(address, { headers });
    expect(response.headers.get('content-type')).toBe('application/scim+json');
    await pause(500);
    return response.text();
  };
  expect(await pauseIn(() => Readable.from(parts))).toHaveLength(40_000_000);
  await expect(pauseIn(() => parts)).rejects.toThrow('terminated');
});

test('pasted files that fill the memory are taken in one after the other', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  let running = 0;
  const atOnce: number[] = [];
  replaceHandler(server, 'POST files', async () => {
    atOnce.push(++running);
    await new Promise(resolve => setTimeout(resolve, 20));
    running--;
    if (atOnce.length === 1) throw new Error('The first one fails.');
    return [];
  });
  const consoleSpy = vi.spyOn(console, 'error').mockImplementation(() => {});
  onTestFinished(() => consoleSpy.mockRestore());
  const body = { files: [{ data: 'x'.repeat(17 * 1024 ** 2) }] };
  await Promise.all([1, 2, 3].map(() => ann.outcome('POST files', { body })));
  expect(atOnce).toEqual([1, 1, 1]);
});
