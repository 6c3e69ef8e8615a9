/*
 * Tests createGantt through the rows that it shows. openPlan builds a list with an outline, a date
 * and a dependency field, opens a plan on it and returns helpers that make entry values and
 * compare the visible rows with text. The tests add entries, connect them to the outline, then
 * sort, fold, filter or adjust dates and state the rows expected after a step.
 */
import { expect, onTestFinished, test } from 'vitest';
import { ListFilter } from '@/collection/filter/ListFilter';
import { provideCollection } from '@/collection/provideCollection';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import type { GanttViewSettings } from '@/collection/viewModel/viewSettings';
import { signInWith } from '@/localization/testing/signInWith';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import { viewTypes } from '@/shared/constants/viewTypes';
import type { ElementCategoryName } from '@/shared/records/element';
import { valueKey, type Entry, type EntryValues } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { VoxnikConfirmService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createGantt } from './createGantt';
import { today } from './createTimeline';

/** Ada's plan. Its rows read as indented titles, each with its days counted from today. */
async function openPlan() {
  await loadLaterTexts();
  const account = await openAccount();
  const { voxnik, work, data, ada } = account;
  const { listId } = work;
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  // createGantt fetches the store as soon as it runs, so the services must be provided before that
  // call. The confirmation resolves at once, which lets adjustDates go on without a dialog.
  VoxnikStore.provide(() => voxnik);
  WorkspacesAndListsLiveCache.provide(() => ({ peekList: () => data.lists.get(listId) }) as never);
  VoxnikConfirmService.provide(() => ({ confirm: async () => {} }) as never);
  signInWith(ada.user.settings);
  provideCollection(scope);

  const addField = (name: string, type: ElementCategoryName) =>
    voxnik.dispatch(voxnik.elements({ listId }).create({ name, elementcategory: elementCategoryByName(type).id }));
  const tree = await addField('Outline', 'Subentries');
  const date = await addField('Dates', 'Date');
  const dependencies = await addField('Waits for', 'Dependencies');
  const settings = { dateElementShortId: date.shortId, showCriticalPaths: true };
  const stored = await voxnik.dispatch(
    voxnik.listView({ listId, uuid: newUuid() }).create({ name: 'Plan', type: viewTypes.GANTT, settings }),
  );
  const view = new ViewModel<GanttViewSettings>(stored);
  const filter = new ListFilter({ listId });
  const filter$ = new ObservableValue(filter);
  // The filter changes in place, so the same object is set again to tell those that follow
  // filter$.
  scope.add(filter.onChange(() => filter$.setValue(filter)));
  const gantt = createGantt(scope, {
    list$: new ObservableValue(data.lists.get(listId)!),
    listElements$: new ObservableValue(data.elements(listId).all()),
    filter$,
    view,
    openEntryAllId$: new ObservableValue(undefined),
    onVisibleEntries: () => {},
    onFailure: error => expect.unreachable(String(error)),
    onNarrowerFilter: () => {},
    onLoaded: () => {},
  });

  await expect.poll(gantt.hasFaces, { timeout: 50_000 }).toBe(true);

  // Hours beyond 24 roll over into later days, so 24 * day gives local midnight that many days
  // from today. on(3, 2) covers days 3 and 4.
  const on = (day: number, days = 1): EntryValues => ({
    [valueKey(date, 'date')]: new Date(new Date().setHours(24 * day, 0, 0, 0)).toISOString(),
    [valueKey(date, 'duration')]: `${days} day`,
  });
  const after = (...predecessors: Entry[]) => ({
    [valueKey(dependencies, 'references')]: predecessors.map(({ uuid }) => uuid),
  });
  // An entry without a date shows its title only. The dashes come from the depth in the tree, so
  // they stay when the rows are sorted otherwise.
  const shown = () =>
    gantt.rows$.getValue().map(entry => {
      const span = gantt.spanOf(entry);
      const days = span ? ` ${span.start - today()}..${span.end - today()}` : '';
      return '-'.repeat(gantt.outline.tree$.getValue().depthOf(entry)) + entry.displayString + days;
    });
  const shows = (...rows: string[]) => expect.poll(shown).toEqual(rows);
  return { ...account, gantt, tree, on, after, shows, filter, view };
}

test('rows follow the outline, another order or the filter, and a connected entry brings its branch and gets a day', async () => {
  const { gantt, work, on, shows, filter, voxnik, tree } = await openPlan();
  // B has no date and gets today's when it is connected, hence 0..0. C1 shows up only once its
  // parent C is connected, and stays undated because connectListEntry gives a date to no entry but
  // the one it is passed.
  const [a, b, parent] = [await work.add('A', on(3, 2)), await work.add('B'), await work.add('C', on(1))];
  const child = await work.add('C1');
  await gantt.moves.moveInto(child, parent);
  await gantt.connectListEntry(a);
  await gantt.connectListEntry(b);
  await shows('A 3..4', 'B 0..0');
  await gantt.connectListEntry(parent);
  await shows('A 3..4', 'B 0..0', 'C 1..1', '-C1');

  gantt.outline.toggleEntryCollapsed(parent.uuid);
  await shows('A 3..4', 'B 0..0', 'C 1..1');
  gantt.outline.toggleEntryCollapsed(parent.uuid);

  const title = gantt.listElements$.getValue().find(({ isPrimary }) => isPrimary)!;
  // Three calls run through the cycle: ascending, descending, then no order of its own, which
  // falls back to the outline field.
  gantt.orderByListElement(title);
  expect(gantt.mayMoveRows()).toBe(false);
  gantt.orderByListElement(title);
  await shows('-C1', 'C 1..1', 'B 0..0', 'A 3..4');
  gantt.orderByListElement(title);
  expect(gantt.directionOf(tree)).toBe('asc');

  const term = filter.addTerm(title);
  // This term hides C but passes C1. A branch whose own entry is filtered out counts as open, so
  // folding C leaves C1 in place. With the text 'C' both pass, C has a row again and its fold
  // hides C1.
  filter.changeTerm(term, { modus: 'contains', values: { text: 'C1' } });
  await shows('-C1');
  gantt.outline.toggleEntryCollapsed(parent.uuid);
  await shows('-C1');
  filter.changeTerm(term, { modus: 'contains', values: { text: 'C' } });
  await shows('C 1..1');
  gantt.outline.toggleEntryCollapsed(parent.uuid);
  filter.removeTerm(term);
  await voxnik.dispatch(voxnik.entry(b).deprecate());
  await shows('A 3..4', 'C 1..1', '-C1');
});

test('dates are adjusted by the rule that marks arrows as broken, and only with a connection', async () => {
  const { gantt, work, on, after, shows, goOffline, goOnline } = await openPlan();
  // First covers days 0 to 2, but Second starts on day 1 and waits for it. Adjusting forwards
  // moves Second to day 3 and keeps its two days. Free has no dependency and stays.
  const first = await work.add('First', on(0, 3));
  const second = await work.add('Second', { ...on(1, 2), ...after(first) });
  const free = await work.add('Free', on(0));
  for (const entry of [first, second, free]) await gantt.connectListEntry(entry);
  await goOffline();
  await expect(gantt.adjustDates('forwards')).rejects.toMatchObject({ name: 'Not Available Offline' });
  await shows('First 0..2', 'Second 1..2', 'Free 0..0');
  await goOnline();
  await gantt.adjustDates('forwards');
  await shows('First 0..2', 'Second 3..4', 'Free 0..0');
  await expect.poll(() => [...gantt.criticalEntryUuids$.getValue()].sort()).toEqual([first.uuid, second.uuid].sort());
});
