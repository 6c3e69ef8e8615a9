/*
 * Lets a device with a full offline copy meet a test server that restarts or is put back to an
 * earlier copy. The tests work on the device while it is offline, change the server meanwhile, go
 * online and compare what the device shows, what still waits in its queue and what the server
 * holds. A mere restart must cost nothing, whereas a return to a backup must replace the device's
 * data without losing the changes that wait to be saved.
 */
import { expect, test, vi } from 'vitest';
import { valueKey, valueOf } from '@/shared/records/entry';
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

  // The lists are read only after the user's resources have been synchronized, so that lists made
  // since the last call are kept as well. It ends when no synchronization is left to do.
  async function keepAll() {
    await voxnik.syncAllUserResources();
    await voxnik.ensureListSynchronizations({ listIds: context.data.lists.all().map(list => list.id) });
    await expect.poll(() => context.synchronization.getSyncStatus().todo).toEqual([]);
  }
  await keepAll();

  // Goes through `dispatch` like a user's own change, so offline it waits in the queue. The
  // title's key is built from the list's primary field, whose elements must therefore be loaded.
  const add = ({ id: listId }: List, title: string) => {
    const fields = context.data.elements(listId).all();
    const key = `${fields.find(field => field.isPrimary)!.uuid}_text`;
    return voxnik.dispatch(voxnik.entry({ listId, uuid: newUuid() }).create({ [key]: title }));
  };
  /** What the device shows, by list. */
  const shown = () =>
    Object.fromEntries(
      context.data.lists.all().map(({ id, name }) => {
        // Sorted, so that the tests do not depend on the order of the entries.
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
  // The device's clock is moved by hand, so work that waits for a time would not run without the
  // advance.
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
  // Empties the record of requests, so that the last check sees only those made after the return.
  takeLines();
  await goOnline();
  await keepAll();
  expect([shown().Trip, restarts()]).toEqual([['Eat', 'Pack', 'Sleep'], 0]);
  // Reading all folders anew would mean that the device took the restart for a return to a backup.
  expect(takeLines()).not.toContain('GET users/me/workspacesWithLists');
});

test.each(['of the running server', 'from before its last start'])(
  'when a copy %s is put back, the device shows what that holds, with what waits to be saved',
  async kind => {
    const { server, ada, trip, keepAll, add, shown, restarts, goOnline, ...host } = await start();
    const { device, voxnik, context } = host;
    // The function puts the same copy back each time it is called; the test uses it twice.
    const goBack = server.backUp();
    if (kind === 'from before its last start') await server.restart();
    // Made after the copy, so the list and its task vanish when that is put back, although the
    // device holds them.
    const lost = await openList(ada, 'Lost');
    await lost.add('Lost task');
    await keepAll();
    expect(shown().Lost).toEqual(['Lost task']);

    device.setOnline(false);
    await voxnik.checkConnection();
    // One change is for a list that the copy holds, the other for one that it lacks.
    await add(trip.list, 'Snorkel');
    await add(lost.list, 'Homeless');
    await goBack();
    const garden = await openList(ada, 'Garden');
    // The new list has the very id of the lost one. If the queued task went by id alone, it would
    // end up in Garden.
    expect(garden.list.id, 'numbers are given anew').toBe(lost.list.id);
    await goOnline();
    await expect.poll(shown).toEqual({ Inbox: [], Trip: ['Pack', 'Snorkel'], Garden: [] });
    await expect
      .poll(() => context.getOpenQuestion())
      .toMatchObject({
        error: { translateValues: { displayString: 'Homeless' }, code: 'C2', isAfterRestore: true },
      });
    // The server has saved `Snorkel`, Garden stayed empty, and the windows began anew once.
    expect([await trip.titles(), await garden.titles(), restarts()]).toEqual([['Snorkel', 'Pack'], [], 1]);

    // Once more, while the device listens.
    device.cutSockets();
    // The same copy lacks both Garden and the `Snorkel` saved since, so both disappear. `Homeless`
    // still waits, hence one action in the queue, and the restarts rise to 2.
    await goBack();
    await goOnline();
    await expect.poll(shown).toEqual({ Inbox: [], Trip: ['Pack'] });
    expect([context.getQueue().length, restarts()]).toEqual([1, 2]);
  },
);

test('a folder and a label that are made after the return to a backup get nothing that was meant for lost ones', async () => {
  const { server, ada, trip, keepAll, goOnline, device, voxnik, context } = await start();
  const bob = await server.register('Bob');
  const diary = await ada.createList('Diary');
  const kind = await trip.addField('Categories', 'Kind');
  // Sends a single label for the field and returns the id that the server gave it.
  const addLabel = async (name: string) => {
    const body = { elementData: { predefinedCategories: [{ name }] } };
    const [field] = await ada.call('PUT lists/:listAllId/elements/:elementAllId', { params: trip.atField(kind), body });
    return field!.elementData.predefinedCategories![0]!.id;
  };
  const goBack = server.backUp();
  // The folder and the label are newer than the backup, while the list, the field and the task are
  // part of it.
  const lost = await ada.call('POST workspaces', { body: { name: 'Private' } });
  const secret = await addLabel('Secret');
  await keepAll();

  device.setOnline(false);
  await voxnik.checkConnection();
  // Three waiting changes now point to things that the backup lacks: two to the folder and one to
  // the label.
  await voxnik.dispatch(voxnik.list(diary).moveToWorkspace({ workspaceId: lost.id }));
  await voxnik.dispatch(voxnik.workspace({ id: lost.id }).update({ name: 'Very private' }));
  const [pack] = await trip.entries();
  await voxnik.dispatch(voxnik.entry(pack!).update({ [valueKey(kind, 'categories')]: [secret] }));
  await goBack();
  const team = await bob.call('POST workspaces', { body: { name: 'Team' } });
  const member = { userId: ada.id, userUuid: ada.user.uuid, roleId: 'workspaceAdmin' } as const;
  // Ada becomes an admin of the new folder, so that missing rights cannot be what keeps her
  // changes out of it.
  await bob.call('POST workspaces/:workspaceAllId/accesses', { params: { workspaceAllId: team.id }, body: member });
  await addLabel('Public');

  await goOnline();
  const refused = new Set<string>();
  await expect
    .poll(() => {
      // Each round drops the open question and notes its action with those asked about alongside
      // it, until the queue is empty.
      const question = context.getOpenQuestion();
      if (question) context.answerQuestion('drop');
      for (const { action } of question ? [question, ...(question.alike ?? [])] : []) refused.add(action.action);
      return context.getQueue();
    })
    .toEqual([]);
  expect([...refused].sort()).toEqual(['MOVE_LIST_TO_WORKSPACE', 'UPDATE_LIST_ENTRY', 'UPDATE_WORKSPACE']);
  const folders = await bob.call('GET users/me/workspacesWithLists');
  // Team has kept its name and got no list, so neither the renaming nor the move reached it.
  expect(folders.map(({ name, lists }) => [name, lists.length])).toEqual([
    ['My Lists', 1],
    ['Team', 0],
  ]);
  // The task carries no label, so `Public` did not take the place of `Secret`.
  expect(valueOf(await trip.get(pack!), kind, 'categories')).toEqual([]);
});
