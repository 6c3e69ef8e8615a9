import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { ListFilter } from '@/collection/filter/ListFilter';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import type { KanbanViewSettings } from '@/collection/viewModel/viewSettings';
import { signInWith } from '@/localization/testing/signInWith';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { Element, ElementCategoryName } from '@/shared/records/element';
import { valueKey, type EntryValues } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createKanbanView } from './createKanbanView';

beforeAll(() => loadLaterTexts());

async function openBoard(settingsOf: (fields: { stage: Element; labels: Element }) => KanbanViewSettings) {
  const account = await openAccount();
  const { voxnik, work, data, ada } = account;
  const { listId } = work;
  VoxnikStore.provide(() => voxnik);
  WorkspacesAndListsLiveCache.provide(() => ({ peekList: () => data.lists.get(listId) }) as never);
  signInWith(ada.user.settings);
  const addField = (name: string, type: ElementCategoryName, more = {}) =>
    voxnik.dispatch(
      voxnik.elements({ listId }).create({ name, elementcategory: elementCategoryByName(type).id, ...more }),
    );
  const predefinedCategories = ['Home', 'Urgent'].map(name => ({ name }));
  const labels = await addField('Labels', 'Categories', { elementData: { predefinedCategories } });
  const hours = await addField('Hours', 'Number');
  const fields = { stage: work.field('stage'), labels };
  const [home, urgent] = labels.elementData.predefinedCategories!.map(({ id }) => id) as [number, number];
  const labelled = (...ids: number[]): EntryValues => ({ [valueKey(labels, 'categories')]: ids });

  const stored = await voxnik.dispatch(
    voxnik
      .listView({ listId, uuid: newUuid() })
      .create({ name: 'Board', type: viewTypes.KANBAN, settings: settingsOf(fields) as never }),
  );
  const view = new ViewModel<KanbanViewSettings>(stored);
  const filter = new ListFilter({ listId });
  const filter$ = new ObservableValue(filter);
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  scope.add(filter.onChange(() => filter$.setValue(filter)));
  const listElements$ = new ObservableValue(data.elements(listId).all());
  scope.add(voxnik.elements({ listId }).subscribe(({ elements }) => listElements$.setValue(elements)));
  const [onVisibleEntries, onFailure] = [vi.fn(), vi.fn()];

  const start = () =>
    createKanbanView(scope, {
      list$: new ObservableValue(data.lists.get(listId)!),
      listElements$,
      filter$,
      view,
      openEntryAllId$: new ObservableValue(undefined),
      onVisibleEntries,
      onFailure,
      onLoaded: () => {},
    });

  /** Each lane with its columns: title, cards in their order, counts. */
  function shown({ board$ }: ReturnType<typeof start>) {
    const { board } = board$.getValue()!;
    const { x, y } = board;
    return board.lanes().map(lane =>
      x.combinations$.getValue().map(column => {
        const place = { x: column, y: lane };
        const { total, filteredTotal } = board.figures$.getValue()!.of(place);
        const names = [board.titleOf(x.field$.getValue(), column), lane && board.titleOf(y!.field$.getValue(), lane)];
        const titles = board
          .cellAt(place)
          .heldEntries()
          .map(entry => entry.displayString);
        return `${names.filter(Boolean).join(' - ')}: ${titles.join(', ')} (${filteredTotal}/${total})`;
      }),
    );
  }

  return { ...account, fields, hours, home, urgent, labelled, view, filter, start, shown, onVisibleEntries, onFailure };
}

test('without a connection, a board has a column for every combination, and a card is in it whatever its order', async () => {
  const { goOffline, goOnline, work, labelled, home, urgent, start, shown, voxnik } = await openBoard(({ labels }) => ({
    sortByX: labels.shortId,
  }));
  const [first] = [
    await work.add('First', labelled(home, urgent)),
    await work.add('Second', labelled(urgent, home)),
    await work.add('Third'),
  ];
  await goOffline();
  const kanban = start();
  const shows = (...columns: string[]) => expect.poll(() => shown(kanban)).toEqual([columns]);
  await expect.poll(() => kanban.board$.getValue()!.board.figures$.getValue()).not.toBeNull();
  await shows('No Labels: Third (1/1)', 'Home:  (0/0)', 'Urgent:  (0/0)', 'Home, Urgent: Second, First (2/2)');

  const { board } = kanban.board$.getValue()!;
  await board.move(first, { x: [home] }, undefined);
  await shows('No Labels: Third (1/1)', 'Home: First (1/1)', 'Urgent:  (0/0)', 'Home, Urgent: Second (1/1)');
  await goOnline();
  expect((await voxnik.entry(first).load())[valueKey(board.x.field$.getValue(), 'categories')]).toEqual([home]);
});
