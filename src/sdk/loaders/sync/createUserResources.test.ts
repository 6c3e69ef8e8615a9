import { expect, test } from 'vitest';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { startHost } from '../../testing/startHost';
import { watchedDevice } from '../../testing/watchedDevice';

const [times, accesses, workspaces, tags] = [
  'resources-updated-at',
  'sync-accesses',
  'workspacesWithLists',
  'tags-and-assignments',
].map(path => `GET users/me/${path}`);

/** Ada's host is in no room, so it learns only what it asks for. */
async function start() {
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  const watched = watchedDevice(server);
  const host = await startHost(watched.device, ada);
  await host.voxnik.syncAllUserResources();
  watched.takeLines();
  const listNames = () => host.context.data.lists.all().map(list => list.name);
  return { ada, bob, listNames, ...watched, ...host };
}

test('only what has changed is fetched, a removal included', async () => {
  const { ada, bob, voxnik, context, events, listNames, takeLines } = await start();
  const sync = async () => (await voxnik.syncAllUserResources(), takeLines());
  expect(await sync()).toEqual([times]);
  expect(events).toContainEqual({ name: 'legacyEvent', args: ['voxnik-notifications-updated-at', null] });

  await ada.call('POST users/me/tags', { body: { name: 'Urgent', colorHex: '#ff0000' } });
  expect(await sync()).toEqual([times, tags]);
  expect(context.data.userTags.all().map(tag => tag.name)).toContain('Urgent');

  const trip = await bob.createList('Trip');
  const { access } = await bob.share(trip, ada);
  expect((await sync()).filter(line => line !== tags)).toEqual([times, accesses, workspaces]);
  expect(listNames()).toContain('Trip');

  await bob.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { listAllId: trip.id, accessAllId: access.id },
  });
  await sync();
  expect(listNames()).not.toContain('Trip');
});

test('those who ask at once share what is fetched', async () => {
  const { ada, voxnik, takeLines } = await start();
  await ada.call('POST users/me/tags', { body: { name: 'Urgent', colorHex: '#ff0000' } });
  await Promise.all([1, 2, 3].map(() => voxnik.syncAllUserResources()));
  expect(takeLines()).toEqual([times, tags, times]);
});

test('a kind that could not be fetched is fetched the next time, and the others are not', async () => {
  const { ada, voxnik, listNames, intercept, takeLines } = await start();
  await ada.createList('Trip');
  intercept(({ line }, passOn) => (line === workspaces ? new Response(null, { status: 502 }) : passOn()));
  await expect(voxnik.syncAllUserResources()).rejects.toBeDefined();
  intercept();
  await voxnik.syncAllUserResources();
  expect(listNames()).toContain('Trip');
  takeLines();
  await voxnik.syncAllUserResources();
  expect(takeLines()).toEqual([times]);
});

test('an answer that left before a change does not count for that change', async () => {
  const { ada, voxnik, listNames, intercept, clock } = await start();
  let release: (() => void) | undefined;
  let hasSeenChange = false;
  intercept(async ({ line }, passOn) => {
    const response = await passOn();
    hasSeenChange ||= line === accesses;
    if (line === workspaces && !release) await new Promise<void>(resolve => (release = resolve));
    return response;
  });
  await voxnik.syncWorkspacesWithLists();
  await expect.poll(() => release).toBeDefined();
  await ada.createList('Trip');
  const synced = voxnik.syncAllUserResources();
  await expect.poll(() => hasSeenChange).toBe(true);
  await clock.advance(0);
  release!();
  await synced;
  expect(listNames()).toContain('Trip');
});

test('callers share one request for the workspaces and one for the roles, and later ones need none', async () => {
  const { context, takeLines } = await start();
  await context.clear({ stayLoggedIn: true });
  const { getWorkspacesWithLists, getAccesses } = context.userResources;
  const [first, second] = await Promise.all([getWorkspacesWithLists(), getWorkspacesWithLists()]);
  expect(first[0]?.lists).not.toEqual([]);
  expect([second, await getWorkspacesWithLists()]).toEqual([first, first]);
  expect(takeLines()).toEqual([workspaces]);
  const [roles] = await Promise.all([getAccesses(), getAccesses()]);
  expect(roles).not.toEqual([]);
  expect(await getAccesses()).toEqual(roles);
  expect(takeLines()).toEqual([accesses]);
});
