import { expect, onTestFinished, test, vi } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { activityTypes } from '@/shared/constants/activityTypes';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { appConfigProvider } from '@/shell/appConfig';
import { Scope } from '@/shell/Scope';
import { CollectionService, ToastService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createGlobalSearch, searchTabs } from './createGlobalSearch';

const entry = (uuid: string, displayString = uuid) => ({ uuid, displayString, listId: 1 }) as Entry;

/** Searches are answered when the test says so. */
async function openSearch() {
  await loadLaterTexts();
  vi.useFakeTimers();
  const scope = new Scope();
  onTestFinished(() => void (scope.destroy(), vi.useRealTimers()));
  const asked: {
    query: string;
    loadFromCache: boolean;
    excludeListEntryUUIDs: string[];
    settle(answer: unknown): void;
  }[] = [];
  const search = (question: (typeof asked)[number]) => new Promise(settle => asked.push({ ...question, settle }));
  const [lists, toast] = [[{ id: 1 }, { id: 2 }], vi.fn()];
  const copies = { 1: { wasSynchronizedAtLeastOnce: true }, 2: { wasSynchronizedAtLeastOnce: false } };
  const getAllListSynchronizations = async () => copies;
  const workspaces$ = new ObservableValue([{ lists }]);
  VoxnikStore.provide(() => ({ globalEntries: () => ({ search }), getAllListSynchronizations }) as never);
  WorkspacesAndListsLiveCache.provide(() => ({ workspaces$, getLists: async () => lists }) as never);
  CollectionService.provide(() => ({ getList: () => null }) as never);
  ToastService.provide(() => ({ create: toast }) as never);
  const c = createGlobalSearch(scope);
  const wait = (time = 0) => vi.advanceTimersByTimeAsync(time);

  return {
    c,
    asked,
    copies,
    toast,
    wait,
    workspaces$,
    shown: () => c.results$.getValue().map(({ listEntry }) => listEntry.displayString),
    async type(text: string, pause = 500) {
      c.query$.setValue(text);
      await wait(pause);
    },
    async answer(index: number, uuids: string[] | Error) {
      const listEntries = Array.isArray(uuids) && uuids.map(uuid => entry(uuid));
      asked[index]!.settle(listEntries ? { listEntries, thereAreMoreResults: true } : Promise.reject(uuids));
      await wait();
    },
  };
}

test('a search waits for two letters and a pause, which Enter cuts short once', async () => {
  const { c, asked, type, wait } = await openSearch();
  await type('m ');
  await type('mi', 499);
  await type('mil');
  await type('milk', 100);
  c.onEnter();
  c.onEnter();
  await wait();
  expect(asked.map(({ query }) => query)).toEqual(['mil', 'milk']);
  await wait(1000);
  expect(asked).toHaveLength(2);
});

test('the copies on the device are searched as soon as every list has one', async () => {
  appConfigProvider.set('offlineFirst', true);
  onTestFinished(() => appConfigProvider.set('offlineFirst', false));
  const { asked, copies, type } = await openSearch();
  await type('milk');
  copies[2].wasSynchronizedAtLeastOnce = true;
  await type('bread');
  expect(asked.map(({ loadFromCache }) => loadFromCache)).toEqual([false, true]);
});

test('only the newest answer counts, and only its failure is told', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { c, type, answer, shown, toast, wait } = await openSearch();
  for (const query of ['aa', 'bb', 'cc']) await type(query);
  await answer(2, ['c']);
  await answer(1, new Error('late'));
  await answer(0, ['a']);
  await type('dd');
  await type('ee', 0);
  await answer(3, ['d']);
  expect([shown(), toast.mock.calls.length]).toEqual([['c'], 0]);

  await wait(500);
  await answer(4, new Error('no'));
  expect([shown(), toast.mock.calls.length, c.isLoading$.getValue()]).toEqual([['c'], 1, false]);
});

test('a further page is appended without doubles, and never to the results of another query', async () => {
  const { c, asked, type, answer, shown, wait } = await openSearch();
  await type('aa');
  await answer(0, ['a', 'b']);
  c.loadMore();
  await wait();
  await answer(1, ['b', 'c']);
  expect(shown()).toEqual(['a', 'b', 'c']);

  await type('zz', 0);
  c.loadMore();
  await wait();
  await answer(2, ['z']);
  expect([shown(), asked.map(each => each.excludeListEntryUUIDs)]).toEqual([['z'], [[], ['a', 'b'], []]]);
});

test('after a gap in the connection the same search is asked again, and nothing leaves the screen meanwhile', async () => {
  const { c, asked, type, answer, shown, wait } = await openSearch();
  await type('aa');
  await answer(0, []);
  async function missed() {
    eventBus.emit('voxnik-pushes-missed');
    await wait();
  }
  await missed();
  await answer(1, ['new']);
  expect(shown()).toEqual(['new']);

  await missed();
  expect([shown(), c.isLoadingMore$.getValue()]).toEqual([['new'], true]);
  await type('', 0);
  await missed();
  expect(asked).toHaveLength(3);
});

test.each([
  [searchTabs[0], ['restored', 'new name']],
  [searchTabs[1], ['archived', 'new name']],
])('the results of $id follow what happens to them', async (tab, left) => {
  const { c, type, answer, shown, workspaces$ } = await openSearch();
  c.selectedTab$.setValue(tab);
  await type('aa');
  await answer(0, ['restored', 'archived', 'deleted', 'renamed']);
  eventBus.emit('voxnik-collection-listentries-added', [entry('restored')]);
  eventBus.emit('voxnik-collection-listentries-removed', [entry('archived')]);
  eventBus.emit('voxnik-collection-listentries-changed', [entry('renamed', 'new name')]);
  const deletion = { type: activityTypes.TYPE.DELETED_AT, changedData: { deleted: { listEntryUuid: 'deleted' } } };
  eventBus.emit('voxnik-activities-added', [deletion as never]);
  expect(shown()).toEqual(left);

  workspaces$.setValue([]);
  expect(shown()).toEqual([]);
});
