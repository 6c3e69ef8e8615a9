import { expect, onTestFinished } from 'vitest';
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
import { createKanbanView, type KanbanView } from '../createKanbanView';

/** Ada's device with a board of her list "Work", which has labels, hours and a copy for when she is offline. */
export async function openBoard(settingsOf: (fields: { stage: Element; labels: Element }) => KanbanViewSettings) {
  await loadLaterTexts();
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

  let shownView: KanbanView;
  const kanban = () => shownView;
  const board = () => shownView.board$.getValue()!.board;
  async function start() {
    shownView = createKanbanView(scope, {
      list$: new ObservableValue(data.lists.get(listId)!),
      listElements$,
      filter$,
      view,
      openEntryAllId$: new ObservableValue(undefined),
      onVisibleEntries: () => {},
      onFailure: error => expect.unreachable(String(error)),
      onNarrowerFilter: () => {},
      onLoaded: () => {},
    });
    await expect.poll(() => board().figures$.getValue()).not.toBeNull();
    return board();
  }

  /** Each lane with its columns: title, cards in their order, counts. */
  function shown() {
    const { x, y, lanes, figures$, titleOf, cellAt } = board();
    return lanes().map(lane =>
      x.combinations$.getValue().map(column => {
        const place = { x: column, y: lane };
        const { total, filteredTotal } = figures$.getValue()!.of(place);
        const names = [titleOf(x.field$.getValue(), column), lane && titleOf(y!.field$.getValue(), lane)];
        const titles = cellAt(place)
          .heldEntries()
          .map(entry => entry.displayString);
        return `${names.filter(Boolean).join(' - ')}: ${titles.join(', ')} (${filteredTotal}/${total})`;
      }),
    );
  }
  const shows = (...expected: string[][]) => expect.poll(shown).toEqual(expected);

  return { ...account, fields, hours, home, urgent, labelled, view, filter, start, kanban, shows };
}
