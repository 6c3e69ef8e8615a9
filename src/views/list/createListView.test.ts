import { expect, onTestFinished, test, vi } from 'vitest';
import { createBulkOperations } from '@/collection/bulk/createBulkOperations';
import { ListFilter } from '@/collection/filter/ListFilter';
import { keepCountsCurrent } from '@/collection/page/keepCountsCurrent';
import { createSelections } from '@/collection/state/createSelections';
import { OpenList } from '@/collection/state/OpenList';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import type { ListViewSettings } from '@/collection/viewModel/viewSettings';
import { signInWith } from '@/localization/testing/signInWith';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { forwardEvents } from '@/sdk/core/facade/forwardEvents';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import {
  CollectionService,
  CollectionServiceSelectedEntries,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { createListView } from './createListView';

test('while done tasks are hidden, "all" means those in sight, and a task that is ticked is no longer selected', async () => {
  await loadLaterTexts();
  const account = await openAccount();
  const { voxnik, inbox, data, ada } = account;
  const { listId } = inbox;
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const openList = new OpenList();
  const confirm = vi.fn(async (_: { title: string }) => true);
  forwardEvents(voxnik);
  VoxnikStore.provide(() => voxnik);
  ToastService.provide(() => new Toasts());
  VoxnikConfirmService.provide(() => ({ confirm }) as never);
  WorkspacesAndListsLiveCache.provide(() => ({ peekList: () => undefined }) as never);
  CollectionService.provide(() => openList);
  CollectionServiceSelectedEntries.provide(() => createSelections(scope, openList));
  signInWith(ada.user.settings);
  const entries: Entry[] = [];
  for (const title of ['Bread', 'Milk', 'Tea', 'Figs']) entries.push(await inbox.add(title));
  const [bread, milk, tea] = entries as [Entry, Entry, Entry, Entry];
  const tick = (entry: Entry) => voxnik.dispatch(voxnik.entry(entry).update(inbox.ticked));
  await tick(tea);

  const stored = data.views(listId).all()[0]!;
  const filter = new ListFilter({ listId });
  openList.setList(ada.inbox);
  openList.setElements(data.elements(listId).all());
  openList.setFilter(filter);
  keepCountsCurrent(scope, listId);
  const listView = createListView(scope, {
    list$: new ObservableValue(ada.inbox),
    listElements$: new ObservableValue(data.elements(listId).all()),
    filter$: new ObservableValue(filter),
    view: new ViewModel<ListViewSettings>(stored),
    openEntryAllId$: new ObservableValue(undefined),
    onVisibleEntries: () => {},
    onNarrowerFilter: openList.setNarrowerFilter,
    onLoaded: () => {},
    onFailure: error => expect.unreachable(String(error)),
  });
  const selections = CollectionServiceSelectedEntries();
  const selected = () => selections.countSelectedListEntries({ listId });
  const selectAll = () => selections.setSelectAllFlag({ listId, selectAll: true });
  const hasSelected = (count: number) => expect.poll(selected).toBe(count);

  selectAll();
  await hasSelected(4);
  listView.setDoneTasksVisibility(false);
  expect(selected()).toBe(0);
  selections.replaceSelection({ listId, selectedUuids: [bread.uuid, milk.uuid] });
  await tick(milk);
  expect(selections.getSelectedListEntryUuids({ listId })).toEqual([bread.uuid]);

  selectAll();
  await hasSelected(2);
  await tick(bread);
  await hasSelected(1);
  expect(openList.countFilteredEntries()).toBe(4);
  await account.context.flush();
  await createBulkOperations().deprecateSelectedListEntries();
  expect(confirm).toHaveBeenCalledWith(expect.objectContaining({ title: 'Archive 1 Task' }));
  const live = data
    .entries(listId)
    .all()
    .filter(entry => !entry.deprecated_at);
  expect(live.map(entry => entry.displayString).toSorted()).toEqual(['Bread', 'Milk', 'Tea']);
});
