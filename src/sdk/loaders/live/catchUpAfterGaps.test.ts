import { expect, test, vi } from 'vitest';
import { rooms } from '@/shared/requests/socketMessages';
import { newUuid } from '@/shared/uuid';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { Device } from '../../testing/Device';
import { ManualClock } from '../../testing/ManualClock';
import { startHost } from '../../testing/startHost';
import { watchedDevice } from '../../testing/watchedDevice';

/** Ada keeps Bob's list "Trip" offline. */
async function start() {
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  const trip = await bob.createList('Trip');
  const { access } = await bob.share(trip, ada);
  const watched = watchedDevice(server);
  const host = await startHost(watched.device, ada);
  const { voxnik, context } = host;
  await voxnik.syncAllUserResources();
  await voxnik.createListSynchronization({ listId: trip.id });
  await voxnik.triggerListSynchronization({ listId: trip.id });

  const params = { listAllId: trip.id };
  const isQuiet = () => expect.poll(() => context.synchronization.getSyncStatus().todo).toEqual([]);
  return {
    ...watched,
    ...host,
    server,
    bob,
    trip,
    params,
    access,
    async joinRooms() {
      for (const roomOf of [rooms.user, rooms.userEntries]) await voxnik.requestSocketRoom(roomOf(ada.id));
      await watched.clock.advance(0);
      await isQuiet();
    },
    async change(name: string) {
      await bob.call('POST lists/:listAllId/entries', { params, body: {} });
      await bob.call('PUT lists/:listAllId', { params, body: { name } });
      server.flushPushes();
    },
    held: () => [context.data.lists.get(trip.id)?.name, context.data.entries(trip.id).size],
  };
}

test('what happened before the rooms were joined is fetched; what happens in them arrives by itself', async () => {
  const { joinRooms, change, held, takeLines } = await start();
  await change('Before');
  await joinRooms();
  await expect.poll(held).toEqual(['Before', 1]);
  takeLines();
  await change('After');
  await expect.poll(held).toEqual(['After', 2]);
  expect(takeLines()).toEqual([]);
});

test.each([1000, 3_600_000])('after an outage of %i ms the host is level and live again', async length => {
  const { joinRooms, change, held, voxnik, device, clock, events } = await start();
  await joinRooms();
  device.setOnline(false);
  await change('Missed');
  await clock.advance(length);
  expect(held()).toEqual(['Trip', 0]);

  events.length = 0;
  device.setOnline(true);
  await voxnik.checkConnection();
  await expect.poll(held).toEqual(['Missed', 1]);
  expect(events).toContainEqual(expect.objectContaining({ resource: 'REMINDERS', changes: { reloadNeeded: true } }));
  await change('Live');
  await expect.poll(held).toEqual(['Live', 2]);
});

test('a list that is read without a copy misses nothing in a short gap either', async () => {
  const { joinRooms, change, held, voxnik, trip, events } = await start();
  await voxnik.deleteListSynchronization({ listId: trip.id });
  await joinRooms();
  await voxnik.disconnect();
  await change('Missed');
  await voxnik.reconnect();
  await expect.poll(held).toEqual(['Missed', 1]);
  expect(events).toContainEqual(
    expect.objectContaining({ changes: { added: [expect.anything()] }, resource: 'LIST_ENTRIES' }),
  );
});

test('of a list without a copy, members and saved filters are level after a short gap, and the screens hear of it', async () => {
  const { joinRooms, voxnik, trip, params, bob, server, events } = await start();
  await voxnik.deleteListSynchronization({ listId: trip.id });
  await joinRooms();
  await voxnik.elements({ listId: trip.id }).load();
  const [accesses, filters] = [voxnik.listAccesses({ listId: trip.id }), voxnik.listFilters({ listId: trip.id })];
  const held = async () => [(await accesses.load()).length, (await filters.load()).map(filter => filter.name)];
  expect(await held()).toEqual([2, []]);

  const missed = { name: 'legacyEvent', args: ['voxnik-pushes-missed'] };
  expect(events, 'a start').not.toContainEqual(missed);
  await voxnik.disconnect();
  await bob.share(trip, await server.register('Eve'));
  await bob.call('POST users/me/lists/:listAllId/filters', {
    params,
    body: { uuid: newUuid(), name: 'Ours', isPublic: true, filterTree: {} },
  });
  server.flushPushes();
  events.length = 0;
  await voxnik.reconnect();
  await expect.poll(held).toEqual([3, ['Ours']]);
  await expect.poll(() => events).toContainEqual(missed);
});

test('after a start without a connection, the screens hear that they may have missed something', async () => {
  const { joinRooms, kill, device, clock } = await start();
  await joinRooms();
  kill();
  device.setOnline(false);
  const { voxnik, events } = await startHost(device);
  await clock.advance(1000);
  device.setOnline(true);
  await voxnik.checkConnection();
  await expect.poll(() => events).toContainEqual({ name: 'legacyEvent', args: ['voxnik-pushes-missed'] });
});

test('a list without a copy misses nothing between its first reading and the joining of its room', async () => {
  const { joinRooms, change, held, voxnik, context, clock, trip } = await start();
  await voxnik.deleteListSynchronization({ listId: trip.id });
  await joinRooms();
  await voxnik.releaseSocketRoom(rooms.userEntries(context.data.currentUser.get()!.id));
  await clock.advance(0);
  await voxnik.entries({ listId: trip.id }).load();
  await change('Meanwhile');
  expect(held()).toEqual(['Meanwhile', 0]);
  await voxnik.requestSocketRoom(rooms.listEntries(trip.id));
  await clock.advance(0);
  await expect.poll(held).toEqual(['Meanwhile', 1]);
});

test.each([
  ['at once', /./],
  ['in the middle of a list', /entries\/sync/],
])('catching up that fails %s is repeated after the next probe', async (_, failing) => {
  const { joinRooms, change, held, voxnik, context, intercept } = await start();
  await joinRooms();
  await voxnik.disconnect();
  await change('Missed');
  let failures = 0;
  vi.spyOn(console, 'error').mockImplementation(() => {});
  intercept(({ line }, passOn) => (failing.test(line) ? (failures++, new Response(null, { status: 502 })) : passOn()));
  await voxnik.reconnect();
  await expect.poll(() => failures).toBeGreaterThan(0);
  intercept();
  await expect.poll(async () => (await context.connection.checkConnection(), held())).toEqual(['Missed', 1]);
});

test('what a save has changed is fetched if it was given up without an answer', async () => {
  const { joinRooms, voxnik, context, trip, server, intercept } = await start();
  await joinRooms();
  const answers: number[] = [];
  intercept(async ({ line }, passOn) => {
    const response = await passOn();
    if (!line.startsWith('POST lists/')) return response;
    answers.push(response.status);
    return new Response(null, { status: 502 });
  });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const entry = voxnik.entry({ listId: trip.id, uuid: newUuid() });
  await voxnik.dispatch(entry.create({}), { failSilently: true });
  await context.flush();
  intercept();
  server.flushPushes();
  expect([answers, context.getQueue()]).toEqual([[200, 200, 200], []]);
  await expect.poll(() => context.data.entries(trip.id).size).toBe(1);
});

test('a change of many entries that is not answered in time is fetched, however long ago it was sent', async () => {
  const { joinRooms, voxnik, trip, clock, intercept, takeLines } = await start();
  await voxnik.deleteListSynchronization({ listId: trip.id });
  await joinRooms();
  const arrived = new Promise<void>(resolve =>
    intercept(({ line }, passOn) => (line.startsWith('POST lists/') ? (resolve(), new Promise(() => {})) : passOn())),
  );
  const archiveAll = voxnik.entries({ listId: trip.id }).deprecate({ listEntryUuids: [], shouldDeleteAll: true });
  void voxnik.dispatch(archiveAll).catch(() => {});
  await arrived;
  takeLines();
  await clock.advance(120_000);
  const ageOfQuestion = () => {
    const [, fromDate] = /recently-changed-resources\?fromDate=(.*)/.exec(takeLines().join('\n')) ?? [];
    return fromDate && Date.now() - Date.parse(decodeURIComponent(fromDate));
  };
  await expect.poll(ageOfQuestion).toBeGreaterThanOrEqual(120_000 + 90_000);
});

test('a list that is taken away while the host listens goes at once, with its copy', async () => {
  const { joinRooms, change, held, server, bob, trip, params, access, context } = await start();
  await joinRooms();
  await change('Trip');
  await bob.call('DELETE lists/:listAllId/accesses/:accessAllId', { params: { ...params, accessAllId: access.id } });
  server.flushPushes();
  await expect.poll(held).toEqual([undefined, 0]);
  expect(context.isListAvailableOffline(trip.id)).toBe(false);
  await expect
    .poll(() =>
      context.data.accesses.all().filter(each => each.resourceId === trip.id && each.roleId === access.roleId),
    )
    .toEqual([]);
});

test('over the real network, a host outlives a restart of the server', async () => {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  // With a clock that stands still, only the server's confirmation of the join can start the catching up.
  const { voxnik, context } = await startHost(new Device(await server.listen(), { clock: new ManualClock() }), ada);
  await voxnik.requestSocketRoom(rooms.user(ada.id));
  const expectList = (name: string) =>
    expect.poll(() => context.data.lists.all().map(list => list.name), { timeout: 15_000 }).toContain(name);
  await expectList(ada.inbox.name);

  await server.restart();
  await ada.createList('Missed');
  await expectList('Missed');
  await ada.createList('Live');
  await expectList('Live');
});
