import { expect, test } from 'vitest';
import { hashOf } from '../core/secrets';
import { createCaller } from '../testing/createCaller';
import { TestClock } from '../testing/TestClock';
import { useTestServer } from '../testing/useTestServer';
import { newTicket } from './handOverRoutes';

async function setUp() {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const { ticket } = await ann.call('POST auth/hand-over');
  const takeOver = (headers?: Record<string, string>) =>
    server.guest.outcome('POST auth/take-over', { body: { ticket }, headers });
  return { clock, server, ann, ticket, takeOver };
}

test('a ticket begins one session of its own, for the first who shows it', async () => {
  const { clock, server, ann, ticket } = await setUp();
  clock.advance(59_000);
  const tries = await Promise.allSettled(
    [1, 2, 3].map(() => server.guest.call('POST auth/take-over', { body: { ticket } })),
  );
  const tokens = tries.flatMap(each => (each.status === 'fulfilled' ? [each.value.token] : []));
  expect(tokens).toHaveLength(1);
  expect(tokens[0]).not.toBe(ann.token);
  expect(await server.callerWith(tokens[0]!).call('GET auth/currentuser')).toMatchObject({ id: ann.id });
});

type Scene = Awaited<ReturnType<typeof setUp>>;

test.each<[string, (scene: Scene) => unknown]>([
  ['after a minute', ({ clock }) => clock.advance(60_000)],
  ['after its session has ended', ({ ann }) => ann.call('POST auth/logout', { body: {} })],
  ['after its session has asked for another', ({ ann }) => ann.call('POST auth/hand-over')],
  [
    'once shown to the host of published lists',
    async ({ takeOver }) => expect(await takeOver({ host: 'public.localhost' })).not.toBe('ok'),
  ],
])('a ticket is worthless %s', async (_, spoil) => {
  const scene = await setUp();
  await spoil(scene);
  expect(await scene.takeOver()).not.toBe('ok');
});

test('a ticket is no token and a token no ticket; a cookie or an API key gets none', async () => {
  const { server, ann, ticket } = await setUp();
  const { api_key } = await ann.call('PUT users/me/apikey');
  const asking = (headers: Record<string, string>) =>
    createCaller(server.fetch, headers).outcome('POST auth/hand-over');
  expect(await asking({ authorization: `Bearer ${ticket}` })).not.toBe('ok');
  expect(await asking({ cookie: `access_token=${ann.token}` })).not.toBe('ok');
  expect(await asking({ 'voxnik-api-key': api_key! })).toBe('A5');
  expect(await server.guest.outcome('POST auth/take-over', { body: { ticket: ann.token } })).not.toBe('ok');
});

test('a ticket with a challenge is worth a session only to whoever knows the secret, and only one try', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const newOne = () => newTicket(server.context, { userId: ann.id, challenge: hashOf('secret') });
  const takeOver = (ticket: string, verifier?: string) =>
    server.guest.outcome('POST auth/take-over', { body: { ticket, verifier } });
  const [first, second, third] = [newOne(), newOne(), newOne()];
  expect([await takeOver(first), await takeOver(second, hashOf('secret')), await takeOver(third, 'secret')]).toEqual([
    'A1',
    'A1',
    'ok',
  ]);
  expect(await takeOver(first, 'secret')).toBe('A1');
});

test('whoever logs out is also logged out where that session led, but not where it came from', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const other = await server.signIn(ann.email);
  async function handOver(from: Pick<typeof ann, 'call'>) {
    const { token } = await server.guest.call('POST auth/take-over', { body: await from.call('POST auth/hand-over') });
    return server.callerWith(token);
  }
  const second = await handOver(ann);
  const callers = [ann, second, await handOver(second), other];
  const alive = () => Promise.all(callers.map(async each => (await each.outcome('GET auth/currentuser')) === 'ok'));

  await second.call('POST auth/logout', { body: {} });
  expect(await alive()).toEqual([true, false, false, true]);
  callers.splice(1, 2, await handOver(ann));
  callers.push(await handOver(callers[1]!));
  await ann.call('POST auth/logout', { body: {} });
  expect(await alive()).toEqual([false, false, true, false]);
});
