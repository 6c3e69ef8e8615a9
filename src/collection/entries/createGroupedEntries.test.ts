/*
 * Checks a column of grouped entries against real hosts by reading it as one line of text, such as
 * "Inbox a b c Work w", with titles and entries in row order. openColumn makes the account, lists,
 * filter terms and column for four of the tests, which change some of these and wait for the new
 * text. The tests about unreadable lists and signing out start a host of their own. VoxnikStore is
 * provided before each column is made, because createGroupedEntries subscribes to connection
 * changes at once.
 */
import { range } from 'es-toolkit';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { deviceOf, startHost } from '@/sdk/testing/startHost';
import { filterTermModi } from '@/shared/constants/filters';
import { entryIdOf } from '@/shared/entries/entryIdOf';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { FilterTerm } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import { AMOUNT_AS_MUCH_AS_POSSIBLE, AMOUNT_ONE_PAGE, type ShortcutVariant } from '@/shell/input/ShortcutVariant';
import { ownAccesses$ } from '@/shell/ownAccesses';
import { Scope } from '@/shell/Scope';
import { CollectionServiceSelectedEntries, ToastService, VoxnikStore } from '@/shell/services';
import { toArray } from '@/ui/drag/rearrange';
import { Toasts } from '@/ui/toasts/Toasts';
import { openList } from '../../../server/entries/testing/openList';
import { useTestServer } from '../../../server/testing/useTestServer';
import { Selections } from '../state/Selections';
import { createGroupedEntries } from './createGroupedEntries';
import { PAGE_SIZE } from './createPagedEntries';
import { createRowKeys } from './createRowKeys';
import { goOnTicking, endTicking, TICKING_PAUSE } from './ticking';

/** Two lists under their names, as the views across lists show them. */
async function openColumn(columns: string[]) {
  const account = await openAccount();
  const { voxnik, data, inbox, work } = account;
  await account.goOffline();
  VoxnikStore.provide(() => voxnik);
  // Added one after another, because a new entry goes to the top: c, b, a gives the order a b c.
  const [c, , , w] = [await inbox.add('c'), await inbox.add('b'), await inbox.add('a'), await work.add('w')];
  const lists = [inbox, work].map(({ listId }) => data.lists.get(listId)!);
  const lists$ = new ObservableValue(lists);
  const terms$ = new ObservableValue<FilterTerm[]>([]);
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const column = createGroupedEntries(scope, {
    lists$,
    orderBy: () => columns.map(column => ({ column, direction: 'asc' })),
    filter: () => ({ AND: { TERMS: terms$.getValue() } }),
    filterDependencies: [terms$],
    groupBy: ({ list }) => list.id,
    getTitleForGroup: ({ list }) => list.name,
  });
  // Empty while no rows are loaded. A list that loses its last entry vanishes from the text
  // together with its title.
  const drawn = () =>
    toArray(column.rows$.getValue() ?? [])
      .map(row => (row.type === 'title' ? row.title : row.listEntry.displayString))
      .join(' ');
  return {
    ...account,
    c,
    w,
    scope,
    column,
    lists,
    lists$,
    terms$,
    drawn,
    shows: (rows: string) => expect.poll(drawn).toBe(rows),
  };
}

test('the column follows its lists, their names, its filter and the stars that the filter asks for', async () => {
  const opened = await openColumn(['sourceIndex', 'sortOrder']);
  const { voxnik, work, star, c, w, column, lists, lists$, terms$, shows } = opened;
  await shows('Inbox a b c Work w');
  lists$.setValue([lists[0]!, { ...lists[1]!, name: 'Office' }]);
  await shows('Inbox a b c Office w');
  await work.add('v');
  await shows('Inbox a b c Office v w');

  // The name changes again while the rows are being loaded in another order.
  const loaders = voxnik.globalEntries();
  // The next load is held back until answer is called. The loaders were taken before the spy, so
  // the held load still ends in the real one.
  let answer = () => {};
  const held = new Promise<void>(resolve => (answer = resolve));
  const question = vi.spyOn(voxnik, 'globalEntries');
  question.mockReturnValueOnce({ ...loaders, load: async asked => held.then(() => loaders.load(asked)) });
  lists$.setValue(lists.toReversed());
  // The new name must come only once the reversed order is being asked for. Otherwise both changes
  // could fall into one query, with no load under way.
  await expect.poll(() => question.mock.calls.length).toBe(1);
  lists$.setValue([{ ...lists[1]!, name: 'Studio' }, lists[0]!]);
  await shows('Inbox a b c Studio v w');
  answer();
  // The query was made while the list was still called Work. The rows read Studio because the
  // newest lists are taken again when the entries arrive.
  await shows('Studio v w Inbox a b c');

  terms$.setValue([
    { type: 'userTags', modus: filterTermModi.CONTAINS, negated: false, tagIds: [star.id] } as FilterTerm,
  ]);
  await expect.poll(() => column.state$.getValue()).toBe('empty');
  for (const entry of [c, w]) {
    const assignment = { listId: entry.listId, listEntryId: entryIdOf(entry), tagId: star.id };
    await voxnik.dispatch(voxnik.userTagAssignments().assign(assignment));
  }
  await shows('Studio w Inbox c');
  // A deprecated list is dropped before its entries are asked for, so w goes although it still has
  // the star.
  lists$.setValue([lists[0]!, { ...lists[1]!, deprecated_at: '2026-01-01T00:00:00.000Z' }]);
  await shows('Inbox c');
});

test('a column whose lists cannot be read says so instead of seeming empty, until the connection is back', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const trip = await openList(ann, 'Trip');
  await trip.add('Pack');
  const { device, voxnik, context } = await startHost(deviceOf(server), ann);
  VoxnikStore.provide(() => voxnik);
  await voxnik.syncAllUserResources();
  device.setOnline(false);
  await voxnik.checkConnection();
  const toasts = new Toasts();
  ToastService.provide(() => toasts);
  const failures = vi.spyOn(console, 'error').mockImplementation(() => {});
  onTestFinished(() => failures.mockRestore());

  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const { state$, rows$ } = createGroupedEntries(scope, {
    lists$: new ObservableValue(context.data.lists.all()),
    orderBy: () => null,
    filter: () => null,
    groupBy: ({ list }) => list.id,
  });
  // No list's fields could be loaded, so the map of lists is empty while lists are still asked
  // for. That makes hasAnswer false and the empty column a failed one.
  await expect.poll(() => state$.getValue()).toBe('failed');
  expect(toasts.getAll()).toHaveLength(1);
  device.setOnline(true);
  await voxnik.checkConnection();
  await expect.poll(() => rows$.getValue()?.entries.items).toMatchObject([{ displayString: 'Pack' }]);
  // The toast is dismissed in the same step that sets the complete rows, so no further wait is
  // needed.
  expect(toasts.getAll()).toEqual([]);
});

test('whoever signs out is not told that the lists on the screen cannot be read', async () => {
  const server = await useTestServer();
  const ann = await server.register('Ann');
  const trip = await openList(ann, 'Trip');
  await trip.add('Pack');
  const { voxnik, context } = await startHost(deviceOf(server), ann);
  VoxnikStore.provide(() => voxnik);
  await voxnik.syncAllUserResources();
  const create = vi.fn();
  ToastService.provide(() => ({ create }) as unknown as ReturnType<typeof ToastService>);

  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const lists = context.data.lists.all();
  const lists$ = new ObservableValue(lists);
  const { state$ } = createGroupedEntries(scope, { lists$, orderBy: () => null, filter: () => null });
  // Rows must be on the screen first: a list that is not found is passed over silently only once
  // there are rows.
  await expect.poll(() => state$.getValue()).toBe('shown');
  const refusals = vi.spyOn(console, 'error').mockImplementation(() => {});
  onTestFinished(() => refusals.mockRestore());
  await voxnik.logout();
  // The panel's order is the first to change.
  lists$.setValue(lists.toReversed());
  // The missing toast proves something only after the loads have been refused, so wait for at
  // least one logged error per list.
  await expect.poll(() => refusals.mock.calls.length).toBeGreaterThanOrEqual(lists.length);
  expect(create).not.toHaveBeenCalled();
});

test('held rows show their changes in place, also those that no longer belong, until the ticking pauses', async () => {
  const { voxnik, c, w, column, drawn, shows } = await openColumn(['sourceIndex', 'sortOrder']);
  await shows('Inbox a b c Work w');
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());

  goOnTicking();
  await voxnik.dispatch(voxnik.entry(c).reorder({ beforeAnchorUuid: null }));
  vi.advanceTimersByTime(TICKING_PAUSE - 1);
  // This starts the pause anew. Without it, the second advance would run past the end of the first
  // pause and release the rows early.
  goOnTicking();
  await voxnik.dispatch(voxnik.entry(w).deprecate());
  vi.advanceTimersByTime(TICKING_PAUSE - 1);
  expect(drawn()).toBe('Inbox a b c Work w');
  // Positions count entries without title rows: a is 0, b is 1 and c is 2.
  expect(column.positionOf(c.uuid)).toBe(2);
  expect(column.rows$.getValue()!.entries.at(2)!.sortOrder).not.toBe(c.sortOrder);

  // The last millisecond of the pause. Now c goes to the top, and w leaves along with the title of
  // its group.
  vi.advanceTimersByTime(1);
  expect(drawn()).toBe('Inbox c a b');
});

test('the selected entry moves as far as its key says, also among entries that are not loaded, and never past its title', async () => {
  const { inbox, c, scope, column, lists, lists$, shows } = await openColumn(['sortOrder']);
  lists$.setValue([lists[0]!]);
  CollectionServiceSelectedEntries.provide(() => new Selections(() => 3));
  CollectionServiceSelectedEntries().replaceSelection({ listId: c.listId, selectedUuids: [c.uuid] });
  await expect.poll(() => ownAccesses$().getValue()).not.toBeNull();
  await shows('Inbox a b c');
  const shown: number[] = [];
  function press(direction: 1 | -1, amount: ShortcutVariant['amount']) {
    const keys = createRowKeys(scope, {
      column,
      visibleRows: () => ({ firstIndex: 2, lastIndex: 3, total: 2 }),
      showRow: rowIndex => shown.push(rowIndex),
      setAddItemFocus() {},
    });
    keys.REORDER({ type: 'REORDER', direction, amount }, new Event('keydown') as KeyboardEvent);
  }

  // Each press starts from the order that the one before it left. With the title as row 0, a page
  // up takes c from row 3 to row 2 and a page down from row 1 to row 3, the first and last visible
  // rows given above. At either end c stays where it is.
  for (const [direction, amount, expected] of [
    [1, 1, 'Inbox a b c'],
    [-1, 1, 'Inbox a c b'],
    [-1, 1, 'Inbox c a b'],
    [-1, 1, 'Inbox c a b'],
    [-1, AMOUNT_ONE_PAGE, 'Inbox c a b'],
    [1, AMOUNT_ONE_PAGE, 'Inbox a b c'],
    [-1, AMOUNT_ONE_PAGE, 'Inbox a c b'],
    [1, AMOUNT_AS_MUCH_AS_POSSIBLE, 'Inbox a b c'],
    [-1, AMOUNT_AS_MUCH_AS_POSSIBLE, 'Inbox c a b'],
  ] as const) {
    press(direction, amount);
    await shows(expected);
  }

  const further = 2 * PAGE_SIZE;
  await Promise.all(range(further).map(n => inbox.add(`${n}`, { sortOrder: 'highest' })));
  // Taking the list away and giving it back drops the rows loaded so far, so the column starts
  // again with one page and its end is not in it.
  lists$.setValue([]);
  await shows('');
  lists$.setValue([lists[0]!]);
  await expect.poll(() => column.rows$.getValue()!.entries.items.length).toBe(PAGE_SIZE);
  press(1, AMOUNT_AS_MUCH_AS_POSSIBLE);
  // There are further + 3 entries, so the last position is further + 2. The row index is one
  // higher because of the title.
  await expect.poll(() => column.positionOf(c.uuid)).toBe(further + 2);
  await expect.poll(() => shown.at(-1)).toBe(further + 3);
});

test('the arrow keys go on where the selected entry stood when it has left, and at the top after another filter', async () => {
  const { voxnik, data, inbox, scope, column, lists, lists$, terms$, shows } = await openColumn([
    'taskIsDone',
    'sortOrder',
  ]);
  const { elementIdX: elementId, valuesX: value } = inbox.doneColumn;
  const { term } = makeFilterTreeBuilder({ listElements: data.elements(inbox.listId).all() });
  // Done tasks are filtered out, so ticking an entry makes it leave the column.
  const openTasks = [term({ elementId, modus: filterTermModi.EQUALS, value, negated: true })];
  for (const title of ['d', 'e', 'f']) await inbox.add(title, { sortOrder: 'highest' });
  lists$.setValue([lists[0]!]);
  terms$.setValue(openTasks);
  await shows('Inbox a b c d e f');

  const selections = new Selections(() => 6);
  CollectionServiceSelectedEntries.provide(() => selections);
  const entryAt = (position: number) => column.rows$.getValue()!.entries.at(position)!;
  const select = (position: number) =>
    selections.replaceSelection({ listId: inbox.listId, selectedUuids: [entryAt(position).uuid] });
  const keys = createRowKeys(scope, { column, visibleRows: () => undefined, showRow() {}, setAddItemFocus() {} });
  const press = (direction: 1 | -1) =>
    keys.SELECT({ type: 'SELECT', direction, amount: 1 }, new Event('keydown') as KeyboardEvent);
  const selected = () =>
    selections.getSelectedListEntryUuids(inbox).map(uuid => data.entries(inbox.listId).get(uuid)!.displayString);

  // The row of a task that was ticked by pointer is still held in place when the selection lets go of it.
  select(1);
  goOnTicking();
  await voxnik.dispatch(voxnik.entry(entryAt(1)).update(inbox.ticked));
  // The column still holds b at position 1, so entryAt finds it there although it no longer passes
  // the filter.
  selections.excludeEntries([entryAt(1)], () => null);
  endTicking();
  await shows('Inbox a c d e f');
  // The first entry after b that is still there is c, so the key goes on from the position just
  // before c.
  press(1);
  expect(selected()).toEqual(['c']);

  // Others may change the rows above before the key comes.
  await voxnik.dispatch(voxnik.entry(entryAt(1)).deprecate());
  await voxnik.dispatch(voxnik.entry(entryAt(0)).deprecate());
  await shows('Inbox d e f');
  // Both c and its upper neighbour a are gone. The place is found through the entries that stood
  // after c, so d comes next although it is now at position 0.
  press(1);
  expect(selected()).toEqual(['d']);

  select(2);
  await voxnik.dispatch(voxnik.entry(entryAt(2)).deprecate());
  await shows('Inbox d e');
  // f was the last entry, so nothing lies below its place. The place outlasts both presses, and
  // one press up then reaches e.
  press(1);
  press(1);
  expect(selected()).toEqual([]);
  press(-1);
  expect(selected()).toEqual(['e']);

  // Going to the done tasks and back gives up the place of f, although the filter ends up the
  // same. With the place kept, the last press down would again select nothing.
  terms$.setValue([{ ...openTasks[0]!, negated: false }]);
  await shows('Inbox b');
  terms$.setValue(openTasks);
  await shows('Inbox d e');
  selections.resetSelection(inbox);
  press(1);
  expect(selected()).toEqual(['d']);
});
