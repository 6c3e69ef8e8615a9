import { expect, test } from 'vitest';
import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { newUuid } from '@/shared/uuid';
import { rooms } from '@/shared/requests/socketMessages';
import { testPassword, type TestPerson } from '../../../../server/testing/startTestServer';
import { useTestServer } from '../../../../server/testing/useTestServer';
import type { Device } from '../../testing/Device';
import { startHost } from '../../testing/startHost';
import { watchedDevice } from '../../testing/watchedDevice';

const credentialsOf = ({ email }: TestPerson) => ({ emailOrUsername: email, password: testPassword });
const unsent = { code: VoxnikErrorCodes.UNSENT_CHANGES.code };

/** Every chunk and waiting action, as text. */
const storedOn = async (device: Device) => JSON.stringify(await device.store.read({ afterRevision: 0 }));

/** Ada is signed in, with the list "Diary" offline. */
async function start() {
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  const diary = await ada.createList('Diary');
  const watched = watchedDevice(server);
  const host = await startHost(watched.device);
  const { voxnik } = host;
  const { token } = await voxnik.login(credentialsOf(ada));
  await voxnik.requestSocketRoom(rooms.user(ada.id));
  await watched.clock.advance(0);
  await voxnik.syncAllUserResources();
  await voxnik.createListSynchronization({ listId: diary.id });
  await voxnik.triggerListSynchronization({ listId: diary.id });

  const addTask = () => voxnik.dispatch(voxnik.entry({ listId: diary.id, uuid: newUuid() }).create());
  return { server, ada, bob, diary, token, addTask, ...watched, ...host };
}

test('a person registers, signs in, and is still signed in at the next start', async () => {
  const { device } = watchedDevice(await useTestServer());
  const { voxnik, context, kill } = await startHost(device);
  const email = 'ada@example.com';
  await voxnik.register({ fullname: 'Ada', email, password: testPassword });
  await expect(voxnik.login({ emailOrUsername: email, password: 'wrong' })).rejects.toMatchObject({ code: 'A2' });
  await expect(voxnik.loginViaToken({ token: 'stale' })).rejects.toMatchObject({ code: 'A1' });
  expect([context.data.accessToken.get(), context.data.currentUser.get()]).toEqual([null, null]);

  const { token } = await voxnik.login({ emailOrUsername: email, password: testPassword });
  await voxnik.changeTimezone('Asia/Tokyo');
  kill();
  const { data } = (await startHost(device)).context;
  expect([data.accessToken.get(), data.currentUser.get()?.timezone]).toEqual([token, 'Asia/Tokyo']);
});

test('the very moment the connection is gone, the three commands say so, and nothing is cleared', async () => {
  const { voxnik, context, device, ada, token } = await start();
  device.setOnline(false);
  const failures = [
    await voxnik.login(credentialsOf(ada)).catch(error => error),
    await voxnik.register({ fullname: 'Cy', password: testPassword }).catch(error => error),
    await voxnik.logout({ hasTextDrafts: true }).catch(error => error),
  ];
  expect(failures).toMatchObject(
    ['Login', 'Register', 'Logout'].map(what => ({ code: 'S6', description: `${what} is not available offline.` })),
  );
  expect(context.data.accessToken.get()).toBe(token);
});

test.each(['logout', 'internalLogout'] as const)('%s leaves nothing, and nothing arrives later', async command => {
  const { server, ada, diary, token, voxnik, context, device, clock, intercept, takeLines } = await start();
  expect(await storedOn(device)).toContain('Diary');
  await ada.createList('Late');
  let release!: () => void;
  const released = new Promise<void>(resolve => (release = resolve));
  intercept(async ({ line }, passOn) => {
    const response = await passOn();
    if (line.includes('updated-at')) await released;
    return response;
  });
  takeLines();
  const running = Promise.allSettled([
    voxnik.syncAllUserResources(),
    voxnik.triggerListSynchronization({ listId: diary.id }),
  ]);

  await voxnik[command]();
  takeLines();
  release();
  await running;
  await ada.createList('Later');
  server.flushPushes();
  await clock.advance(60_000);

  expect(takeLines()).toEqual([]);
  expect(context.data.lists.all()).toEqual([]);
  expect(await voxnik.getSyncStatus()).toEqual({ inProgress: false, todo: [], done: [], failed: [] });
  expect(await storedOn(device)).not.toMatch(
    new RegExp(`Ada|Diary|Late|listSynchronizations|resourcesUpdatedAt|${token}`),
  );
  expect(await server.callerWith(token).outcome('GET users/me')).toBe(command === 'logout' ? 'A1' : 'ok');
});

test('signing out saves what waits, and asks before it drops what the server refuses', async () => {
  const { ada, diary, voxnik, context, device, addTask, intercept } = await start();
  device.setOnline(false);
  await addTask();
  await context.flush();
  device.setOnline(true);
  await voxnik.logout();
  const params = { listAllId: diary.id };
  expect(await ada.call('POST lists/:listAllId/entries/filter', { params, body: {} })).toHaveLength(1);

  await voxnik.login(credentialsOf(ada));
  await voxnik.syncAllUserResources();
  await voxnik.createListSynchronization({ listId: diary.id });
  await voxnik.triggerListSynchronization({ listId: diary.id });
  intercept(({ line }, passOn) =>
    line.endsWith('/entries') ? Response.json({ error: VoxnikErrorCodes.BAD_REQUEST }, { status: 400 }) : passOn(),
  );
  await addTask();
  await expect(voxnik.logout()).rejects.toMatchObject(unsent);
  await voxnik.logout({ discardUnsentChanges: true });
  expect([context.getQueue(), context.data.currentUser.get()]).toEqual([[], null]);
});

test.each(['login', 'loginViaToken'] as const)(
  'another person who comes by %s must agree to drop what waits, and inherits nothing',
  async command => {
    const { bob, diary, voxnik, context, device, clock, addTask, takeLines } = await start();
    await voxnik.clearAccessToken();
    const signIn = (consent = {}) =>
      command === 'login'
        ? voxnik.login({ ...credentialsOf(bob), ...consent })
        : voxnik.loginViaToken({ token: bob.token, ...consent });
    await expect(signIn({ hasTextDrafts: true })).rejects.toMatchObject(unsent);
    await addTask();
    takeLines();

    await expect(signIn()).rejects.toMatchObject(unsent);
    expect([context.getQueue().length, context.data.accessToken.get()]).toEqual([1, null]);

    await signIn({ discardUnsentChanges: true });
    await clock.advance(60_000);
    expect((await voxnik.getWorkspacesWithListsForMe()).map(folder => folder.id)).toEqual([bob.folder.id]);
    expect(context.getQueue()).toEqual([]);
    expect(takeLines().filter(line => line.includes(`lists/${diary.id}/`))).toEqual([]);
    expect(await storedOn(device)).not.toMatch(/Ada|Diary/);
  },
);

test('the same person signs in again, and what waited is saved', async () => {
  const { ada, diary, voxnik, addTask } = await start();
  await voxnik.clearAccessToken();
  await addTask();
  await voxnik.login({ ...credentialsOf(ada), hasTextDrafts: true });
  const params = { listAllId: diary.id };
  await expect.poll(() => ada.call('POST lists/:listAllId/entries/filter', { params, body: {} })).toHaveLength(1);
});
