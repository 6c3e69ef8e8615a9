/*
 * Tests who hears which push, and when. Two tests go over real sockets, to cover the naming of a
 * connection and readers that fall behind; the others use the listeners of the test server. Many
 * follow one pattern: listeners join rooms, a change or `announce` causes pushes, and what each
 * listener has taken is compared in the order in which they joined. Where time matters, a
 * `TestClock` is moved by hand.
 */
import { io } from 'socket.io-client';
import { expect, onTestFinished, test } from 'vitest';
import type { SavedEntry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { rooms, type ServerMessage, socketEvent } from '@/shared/requests/socketMessages';
import { change } from '../core/change';
import { TestClock } from '../testing/TestClock';
import { testPassword, type TestServer } from '../testing/startTestServer';
import { useTestServer } from '../testing/useTestServer';
import { pushEntries, pushToUsers, type ShownTo } from './pushes';

/**
 * The entries hold only the two fields that these tests read. The change has no user and names no
 * connection, so nobody is left out as its sender.
 */
function announce(server: TestServer, list: List, texts: Record<string, string>, shownTo?: ShownTo<SavedEntry>) {
  const entries = Object.entries(texts).map(([uuid, displayString]) => ({ uuid, displayString }) as SavedEntry);
  change(server.context, { user: null, appType: 'todos' }, c => pushEntries(c, list, 'update', entries, shownTo));
}

test('over a real socket a change reaches the sender too, unless it names its connection', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const socket = io(await server.listen(), { reconnection: false });
  onTestFinished(() => void socket.close());
  const names: string[] = [];
  socket.on(socketEvent, (message: ServerMessage) => {
    if (message.messagetype === 'push' && message.modelName === 'lists') names.push(message.data.name);
  });
  // None of these may disturb the connection: the first two are no records, `{}` is no string, and
  // `x` names no list.
  for (const nonsense of [null, 7, { messagetype: 'rooms', action: 'join', rooms: [{}, 'x'] }])
    socket.emit(socketEvent, nonsense);
  // Waits for the acknowledgement, so that the room is joined before the first rename.
  await socket.emitWithAck(socketEvent, {
    messagetype: 'rooms',
    action: 'join',
    rooms: [rooms.user(ann.id)],
    accessToken: ann.token,
  });

  const rename = (name: string, sparkId: string) =>
    ann.call('PUT lists/:listAllId', {
      params: { listAllId: ann.inbox.id },
      body: { name },
      headers: { 'voxnik-spark-id': sparkId },
    });
  await rename('silent', socket.id!);
  // This id belongs to no connection, so the sender's own socket hears the change too.
  await rename('echoed', 'undefined');
  // The silent rename came first, so its name would stand before this one if it had been pushed
  // here.
  await expect.poll(() => names).toEqual(['echoed']);
});

test('whoever leaves too many pushes unread is cut off, others get them all', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  const join = { messagetype: 'rooms', action: 'join', rooms: [rooms.user(ann.id)], accessToken: ann.token };
  const address = await server.listen();

  const reader = io(address, { reconnection: false });
  onTestFinished(() => void reader.close());
  let received = 0;
  reader.on(socketEvent, () => void received++);
  await reader.emitWithAck(socketEvent, join);

  // This second reader speaks the polling protocol by hand, because a real client would go on
  // reading. The handshake answer starts with a one-digit packet type, which `slice(1)` removes
  // before the JSON is parsed.
  const polling = `${address}/socket.io/?EIO=4&transport=polling`;
  const { sid } = JSON.parse((await (await fetch(polling)).text()).slice(1));
  const send = (body: string) => fetch(`${polling}&sid=${sid}`, { method: 'POST', body });
  const poll = async () => (await fetch(`${polling}&sid=${sid}`)).status;
  // 40 connects to the default namespace, 42 sends an event.
  await send('40');
  await send(`42${JSON.stringify([socketEvent, join])}`);
  // Takes what is waiting so far. From here on this reader leaves everything unread.
  expect(await poll()).toBe(200);

  // One push carries a name of 12 × 1024² = 12,582,912 letters, so four of them leave about 48 MiB
  // unread.
  const data = { ...ann.inbox, name: 'x'.repeat(12 * 1024 ** 2) };
  const push = () =>
    change(server.context, { user: null, appType: 'todos' }, c =>
      pushToUsers(c, [ann.id], { modelName: 'lists', action: 'update', data }),
    );
  for (let pushes = 1; pushes <= 4; pushes++) push();
  // The good reader must have caught up before the clock moves on, or it might count as slow as
  // well.
  await expect.poll(() => received).toBe(4);
  clock.advance(3000);
  push();
  await expect.poll(() => received).toBe(5);
  // The session id is no longer known, while the other reader has received the fifth push.
  expect(await poll()).toBe(400);
});

test('a room is heard only while one has the right to it, and once however many rooms carry a push', async () => {
  const server = await useTestServer();
  const [ann, bob, eve] = [await server.register('Ann'), await server.register('Bob'), await server.register('Eve')];
  const list = await ann.createList('Plans');
  const params = { listAllId: list.id };
  const { access } = await ann.share(list, bob, 'readOnlyListUser');
  const room = rooms.listEntries(list.id);
  // Eve has a right to neither of her two rooms: the list is not shared with her, and the other
  // room is Ann's own.
  const listeners = [
    ann.listen(room),
    bob.listen(room),
    eve.listen(room, rooms.userEntries(ann.id)),
    server.guest.listen(room),
  ];
  const heard = () => {
    announce(server, list, { a: 'Task' });
    return listeners.map(listener => listener.takePushes('entries').length);
  };
  expect(heard()).toEqual([1, 1, 0, 0]);

  await ann.call('DELETE lists/:listAllId/accesses/:accessAllId', { params: { ...params, accessAllId: access.uuid } });
  await ann.call('PUT lists/:listAllId/publish', { params });
  // A refused join is not remembered, so the guest has to ask again now that the list is
  // published.
  listeners[3] = server.guest.listen(room);
  // Bob was taken out of the room when his access ended. Publishing gives him the right again but
  // does not put him back.
  expect(heard()).toEqual([1, 0, 0, 1]);

  await ann.call('PUT lists/:listAllId/unpublish', { params });
  // Without her session Ann's connection counts as a guest's, and the list is no longer published.
  await ann.call('POST auth/logout');
  expect(heard()).toEqual([0, 0, 0, 0]);
});

test('a device hears that its session has ended, also later on, but not the browser that has ended it', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const elsewhere = await server.signIn(ann.email);
  const listeners = [ann.listen(), elsewhere.listen(), server.guest.listen()];
  const heard = () => listeners.map(listener => listener.take().map(message => message.messagetype));
  const [oldPassword, newPassword] = [testPassword, 'blue7berries'];
  await ann.call('PUT users/me/changePassword', {
    body: { oldPassword, newPassword, newPasswordConfirmation: newPassword },
  });
  // Ann's browser made the change and is spared by its token hash; the guest had no session to
  // lose.
  expect(heard()).toEqual([[], ['sync'], []]);

  // Joins with a token that has already ended, which is answered with `sync` at once. The logout
  // that follows tells the older listeners nothing, since a connection is told only when it loses
  // its user.
  listeners.push(elsewhere.listen());
  await (await server.signIn(ann.email, newPassword)).call('POST auth/logout');
  expect(heard()).toEqual([[], [], [], ['sync']]);
});

test.each(['PUT lists/:listAllId/unpublish', 'DELETE lists/:listAllId', 'DELETE workspaces/:workspaceAllId'] as const)(
  'visitors of a published list are told that it is closed by %s',
  async closing => {
    const server = await useTestServer();
    const [ann, eve] = [await server.register('Ann'), await server.register('Eve')];
    const home = await ann.call('POST workspaces', { body: { name: 'Home' } });
    const list = await ann.createList('Plans', home.id);
    const params = { listAllId: list.id, workspaceAllId: home.id };
    await ann.call('PUT lists/:listAllId/publish', { params });
    const room = rooms.listElements(list.uuid);
    const listeners = [server.guest.listen(room), eve.listen(room), ann.listen(room)];
    await ann.call(closing, { params });
    const told = listeners.map(each => each.takePushes('lists').filter(({ action }) => action === 'delete').length);
    // Ann keeps her right to the list when it is merely unpublished, so only a deletion is
    // announced to her.
    expect(told).toEqual([1, 1, closing.startsWith('DELETE') ? 1 : 0]);
  },
);

test('the first push leaves at once, those of the next 100 ms together, each as its reader may see it', async () => {
  const clock = new TestClock();
  const server = await useTestServer({ clock });
  const ann = await server.register('Ann');
  // Lets any pause that registering has started run out, so that the next push counts as the
  // first.
  clock.advance(1000);
  const received: unknown[] = [];
  server
    .connect(message => received.push('data' in message && message.data))
    .send({ messagetype: 'rooms', action: 'join', rooms: [rooms.userEntries(ann.id)], accessToken: ann.token });
  // Returns a new array with the reader's id in each entry, which shows for whom the message was
  // made.
  const shownTo: ShownTo<SavedEntry> = (userId, entries) => entries.map(entry => ({ ...entry, reader: userId }));

  announce(server, ann.inbox, { a: '1' }, shownTo);
  // This and the next push wait under the same key. Records are kept by uuid, so 3 takes the place
  // of 2 for `a`, which still stands before `b`.
  announce(server, ann.inbox, { a: '2', b: '1' }, shownTo);
  announce(server, ann.inbox, { a: '3' }, shownTo);
  clock.advance(99);
  // At 99 ms only the first push has arrived; `splice(0)` also empties the array for the next
  // comparison.
  expect(received.splice(0)).toEqual([[{ uuid: 'a', displayString: '1', reader: ann.id }]]);
  clock.advance(1);
  expect(received).toMatchObject([[{ displayString: '3' }, { uuid: 'b' }]]);
});

test('a message that names thousands of rooms is refused in words, and joins none', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  // 75,000 names are far above the limit of 5000. Each has a fourth part, which would be looked up
  // as a list if the size were not checked first.
  const listener = ann.listen(...Array.from({ length: 75_000 }, (_, index) => `a_b_c_${index}`));
  announce(server, ann.inbox, { a: 'Task' });
  expect(listener.take()).toMatchObject([{ messagetype: 'error', data: { message: expect.stringMatching(/rooms/) } }]);
});
