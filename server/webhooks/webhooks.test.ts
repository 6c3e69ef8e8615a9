import { expect, onTestFinished, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { HOUR, MINUTE } from '@/shared/dates/zonedTime';
import { valueKey } from '@/shared/records/entry';
import type { Webhook } from '@/shared/records/access';
import { openList } from '../entries/testing/openList';
import { createCaller } from '../testing/createCaller';
import { type TestPerson, testPassword } from '../testing/startTestServer';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { useReceiver } from './testing/useReceiver';

async function start() {
  const receiver = await useReceiver();
  const { host } = receiver;
  const clock = new TestClock();
  const server = await useTestServer({ clock, allowedPrivateHosts: ['127.0.0.1'] });
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  const party = await openList(ann, 'Party');
  const { access } = await ann.share(party.list, bob, 'listUser');
  const register = (person: TestPerson, path: string, body: Partial<Webhook> = { listId: party.list.id }) =>
    person.call('POST webhooks', { body: { triggerType: 0, url: `http://${host}/${path}`, ...body } });
  const waiting = () => server.context.db.column<number>('SELECT dueAt FROM webhookCalls');

  /** What has arrived since the last look, once no call is due. */
  async function heard() {
    await expect.poll(() => waiting().filter(dueAt => dueAt <= clock.now())).toEqual([]);
    return receiver.heard.splice(0).sort();
  }
  return { server, clock, ann, bob, party, access, host, receiver, register, waiting, heard };
}

test('each webhook hears of its own kind of news, in its own place', async () => {
  const { ann, bob, party, register, heard } = await start();
  const listId = party.list.id;
  const cake = await party.add('Cake');
  await bob.call('POST users/me/subscriptions/lists/:listAllId/entries/:entryAllId', {
    params: party.at(cake),
    body: {},
  });
  await register(ann, 'items');
  await register(ann, 'folder', { workspaceId: ann.folder.id });
  await register(bob, 'anywhere', {});
  await register(ann, 'changes', { listId, triggerType: 3 });
  await register(ann, 'comments', { listId, triggerType: 4 });
  await register(ann, 'cake', { listId, listEntryId: cake.id, triggerType: 1 });
  await register(ann, 'anns-news', { triggerType: 2 });
  await register(bob, 'bobs-news', { triggerType: 2 });

  await party.add('Music');
  expect(await heard()).toEqual(['/anywhere Music', '/changes change', '/folder Music', '/items Music']);
  await (await openList(ann)).add('Private');
  expect(await heard()).toEqual(['/folder Private']);
  await ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
    params: party.at(cake),
    body: { message: 'Lemon?' },
  });
  expect(await heard()).toEqual(['/bobs-news Lemon?', '/cake Lemon?', '/comments Lemon?']);
});

test('a channel in Teams gets a card that tells what happened, in which list', async () => {
  const { server, ann, party, register, heard } = await start();
  const channel = { listId: party.list.id, provider: 'msteams', triggerType: 1 };
  await register(ann, 'channel', channel);
  const cake = await party.add('*Cake*');
  const place = `in [Party](${server.settings.publicUrl}/c/${party.list.shortId})`;
  expect(await heard()).toEqual([`/channel Item created: \\*Cake\\*,${place},Ann created \\*Cake\\*.`]);
  await ann.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
    params: party.at(cake),
    body: { message: 'Lemon?' },
  });
  expect(await heard()).toEqual([
    `/channel New comment on \\*Cake\\*,${place},Ann commented on \\*Cake\\* in collection Party: Lemon?`,
  ]);

  const ofPerson = { ...channel, triggerType: 2, url: 'https://1.1.1.1' };
  expect(await ann.outcome('POST webhooks', { body: ofPerson })).toBe(VoxnikErrorCodes.BAD_REQUEST.code);
});

test('a refused call outlives a restart, and is given up after five tries', async () => {
  const { server, clock, ann, party, receiver, register, waiting, heard } = await start();
  await register(ann, 'items');
  receiver.status = 503;
  await party.add('Cake');
  expect(await heard()).toEqual(['/items Cake']);
  receiver.status = 204;
  await server.restart(() => clock.advance(MINUTE));
  expect(await heard()).toEqual(['/items Cake']);
  expect(waiting()).toEqual([]);

  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  onTestFinished(() => logged.mockRestore());
  receiver.status = 500;
  await party.add('Music');
  for (const pause of [0, MINUTE, 10 * MINUTE, HOUR, 6 * HOUR]) {
    clock.advance(pause);
    expect(await heard()).toEqual(['/items Music']);
  }
  expect(waiting()).toEqual([]);
  expect(logged).toHaveBeenCalledOnce();
});

test('tasks that have grown long since come in parts, each with tries of its own', async () => {
  const { clock, ann, party, receiver, register, heard } = await start();
  for (const title of ['Cake', 'Music', 'Games']) await party.add(title);
  await register(ann, 'items');
  receiver.status = 503;
  const copies = await ann.call('POST lists/:listAllId/entries/copy/filter', {
    params: party.params,
    body: { shouldCopyAll: true },
  });
  expect(await heard()).toEqual(['/items Cake,Music,Games']);
  const notes = valueKey(party.tagged('notes'), 'text');
  for (const copy of copies) await party.update(copy, { [notes]: 'ö'.repeat(600_000) });
  clock.advance(MINUTE);
  expect(await heard()).toEqual(['/items Cake,Music']);
  receiver.status = 204;
  clock.advance(10 * MINUTE);
  expect(await heard()).toEqual(['/items Cake,Music', '/items Games']);
});

test('very long records leave one at a time, and one that fills the memory is left out', async () => {
  const { server, clock, ann, bob, party, receiver, register, heard } = await start();
  const long = { [valueKey(party.tagged('notes'), 'text')]: '中'.repeat(1_000_000) };
  for (const person of [ann, bob]) await register(person, 'items');
  await party.add('Cake', long);
  expect(await heard()).toEqual(['/items Cake', '/items Cake']);
  expect(receiver.mostAtOnce).toBe(1);

  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  onTestFinished(() => logged.mockRestore());
  receiver.status = 503;
  await party.add('Music', long);
  expect(await heard()).toEqual(['/items Music', '/items Music']);
  server.settings.memory = 32 * 5_000_000;
  clock.advance(MINUTE);
  expect(await heard()).toEqual([]);
  expect(logged).toHaveBeenCalledTimes(2);
});

test('a waiting call does not leave once its creator has lost the list', async () => {
  const { clock, ann, bob, party, access, receiver, register, heard } = await start();
  await register(bob, 'bob');
  receiver.status = 503;
  await party.add('Cake');
  expect(await heard()).toEqual(['/bob Cake']);
  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { ...party.params, accessAllId: access.id },
  });
  await party.add('Music');
  clock.advance(MINUTE);
  expect(await heard()).toEqual([]);
});

test("a webhook and its address are its creator's alone", async () => {
  const { server, ann, bob, party, host, register, heard } = await start();
  const webhook = await register(bob, 'token', { listId: party.list.id, userId: ann.id });
  const params = { webhookId: webhook.id };
  expect(webhook).toMatchObject({ userId: bob.id, created_by: bob.id, url: `http://${host}/token` });
  expect(await ann.call('GET webhooks/list/:listAllId', { params: party.params })).toEqual([{ ...webhook, url: host }]);
  expect(JSON.stringify(server.context.db.all('SELECT * FROM webhooks'))).not.toContain('/token');
  expect(await ann.outcome('GET webhooks/:webhookId', { params })).toBe(VoxnikErrorCodes.FORBIDDEN.code);
  expect(await ann.outcome('DELETE webhooks/:webhookId', { params })).toBe(VoxnikErrorCodes.FORBIDDEN.code);
  await bob.call('DELETE webhooks/:webhookId', { params });
  await party.add('Cake');
  expect(await heard()).toEqual([]);

  for (const url of ['http://1.1.1.1', 'https://10.0.0.1', 'https://[::1]', 'file:///etc/passwd'])
    expect(await ann.outcome('POST webhooks', { body: { triggerType: 0, url } }), url).toBe(
      VoxnikErrorCodes.BAD_REQUEST.code,
    );
});

test("a program's webhooks end with its key or consent, and an outside app cannot read the others", async () => {
  const { server, ann, party, host, register, heard } = await start();
  const own = await register(ann, 'own');
  const { api_key: apiKey } = await ann.call('PUT users/me/apikey');
  await register({ ...ann, ...createCaller(server.fetch, { 'voxnik-api-key': apiKey! }) }, 'key');

  const { clientId, clientSecret } = await ann.call('POST oauth/clients', {
    body: { clientName: 'App', redirectUri: 'https://app.example' },
  });
  const asked = await ann.send('GET oauth/authorize', { query: { client_id: clientId } });
  const requestKey = new URL(asked.headers.get('location')!).searchParams.get('requestKey')!;
  const { redirectUri } = await ann.call('POST oauth/authorize', { body: { requestKey } });
  const code = new URL(redirectUri).searchParams.get('code')!;
  const body = { grant_type: 'authorization_code', code, client_id: clientId, client_secret: clientSecret };
  const tokens = await (await server.guest.send('POST oauth/token', { body })).json();
  const app = { ...ann, ...server.callerWith(tokens.access_token) };
  await register(app, 'app');
  const seen = await app.call('GET webhooks/list/:listAllId', { params: party.params });
  expect(seen.map(({ url }) => url)).toEqual([host, host, `http://${host}/app`]);
  expect(await app.outcome('DELETE webhooks/:webhookId', { params: { webhookId: own.id } })).toBe(
    VoxnikErrorCodes.FORBIDDEN.code,
  );

  await ann.call('PUT users/me/apikey');
  await party.add('Cake');
  expect(await heard()).toEqual(['/app Cake', '/own Cake']);
  await ann.call('DELETE users/me/oauth/client-access/:clientId', { params: { clientId } });
  await party.add('Music');
  expect(await heard()).toEqual(['/own Music']);
});

test("a new password ends a program's webhooks, and leaves the person's own", async () => {
  const { server, ann, party, register, heard } = await start();
  await register(ann, 'own');
  const { api_key: apiKey } = await ann.call('PUT users/me/apikey');
  await register({ ...ann, ...createCaller(server.fetch, { 'voxnik-api-key': apiKey! }) }, 'program');
  const { token } = await ann.call('PUT users/me/changePassword', {
    body: { oldPassword: testPassword, newPassword: 'red5cherries', newPasswordConfirmation: 'red5cherries' },
  });
  await (await openList({ ...ann, ...server.callerWith(token) }, party.list)).add('Cake');
  expect(await heard()).toEqual(['/own Cake']);
});
