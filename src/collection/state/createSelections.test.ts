import { effect } from '@preact/signals';
import { expect, onTestFinished, test } from 'vitest';
import { signInWith } from '@/localization/testing/signInWith';
import { eventBus } from '@/shared/eventBus';
import { valueKey, type Entry } from '@/shared/records/entry';
import { makeTodoList } from '@/shared/testing/lists';
import { makeEntry, makeList, testNow } from '@/shared/testing/records';
import { Scope } from '@/shell/Scope';
import { ListFilter } from '../filter/ListFilter';
import { createSelections } from './createSelections';
import { OpenList } from './OpenList';

const { list, elements, fields } = makeTodoList();
const key = { listId: list.id };
const task = (id: number, title = 'milk') => makeEntry(id, { [valueKey(fields.title, 'text')]: title });
const [a, b] = [task(1), task(2)];
const about = ({ uuid }: Entry) => ({ ...key, listEntryUuid: uuid });

/** Ten tasks pass the open list's filter for "milk". */
function openTenTasks() {
  signInWith({});
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const openList = new OpenList();
  const selections = createSelections(scope, openList);
  const filterTree = { AND: { TERMS: [{ elementId: fields.title.id, text: 'milk' }] } };
  openList.setList(list);
  openList.setElements(elements);
  const readFilter = (name: string) =>
    ListFilter.deserializeFromJSON({ ...key, uuid: 'stored', name, filterTree }, elements);
  openList.setFilter(readFilter('Milk'));
  openList.setFilteredEntriesCount(10);
  const recount = (by: number) => openList.setFilteredEntriesCount(openList.countFilteredEntries() + by);

  return {
    openList,
    selections,
    all: () => selections.setSelectAllFlag({ ...key, selectAll: true }),
    toggle: (entry: Entry) => selections.toggleListEntrySelected(about(entry)),
    renameFilter: () => openList.setFilter(readFilter('Dairy')),
    reverse: () => selections.reverseSelection(key),
    arrive(entry: Entry, passing: number) {
      eventBus.emit('voxnik-collection-listentries-added', [entry]);
      recount(passing);
    },
    change(from: Entry, to: Entry, passing: number) {
      eventBus.emit('voxnik-collection-listentries-changed', [to], undefined, [from]);
      recount(passing);
    },
    archive(entry: Entry) {
      eventBus.emit('voxnik-collection-listentries-removed', [{ ...entry, deprecated_at: testNow }]);
      recount(-1);
    },
  };
}

test.each<[string, (on: ReturnType<typeof openTenTasks>) => unknown, number, boolean]>([
  ['all but one', on => [on.all(), on.toggle(a)], 9, false],
  ['all again', on => [on.all(), on.toggle(a), on.toggle(a)], 10, true],
  ['the others', on => [on.toggle(a), on.toggle(b), on.reverse()], 8, false],
  ['all, then one arrives', on => [on.all(), on.arrive(a, 1)], 10, false],
  ['all, then one arrives that the filter hides', on => [on.all(), on.arrive(task(1, 'tea'), 0)], 10, false],
  ['all, then one comes to pass the filter', on => [on.all(), on.change(task(1, 'tea'), a, 1)], 10, false],
  ['all, then one is changed that was shown', on => [on.all(), on.change(a, a, 0)], 10, true],
  ['all but one, which is then hidden', on => [on.all(), on.toggle(a), on.change(a, task(1, 'tea'), -1)], 9, false],
  ['all, then one is archived elsewhere', on => [on.all(), on.archive(a)], 9, false],
  [
    'all, then one is archived, and changed in the archive',
    on => [on.all(), on.archive(a), on.change(a, { ...a, deprecated_at: testNow }, 0)],
    9,
    false,
  ],
  ['all but one, which is then archived', on => [on.all(), on.toggle(a), on.archive(a)], 9, false],
  ['the reverse does not hold what is gone', on => [on.all(), on.toggle(b), on.archive(a), on.reverse()], 1, false],
  ['two, then one is archived elsewhere', on => [on.toggle(a), on.toggle(b), on.archive(a)], 1, false],
  ['one, then the filter changes', on => [on.toggle(a), on.openList.getFilter()!.filterCriteriaChanged()], 0, false],
  ['one, then others rename the saved filter', on => [on.toggle(a), on.renameFilter()], 1, true],
])('%s', (_, act, count, holdsFirst) => {
  const on = openTenTasks();
  act(on);
  expect(on.selections.countSelectedListEntries(key)).toBe(count);
  expect(on.selections.isListEntrySelected(about(a))).toBe(holdsFirst);
});

test('leaving a list ends its selection mode', () => {
  const { openList, selections } = openTenTasks();
  selections.setEntrySelectionModeActive({ ...key, active: true });
  openList.setList({ ...list, name: 'Renamed' });
  expect(selections.isEntrySelectionModeActive(key)).toBe(true);
  openList.setList(makeList(2));
  expect(selections.isEntrySelectionModeActive(key)).toBe(false);
});

test('whoever asks about one entry hears of that entry alone', () => {
  const { selections, toggle, all } = openTenTasks();
  const seen: boolean[] = [];
  onTestFinished(effect(() => void seen.push(selections.isListEntrySelected(about(a)))));
  toggle(b);
  toggle(a);
  toggle(b);
  all();
  expect(seen).toEqual([false, true]);
});
