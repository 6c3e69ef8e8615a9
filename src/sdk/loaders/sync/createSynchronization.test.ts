import { expect, test, vi } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { List } from '@/shared/records/list';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { settle } from '../../testing/ManualClock';
import { startHost } from '../../testing/startHost';
import { watchedDevice } from '../../testing/watchedDevice';

const changeTimes = 'POST multiple-lists/updated-at';
const refusal = (error: { statusCode: number }) => Response.json({ error }, { status: error.statusCode });

/** Bob has shared "Trip" with Ada, whose host is in no room and so learns only what it asks for. */
async function start() {
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  const trip = await bob.createList('Trip');
  const { access } = await bob.share(trip, ada);
  const watched = watchedDevice(server);
  const host = await startHost(watched.device, ada);
  await host.voxnik.syncAllUserResources();
  vi.spyOn(console, 'error').mockImplementation(() => {});

  const params = { listAllId: trip.id };
  async function keep(...lists: List[]) {
    await host.voxnik.ensureListSynchronizations({ listIds: lists.map(list => list.id) });
    await expect.poll(async () => (await host.voxnik.getSyncStatus()).todo).toEqual([]);
  }
  return {
    ...watched,
    ...host,
    ada,
    bob,
    trip,
    params,
    keep,
    sync: () => host.voxnik.triggerBackgroundSynchronization(),
    addTask: () => bob.call('POST lists/:listAllId/entries', { params, body: {} }),
    takeAway: () =>
      bob.call('DELETE lists/:listAllId/accesses/:accessAllId', { params: { ...params, accessAllId: access.id } }),
  };
}

test('a run that broke off resumes after its last page, also after a restart; then nothing is fetched', async () => {
  const { trip, addTask, keep, context, events, device, kill, intercept, takeRequests, takeLines } = await start();
  const tasks = [];
  for (let count = 0; count < 201; count++) tasks.push(await addTask());
  intercept(({ body }, passOn) => (body?.watermark ? new Response(null, { status: 502 }) : passOn()));
  await keep(trip);
  expect([context.data.entries(trip.id).size, context.isListAvailableOffline(trip.id)]).toEqual([200, false]);
  expect(events).not.toContainEqual(expect.objectContaining({ resource: 'LIST_ENTRIES' }));
  kill();

  intercept();
  takeRequests();
  const next = await startHost(device);
  await next.voxnik.triggerBackgroundSynchronization();
  const pages = takeRequests().filter(request => request.line.endsWith('entries/sync'));
  expect(pages).toMatchObject([{ body: { watermark: { id: tasks[199]!.id } } }]);
  // The device's clock, which is months behind, has no say.
  expect(Date.now() - Date.parse(String(pages[0]!.body!.excludeDeprecatedBefore))).toBeCloseTo(86_400_000, -6);
  expect([next.context.data.entries(trip.id).size, next.context.isListAvailableOffline(trip.id)]).toEqual([201, true]);

  await next.voxnik.triggerBackgroundSynchronization();
  expect(takeLines().filter(line => line.includes('lists'))).toEqual([changeTimes]);
});

test('a page that ends early is followed by the next', async () => {
  const { trip, addTask, keep, context, intercept } = await start();
  for (let count = 0; count < 3; count++) await addTask();
  intercept(async ({ line }, passOn) => {
    const answer = await passOn();
    if (!line.endsWith('entries/sync')) return answer;
    const [task] = (await answer.json()).listEntries;
    const nextWatermark = task ? { id: task.id, updated_at: task.updated_at } : null;
    return Response.json({ listEntries: task ? [task] : [], nextWatermark });
  });
  await keep(trip);
  expect(context.data.entries(trip.id).size).toBe(3);
});

test('a later run brings and publishes every kind of change, and all of it is there offline', async () => {
  const { bob, trip, params, addTask, keep, sync, events, device, kill } = await start();
  const [kept, trashed, deleted] = [await addTask(), await addTask(), await addTask()];
  await keep(trip);
  events.length = 0;

  const of = ({ id }: { id: number }) => ({ params: { ...params, entryAllId: id } });
  for (const task of [trashed, deleted]) await bob.call('DELETE lists/:listAllId/entries/:entryAllId', of(task));
  await bob.call('DELETE lists/:listAllId/deprecated-entries/:entryAllId', of(deleted));
  await bob.call('POST users/me/lists/:listAllId/entries/:entryAllId/activities', {
    ...of(kept),
    body: { message: 'Hi' },
  });
  await bob.call('POST lists/:listAllId/elements', { params, body: [{ name: 'Place', elementcategory: 1 }] });
  await bob.call('POST users/me/lists/:listAllId/views', { params, body: { name: 'Plan', type: 1, isPublic: true } });
  await bob.call('POST users/me/lists/:listAllId/filters', {
    params,
    body: { name: 'Mine', isPublic: true, filterTree: {} },
  });
  await sync();
  const published = events.flatMap(event => (event.name === 'resourceChanged' ? event.resource : []));
  expect(published).toEqual(
    expect.arrayContaining(['LIST_ENTRIES', 'LIST_ELEMENTS', 'VIEWS', 'LIST_FILTERS', 'ACTIVITIES']),
  );
  // By which the details of a deleted task close.
  const told = events.flatMap(event =>
    event.name === 'resourceChanged' && event.resource === 'ACTIVITIES' ? (event.changes.added ?? []) : [],
  );
  expect(told.map(({ changedData }) => changedData?.deleted?.listEntryUuid)).toContain(deleted.uuid);

  kill();
  device.setOnline(false);
  const { context } = await startHost(device);
  await context.ensureListStateIsLoaded(trip.id);
  const { entries, activities, elements, views, filters, listAccesses, users } = context.data;
  const isTrashed = Object.fromEntries(
    entries(trip.id)
      .all()
      .map(task => [task.uuid, Boolean(task.deprecated_at)]),
  );
  expect(isTrashed).toEqual({ [kept.uuid]: false, [trashed.uuid]: true });
  expect(activities(trip.id).all()).toMatchObject([{ message: 'Hi' }]);
  const names = [elements, views, filters].flatMap(table =>
    table(trip.id)
      .all()
      .map(record => record.name),
  );
  expect(names).toEqual(expect.arrayContaining(['Place', 'Plan', 'Mine']));
  expect([listAccesses(trip.id).size, users.get(bob.id)?.fullname]).toEqual([2, 'Bob']);
});

test.each(['unshared', 'trashed'])('a list that was %s disappears with all that was held of it', async how => {
  const { ada, bob, trip, params, addTask, takeAway, keep, sync, voxnik, context, device } = await start();
  const task = await addTask();
  await keep(trip, ada.inbox);
  await (how === 'unshared' ? takeAway() : bob.call('DELETE lists/:listAllId', { params }));
  await sync();
  const { lists, entries, elements } = context.data;
  expect([lists.get(trip.id), entries(trip.id).size, elements(trip.id).size]).toEqual([undefined, 0, 0]);
  expect(Object.keys(await voxnik.getAllListSynchronizations())).toEqual([String(ada.inbox.id)]);
  expect(JSON.stringify(await device.store.read({ afterRevision: 0 }))).not.toContain(task.uuid);
});

test('a step that finds something missing fails its list alone, and does not drop it', async () => {
  const { ada, trip, keep, sync, context, events, intercept } = await start();
  intercept(({ line }, passOn) =>
    line === `GET lists/${trip.id}/elements` ? refusal(VoxnikErrorCodes.NOT_FOUND) : passOn(),
  );
  await keep(trip, ada.inbox);
  const statuses = events.flatMap(event => (event.name === 'syncStatusChanged' ? event.syncStatus : []));
  expect(statuses.slice(-2)).toEqual([
    { inProgress: true, todo: [], done: [ada.inbox.id], failed: [trip.id] },
    { inProgress: false, todo: [], done: [], failed: [] },
  ]);
  expect([context.data.lists.get(trip.id)?.name, context.isListAvailableOffline(trip.id)]).toEqual(['Trip', false]);

  intercept();
  await sync();
  expect(context.data.elements(trip.id).size).toBeGreaterThan(0);
});

test('a task that is deleted while the list is on its way does not stay in the copy', async () => {
  const { bob, trip, params, addTask, keep, context, intercept } = await start();
  const [first, second] = [await addTask(), await addTask()];
  async function deleteForGood({ id }: { id: number }) {
    const input = { params: { ...params, entryAllId: id } };
    await bob.call('DELETE lists/:listAllId/entries/:entryAllId', input);
    await bob.call('DELETE lists/:listAllId/deprecated-entries/:entryAllId', input);
  }
  await deleteForGood(first);
  intercept(async ({ line }, passOn) => {
    const answer = await passOn();
    if (line.endsWith('entries/sync')) await deleteForGood(second);
    return answer;
  });
  await keep(trip);
  expect([context.data.entries(trip.id).size, context.isListAvailableOffline(trip.id)]).toEqual([0, true]);
});

test('a screen that reads the fields while they are fetched for the copy needs no further request', async () => {
  const { trip, keep, voxnik, intercept, takeLines } = await start();
  const line = `GET lists/${trip.id}/elements`;
  let fields: Promise<unknown[]> | undefined;
  intercept(async (request, passOn) => {
    if (request.line === line) {
      fields = voxnik.elements({ listId: trip.id }).load();
      await settle();
    }
    return passOn();
  });
  await keep(trip);
  expect(await fields).not.toEqual([]);
  expect(takeLines().filter(each => each === line)).toHaveLength(1);
});

test('a run with a failed request lasts until the others have been answered', async () => {
  const { trip, addTask, keep, voxnik, context, intercept } = await start();
  await addTask();
  const statuses: unknown[] = [];
  intercept(async ({ line }, passOn) => {
    if (line.endsWith('/elements')) return new Response(null, { status: 502 });
    if (line.endsWith('entries/sync')) {
      for (let turn = 0; turn < 20; turn++) await settle();
      statuses.push(await voxnik.getSyncStatus());
    }
    return passOn();
  });
  await keep(trip);
  expect(statuses).toMatchObject([{ current: trip.id, failed: [] }]);
  expect(context.data.entries(trip.id).size).toBe(1);
});

test.each(['is asked for again', 'gets a new copy'])('a list that %s during its run ends up complete', async event => {
  const { trip, addTask, keep, voxnik, context, intercept } = await start();
  await addTask();
  const listId = trip.id;
  intercept(async ({ line }, passOn) => {
    if (line.endsWith('/accesses')) {
      intercept();
      await addTask();
      if (event === 'gets a new copy') await voxnik.deleteListSynchronization({ listId });
      await voxnik.createListSynchronization({ listId });
    }
    return passOn();
  });
  await keep(trip);
  expect([context.data.entries(listId).size, context.isListAvailableOffline(listId)]).toEqual([2, true]);
});

test('once another host has completed the copy, the screens hear of what this one still reads', async () => {
  const { trip, addTask, keep, context, events, device, intercept } = await start();
  const other = await startHost(device);
  await addTask();
  let late: Awaited<ReturnType<typeof addTask>> | undefined;
  intercept(async ({ line }, passOn) => {
    if (line.endsWith('entries/sync')) {
      intercept();
      await other.voxnik.triggerBackgroundSynchronization();
      await expect.poll(() => context.isListAvailableOffline(trip.id)).toBe(true);
      late = await addTask();
    }
    return passOn();
  });
  await keep(trip);
  const added = events.flatMap(event =>
    event.name === 'resourceChanged' && event.resource === 'LIST_ENTRIES' ? (event.changes.added ?? []) : [],
  );
  expect(added).toContainEqual(expect.objectContaining({ uuid: late!.uuid }));
});

test('the chosen lists replace the former ones, whose fields alone stay', async () => {
  const { ada, trip, addTask, keep, context } = await start();
  await addTask();
  await keep(trip);
  await keep(ada.inbox);
  expect([trip, ada.inbox].map(list => context.isListAvailableOffline(list.id))).toEqual([false, true]);
  expect([context.data.entries(trip.id).size, context.data.elements(trip.id).size > 0]).toEqual([0, true]);
});

test('a background start that fails offline still runs on the return, and every five minutes', async () => {
  const { trip, addTask, keep, voxnik, context, device, clock } = await start();
  await keep(trip);
  // The socket, which would catch up as well, stays out of it.
  vi.spyOn(context.socket, 'reconnect').mockImplementation(() => {});
  device.setOnline(false);
  await voxnik.checkConnection();
  await expect(voxnik.startBackgroundSynchronization()).rejects.toMatchObject({
    message: 'Cannot sync lists when offline.',
  });
  expect(await voxnik.getSyncStatus()).toMatchObject({ inProgress: false, todo: [trip.id] });

  await addTask();
  device.setOnline(true);
  await voxnik.checkConnection();
  await expect.poll(async () => (await voxnik.getSyncStatus()).todo).toEqual([]);
  expect(context.data.entries(trip.id).size).toBe(1);
  await addTask();
  await clock.advance(300_000);
  await expect.poll(async () => (await voxnik.checkConnection(), context.data.entries(trip.id).size)).toBe(2);
});

test('a list that is not kept offline catches up since a time', async () => {
  const { bob, trip, params, addTask, voxnik, context } = await start();
  const fromDate = (await addTask()).updated_at;
  const task = await addTask();
  await bob.call('POST lists/:listAllId/elements', { params, body: [{ name: 'Place', elementcategory: 1 }] });
  await voxnik.updateRecentlyChangedResourcesOfList({ listId: trip.id, fromDate });
  expect(context.data.entries(trip.id).get(task.uuid)).toBeDefined();
  expect(context.data.elements(trip.id).all()).toMatchObject([{ name: 'Place' }]);
});
