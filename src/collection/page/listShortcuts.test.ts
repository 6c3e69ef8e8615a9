/*
 * Drives the list shortcuts through a real open list and real selections, and checks what happens
 * to the selection while an archive is still running, and what "select all" does while the count
 * is unknown. Each test provides its services first, since listShortcuts fetches the two
 * collection services as soon as it is called. It then passes plain objects with a key code to the
 * returned onKey.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { makeFullList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { EventKeyCodes, type KeyName } from '@/shell/input/EventKeyCodes';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import {
  BulkOperationService,
  CollectionService,
  CollectionServiceSelectedEntries,
  RouterService,
  VoxnikStore,
} from '@/shell/services';
import { SelectedEntriesLogic } from '../bulk/SelectedEntriesLogic';
import { OpenList } from '../state/OpenList';
import { Selections } from '../state/Selections';
import { listShortcuts } from './listShortcuts';

// Enter and Delete ask for this permission before they act, so here only the state of the
// selection decides.
vi.mock('@/ui/permissions/mayInList', () => ({ mayInList: () => true }));

test.each<[string, KeyName[], number[]]>([
  ['the next entry is selected', [], [2]],
  ['nothing is selected after Esc, also if that was pressed before the entry had gone', ['ESC'], []],
])('once an entry is archived by key, %s', async (_, keys, expected) => {
  const { list } = makeFullList();
  const key = { listId: list.id };
  const entries = [1, 2, 3].map(id => makeEntry(id));
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const openList = new OpenList();
  const selections = new Selections(() => entries.length);
  let answer!: () => void;
  // The archive command stays pending until answer() is called, which lets the test press Esc and
  // empty the selection in between.
  const isArchived = new Promise<void>(resolve => (answer = resolve));
  CollectionService.provide(() => openList);
  CollectionServiceSelectedEntries.provide(() => selections);
  RouterService.provide(() => ({ stateName: () => 'list' }) as never);
  VoxnikStore.provide(
    () =>
      ({
        entry: () => ({ deprecate: () => null }),
        dispatch: () => isArchived,
        onActionDropped: () => () => {},
      }) as never,
  );
  openList.setList(list);
  openList.setVisibleEntries(entries);
  const { onKey } = listShortcuts(new ObservableValue(list), SelectedEntriesLogic(scope));

  selections.replaceSelection({ ...key, selectedUuids: [entries[0]!.uuid] });
  for (const pressed of ['Delete', ...keys] as const)
    onKey!({ keyCode: EventKeyCodes[pressed], preventDefault() {} } as KeyboardEvent);
  // The shortcuts select a neighbour only if the count is 0 when the archive ends, so the
  // selection is emptied first. After Delete alone, entry 2 follows entry 1. With Esc in between,
  // the archive is no longer the newest action and nothing is selected.
  selections.resetSelection(key);
  answer();
  // Lets the promise callbacks that follow answer() run before the selection is read.
  await new Promise(setImmediate);
  const selected = selections.getSelectedListEntryUuids(key);
  expect(selected).toEqual(expected.map(id => entries[id - 1]!.uuid));
});

test.each<[KeyName, string]>([
  ['Enter', 'openBulkActionModalForSelectedEntries'],
  ['Delete', 'deprecateSelectedListEntries'],
])('%s after "select all" acts even before it is known how many that are', async (name, done) => {
  const { list } = makeFullList();
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const openList = new OpenList();
  // The total is 0, so only the "select all" flag can tell the handlers that there is something to
  // act on.
  const selections = new Selections(() => 0);
  const operation = vi.fn(async () => []);
  CollectionService.provide(() => openList);
  CollectionServiceSelectedEntries.provide(() => selections);
  BulkOperationService.provide(() => ({ [done]: operation }) as never);
  openList.setList(list);
  const { onKey } = listShortcuts(new ObservableValue(list), SelectedEntriesLogic(scope));
  const press = () => onKey!({ keyCode: EventKeyCodes[name], preventDefault() {} } as KeyboardEvent);
  // Without a selection or the flag, the handler returns before it reaches the bulk operation.
  press();
  expect(operation).not.toHaveBeenCalled();
  selections.setSelectAllFlag({ listId: list.id, selectAll: true });
  press();
  expect(operation).toHaveBeenCalledOnce();
});
