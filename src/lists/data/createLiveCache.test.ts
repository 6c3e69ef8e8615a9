import { expect, test, vi } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { textTables$ } from '@/localization/textTables';
import { eventBus } from '@/shared/eventBus';
import type { List } from '@/shared/records/list';
import { VoxnikRecentListsService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import { useTestServer } from '../../../server/testing/useTestServer';

async function openPage() {
  const server = await useTestServer();
  const ada = await server.register('Ada');
  return { server, ada, ...(await provideTodosServices(server, ada)) };
}

const navigation = () =>
  WorkspacesAndListsLiveCache()
    .workspacesWithSharedLists$.getValue()
    .map(({ name, lists }) => `${name}: ${lists.map(list => list.name).join(', ')}`);

test('each of the user’s own changes is in the cache when its dispatch completes', async () => {
  const { voxnik, ada } = await openPage();
  const cache = WorkspacesAndListsLiveCache();
  const held = await cache.getWorkspacesWithLists();
  const create = (name: string) => voxnik.dispatch(voxnik.workspace(ada.folder).createList({ name }));

  const [shop, trip] = [await create('Shop'), await create('Trip')];
  await voxnik.dispatch(voxnik.workspace(ada.folder).reorderLists({ toSortId: trip.id, beforeAnchorId: ada.inbox.id }));
  await voxnik.dispatch(voxnik.list(shop).update({ name: 'Market' }));
  expect(navigation()).toEqual(['My Lists: Inbox, Trip, Market']);

  const club = await voxnik.dispatch({ action: 'CREATE_WORKSPACE', identifiers: {}, payload: { name: 'club' } });
  await voxnik.dispatch(voxnik.list(trip).moveToWorkspace({ workspaceId: club.id, beforeAnchorId: -1 }));
  await cache.deprecateList({ shortId: shop.shortId });
  expect(navigation()).toEqual(['club: Trip', 'My Lists: Inbox']);

  await voxnik.dispatch(voxnik.currentUser().updateSettings({ sortedWorkspaceIds: [ada.folder.id] }));
  expect(navigation()).toEqual(['My Lists: Inbox', 'club: Trip']);
  expect(held.map(({ lists }) => lists.length)).toEqual([1]);
});

test('a list that somebody shares appears with its rights and its owner’s present name, and leaves with them', async () => {
  const { server, ada, hearPushes } = await openPage();
  const bob = await server.register('Bob Berg');
  const list = await bob.createList('Party');
  const cache = WorkspacesAndListsLiveCache();
  await cache.getWorkspacesWithLists();
  await hearPushes();
  await expect(cache.getList(list)).rejects.toMatchObject({ code: 'C2' });
  expect(await cache.getWorkspace({ id: list.workspaceId })).toBeUndefined();
  expect(mayInList(list, 'getList')).toBe(false);

  const { access } = await bob.share(list, ada, 'listUser');
  await expect.poll(() => (server.flushPushes(), navigation())).toEqual(['Shared Lists: Party', 'My Lists: Inbox']);
  const shared = () => (server.flushPushes(), cache.workspacesWithSharedLists$.getValue()[0]!.lists);
  await expect.poll(shared).toMatchObject([{ workspaceName: 'My Lists - Bob Berg' }]);
  await bob.call('PUT users/me/changeProfile', { body: { fullname: 'Robert Berg' } });
  await expect.poll(shared).toMatchObject([{ workspaceName: 'My Lists - Robert Berg' }]);
  expect([mayInList(list, 'createListEntries'), mayInList(list, 'deleteList')]).toEqual([true, false]);
  expect(cache.getWorkspacesWithPermissions({ permissions: ['createListsInWorkspace'] })).toMatchObject([
    { id: ada.folder.id },
  ]);

  await bob.call('DELETE lists/:listAllId/accesses/:accessAllId', {
    params: { listAllId: list.id, accessAllId: access.id },
  });
  await expect
    .poll(() => (server.flushPushes(), [navigation(), mayInList(list, 'getList')]))
    .toEqual([['My Lists: Inbox'], false]);
});

test.each(['pushes', 'catching up'])('a shared list that its owner moves never leaves the cache: %s', async way => {
  const server = await useTestServer();
  const [ada, bob] = [await server.register('Ada'), await server.register('Bob')];
  const list = await bob.createList('Party');
  await bob.share(list, ada, 'listUser');
  const club = await bob.call('POST workspaces', { body: { name: 'Club' } });
  const { voxnik, hearPushes } = await provideTodosServices(server, ada);
  const cache = WorkspacesAndListsLiveCache();
  await cache.getWorkspacesWithLists();
  if (way === 'pushes') await hearPushes();
  await voxnik.syncAllUserResources();
  const counts = new Set<number>();
  cache.allWorkspaces$.stream(all =>
    counts.add(all.flatMap(each => each.lists).filter(each => each.id === list.id).length),
  );

  for (const { id } of [club, bob.folder]) {
    await bob.call('PUT lists/:listAllId/move/:targetWorkspaceAllId', {
      params: { listAllId: list.id, targetWorkspaceAllId: id },
      body: {},
    });
    if (way === 'catching up') await voxnik.syncAllUserResources();
    const foreign = () => cache.allWorkspaces$.getValue().filter(each => each.id !== ada.folder.id);
    await expect.poll(() => (server.flushPushes(), foreign())).toMatchObject([{ id, lists: [{ workspaceId: id }] }]);
  }
  expect([...counts]).toEqual([1]);
});

test('a failed first load is told, and repeated when the connection is back', async () => {
  const { setOnline } = await openPage();
  await setOnline(false);
  const cache = WorkspacesAndListsLiveCache();
  await expect(cache.getLists()).rejects.toBeTruthy();
  await expect.poll(() => cache.isLoading$.getValue()).toBe(false);
  expect(cache.loadError$.getValue()).toBeTruthy();

  await setOnline(true);
  await expect.poll(navigation).toEqual(['My Lists: Inbox']);
  expect(cache.loadError$.getValue()).toBeNull();
});

test('what happens during the first load is laid over its answer; an answer for a former user is dropped', async () => {
  const { voxnik, ada, user$ } = await openPage();
  const asked = vi.spyOn(voxnik, 'getWorkspacesWithListsForMe');
  const cache = WorkspacesAndListsLiveCache();
  eventBus.emit('voxnik-list-changed', { list: { ...ada.inbox, description: 'newer' } });
  expect(await cache.getLists()).toMatchObject([{ description: 'newer' }]);

  user$.setValue(null);
  user$.setValue(ada.user);
  const late = cache.getLists();
  await Promise.resolve().then(() => user$.setValue(null));
  expect(await late).toEqual([]);
  expect(asked).toHaveBeenCalledTimes(2);
  expect(navigation()).toEqual([]);
});

test('a placeholder stands last until its list arrives, and an echo tells nobody', async () => {
  const { ada } = await openPage();
  const cache = WorkspacesAndListsLiveCache();
  await cache.getWorkspacesWithLists();
  const { workspaceId, resourceTags } = await ada.createList('Any');
  const placeholder = { uuid: 'u', name: 'Soon', workspaceId, resourceTags, isBuilding: true } as List;

  eventBus.emit('voxnik-list-added', { list: placeholder });
  eventBus.emit('voxnik-workspace-changed', ada.folder);
  expect(navigation()).toEqual(['My Lists: Inbox, Soon']);

  const list = { ...placeholder, id: 99, name: 'Here', sortOrder: ada.inbox.sortOrder - 1 };
  eventBus.emit('voxnik-list-added', { list });
  expect(navigation()).toEqual(['My Lists: Here, Inbox']);

  const listener = vi.fn();
  cache.onChange(listener);
  eventBus.emit('voxnik-list-changed', { list: structuredClone(list) });
  expect(listener).not.toHaveBeenCalled();
});

test('the Inbox follows the language; a list of another app is hidden but can be found', async () => {
  const { server, ada, voxnik } = await openPage();
  const other = await server.callerWith(ada.token, 'base').call('POST workspaces/:workspaceAllId/lists', {
    params: { workspaceAllId: ada.folder.id },
    body: { name: 'CRM' },
  });
  await voxnik.syncAllUserResources();
  const cache = WorkspacesAndListsLiveCache();
  expect(await cache.getList({ shortId: other.shortId }, { loadIfNotInCache: false })).toMatchObject({ name: 'CRM' });

  const tables = textTables$.getValue();
  textTables$.setValue({ ...tables, own: { INBOX: 'Eingang' } });
  expect(navigation()).toEqual(['My Lists: Eingang']);
  expect(await cache.getList({ id: ada.inbox.id })).toMatchObject({ name: 'Eingang' });
  expect(await voxnik.list(ada.inbox).load()).toMatchObject({ name: 'Inbox' });
  textTables$.setValue(tables);
});

test('the ten lists opened last are kept, each once, without those that are gone', async () => {
  const { ada, voxnik, user$ } = await openPage();
  const lists: List[] = [];
  for (const name of 'abcdefghijk') lists.push(await ada.createList(name));
  await voxnik.syncAllUserResources();
  const recent = VoxnikRecentListsService();
  const names = () => recent.getRecentLists().map(list => list.name);

  for (const list of [...lists, lists[5]!]) await recent.setMostRecentList({ list });
  expect(names().join('')).toBe('fkjihgedcb');

  await voxnik.dispatch(voxnik.list(lists[10]!).deprecate());
  expect(names().join('')).toBe('fjihgedcb');
  await recent.setMostRecentList({ list: lists[5]! });
  expect(user$.getValue()!.settings.recentListShortIds).toHaveLength(9);
});
