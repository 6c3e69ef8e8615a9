import { expect, test } from 'vitest';
import type { RoomRequest } from '@/shared/requests/socketMessages';
import type { SocketListener } from '../../core/HostEnvironment';
import { Device } from '../../testing/Device';
import { ManualClock } from '../../testing/ManualClock';
import { startHost } from '../../testing/startHost';
import type { Joining } from './SocketService';

/** A host whose connections open, close and confirm only when the test says so. */
async function start() {
  const clock = new ManualClock();
  const server = { isUp: true };
  const listeners: SocketListener[] = [];
  const sent: (RoomRequest & { confirm?(): void })[] = [];
  const device = new Device('http://server', {
    clock,
    fetch: async url => new Response(null, { status: server.isUp && url.includes('/alive') ? 200 : 503 }),
    openSocket(_, listener) {
      listeners.push(listener);
      return { id: 'spark', send: (message, confirm) => void sent.push({ ...message, confirm }), close() {} };
    },
  });
  const { context, events } = await startHost(device);
  async function takeSent() {
    await clock.advance(0);
    return sent.splice(0).map(({ action, rooms }) => `${action} ${rooms.join(' ')}`);
  }
  return { clock, server, listeners, sent, takeSent, context, socket: context.socket, events };
}

test.each([
  { turns: ['+a +a +b', '-a', '-a'], sent: [['join a b'], [], ['leave a']] },
  { turns: ['+a -a'], sent: [['leave a']] },
  { turns: ['+a', '-a +a'], sent: [['join a'], ['join a']] },
  { turns: ['-a', '+a'], sent: [['leave a'], ['join a']] },
])('rooms are counted, and those of one turn travel together: $turns', async ({ turns, sent }) => {
  const { listeners, socket, takeSent } = await start();
  listeners[0]!.onOpen();
  for (const [index, turn] of turns.entries()) {
    for (const [sign, name] of turn.split(' ')) socket[sign === '+' ? 'requestRoomByName' : 'releaseRoomByName'](name!);
    expect(await takeSent()).toEqual(sent[index]);
  }
});

test('every opening joins all rooms that are still wanted, and counts once the server has them', async () => {
  const { clock, listeners, socket, sent, takeSent } = await start();
  const joinings: Joining[] = [];
  socket.onJoined(joining => joinings.push(joining));
  const [ofUser, ofList] = ['voxnik_room_userlistentries_1', 'voxnik_room_list_7_listentries'];
  socket.requestRoomByName(ofUser);
  socket.requestRoomByName(ofList);
  expect([await takeSent(), socket.getSparkId()]).toEqual([[], undefined]);

  listeners[0]!.onOpen();
  expect([joinings, socket.getSparkId()]).toEqual([[], 'spark']);
  sent[0]!.confirm!();
  expect(joinings).toMatchObject([{ rooms: [ofUser, ofList], isOpening: true }]);
  expect(await takeSent()).toEqual([`join ${ofUser} ${ofList}`]);

  listeners[0]!.onClose();
  socket.releaseRoomByName(ofUser);
  listeners[0]!.onOpen();
  const { confirm } = sent[0]!;
  expect(await takeSent()).toEqual([`join ${ofList}`]);
  // Some servers do not confirm, and a busy one only later.
  await clock.advance(2000);
  const joined = { rooms: [ofList], isOpening: true };
  expect(joinings.slice(1)).toMatchObject([joined]);
  confirm!();
  expect(joinings.slice(1)).toMatchObject([joined, joined]);
});

test.each([
  [10_000, []],
  [40_000, ['reconnectFailed', 'reconnectSucceeded']],
])('of an outage of %i ms the screens hear %j', async (length, told) => {
  const { clock, listeners, events } = await start();
  listeners[0]!.onOpen();
  listeners[0]!.onClose();
  await clock.advance(length);
  listeners.at(-1)!.onOpen();
  await clock.advance(60_000);
  expect(events.map(event => event.name).filter(name => name.startsWith('reconnect'))).toEqual(told);
});

test('when the server is back, the connection does not wait for the next try of its transport', async () => {
  const { clock, server, listeners } = await start();
  listeners[0]!.onOpen();
  server.isUp = false;
  await clock.advance(120_000);
  expect(listeners).toHaveLength(2);
  server.isUp = true;
  await clock.advance(15_000);
  expect(listeners).toHaveLength(3);
});

test('a connection that opens while the probes fail is left alone', async () => {
  const { clock, server, listeners } = await start();
  listeners[0]!.onOpen();
  server.isUp = false;
  await clock.advance(15_000);
  listeners[1]!.onOpen();
  await clock.advance(60_000);
  expect(listeners).toHaveLength(2);
});
