import { expect, test, vi } from 'vitest';
import type { List } from '@/shared/records/list';
import { newUuid } from '@/shared/uuid';
import { openList } from '../../../../server/entries/testing/openList';
import { useTestServer } from '../../../../server/testing/useTestServer';
import { startHost } from '../../testing/startHost';
import { watchedDevice } from '../../testing/watchedDevice';

/** Ada's device keeps all her lists, and listens. */
async function start() {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const server = await useTestServer();
  const ada = await server.register('Ada');
  const trip = await openList(ada, 'Trip');
  await trip.add('Pack');
  const watched = watchedDevice(server);
  const host = await startHost(watched.device, ada);
  const { context, voxnik } = host;

  async function keepAll() {
    await voxnik.syncAllUserResources();
    await voxnik.ensureListSynchronizations({ listIds: context.data.lists.all().map(list => list.id) });
    await expect.poll(() => context.synchronization.getSyncStatus().todo).toEqual([]);
  }
  await keepAll();

  const add = ({ id: listId }: List, title: string) => {
    const fields = context.data.elements(listId).all();
    const key = `${fields.find(field => field.isPrimary)!.uuid}_text`;
    return voxnik.dispatch(voxnik.entry({ listId, uuid: newUuid() }).create({ [key]: title }));
  };
  /** What the device shows, by list. */
  const shown = () =>
    Object.fromEntries(
      context.data.lists.all().map(({ id, name }) => {
        const entries = context.data.entries(id).all();
        return [name, entries.map(entry => entry.displayString).sort()];
      }),
    );
  /** How often the windows were told to begin anew. */
  const restarts = () =>
    host.events.filter(
      ({ name, args }: { name: string; args?: unknown[] }) =>
        name === 'legacyEvent' && args![0] === 'voxnik-server-restored',
    ).length;
  async function goOnline() {
    watched.device.setOnline(true);
    await watched.clock.advance(15_000);
  }
  return { ...watched, ...host, server, ada, trip, keepAll, add, shown, restarts, goOnline };
}

test('after a restart of the server nothing is let go or read again', async () => {
  const { server, device, trip, shown, restarts, goOnline, takeLines, keepAll } = await start();
  await trip.add('Eat');
  device.setOnline(false);
  await server.restart();
  await trip.add('Sleep');
  takeLines();
  await goOnline();
  await keepAll();
  expect([shown().Trip, restarts()]).toEqual([['Eat', 'Pack', 'Sleep'], 0]);
  expect(takeLines()).not.toContain('GET users/me/workspacesWithLists');
});

test.each(['of the running server', 'from before its last start'])(
  'when a copy %s is put back, the device shows what that holds, with what waits to be saved',
  async kind => {
    const { server, ada, trip, keepAll, add, shown, restarts, goOnline, ...host } = await start();
    const { device, voxnik, context } = host;
    const goBack = server.backUp();
    if (kind === 'from before its last start') await server.restart();
    const lost = await openList(ada, 'Lost');
    await lost.add('Lost task');
    await keepAll();
    expect(shown().Lost).toEqual(['Lost task']);

    device.setOnline(false);
    await voxnik.checkConnection();
    await add(trip.list, 'Snorkel');
    await add(lost.list, 'Homeless');
    await goBack();
    const garden = await openList(ada, 'Garden');
    expect(garden.list.id, 'numbers are given anew').toBe(lost.list.id);
    await goOnline();
    await expect.poll(shown).toEqual({ Inbox: [], Trip: ['Pack', 'Snorkel'], Garden: [] });
    await expect
      .poll(() => context.getOpenQuestion())
      .toMatchObject({
        error: { translateValues: { displayString: 'Homeless' }, code: 'C2', isAfterRestore: true },
      });
    expect([await trip.titles(), await garden.titles(), restarts()]).toEqual([['Snorkel', 'Pack'], [], 1]);

    // Once more, while the device listens.
    device.cutSockets();
    await goBack();
    await goOnline();
    await expect.poll(shown).toEqual({ Inbox: [], Trip: ['Pack'] });
    expect([context.getQueue().length, restarts()]).toEqual([1, 2]);
  },
);
