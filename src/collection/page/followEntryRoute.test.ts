/*
 * Checks one race in followEntryRoute: the details of an entry close because it is gone, and only
 * afterwards does the server say where it went. Small fakes stand in for the services, and
 * `answer` holds back the server's reply until the test releases it. The only navigation must then
 * lead to the new list, and the entry's selection must end with the scope.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { EntryService } from '@/entries/EntryService';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import * as services from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import { Selections } from '../state/Selections';
import { followEntryRoute } from './followEntryRoute';

test('when a push closes the details of a moved entry, the later answer still leads to its new list', async () => {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const shown = { listId: 1, uuid: 'old', shortId: 'o1' } as Entry;
  const params = { listShortId: 'from', entryShortId: shown.shortId };
  const lists = [{ id: 1, shortId: 'from' } as List, { id: 2, shortId: 'to' } as List];
  const router = { settled: async () => {}, go: vi.fn(), params: () => params, stateName: () => 'list.entry' };
  let answer!: (entry: Entry) => void;
  const loadEntryUsingAllId = () => new Promise<Entry>(resolve => (answer = resolve));
  services.RouterService.provide(() => router as never);
  services.VoxnikStore.provide(() => ({ entries: () => ({ loadEntryUsingAllId }) }) as never);
  services.WorkspacesAndListsLiveCache.provide(
    () => ({ peekList: ({ id }: List) => lists.find(list => list.id === id) }) as never,
  );
  // The entry counts as being on the screen, so its details open before the server has answered.
  services.CollectionService.provide(() => ({ getVisibleEntries: () => [shown] }) as never);
  const selections = new Selections(() => 0);
  services.CollectionServiceSelectedEntries.provide(() => selections);
  const open = vi.fn(() => Promise.reject(new DialogClosed('entryIsGone')));
  vi.spyOn(EntryService, 'EntryDetailsDialog').mockReturnValue({ open, cancel: async () => {} } as never);

  followEntryRoute(scope, new ObservableValue(lists[0]!), new ObservableValue({ name: 'list.entry', params }));
  expect(open).toHaveBeenCalledOnce();
  // Lets the rejection of `open` be handled first, so that showDetails is already waiting for the
  // answer when it comes.
  await new Promise(setImmediate);
  // List 2 is not the open list 1, so the new place is made of that list's shortId `to` and the
  // moved entry's uuid `new`.
  answer({ ...shown, movedTo: { listId: 2, uuid: 'new' } } as Entry);
  await expect.poll(() => router.go).toHaveBeenCalled();
  // Gives an unwanted second navigation, up to the old list, time to happen. The comparison covers
  // all calls and would then fail.
  await new Promise(setImmediate);
  const places = router.go.mock.calls.map(([name, { listShortId, entryShortId }]) => [name, listShortId, entryShortId]);
  expect(places).toEqual([['list.entry', 'to', 'new']]);

  // The mark of the open entry ends with the page.
  const isMarked = () => selections.isListEntrySelected({ listId: 1, listEntryUuid: shown.uuid });
  expect(isMarked()).toBe(true);
  scope.destroy();
  expect(isMarked()).toBe(false);
});
