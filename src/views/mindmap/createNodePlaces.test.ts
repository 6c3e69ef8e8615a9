/*
 * Checks when nodes get their places, how branches turn, and when places are written to the view.
 * The tests play the outline and the canvas themselves: they set a new tree or new heights and
 * then read the resulting positions. Found places show at once but are stored by timers, so the
 * tests either advance fake timers or destroy the scope, which flushes the waiting store.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { ViewModel } from '@/collection/viewModel/ViewModel';
import type { MindmapViewSettingsV2 } from '@/collection/viewModel/viewSettings';
import { viewTypes } from '@/shared/constants/viewTypes';
import { makeElement } from '@/shared/testing/records';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { createNodePlaces } from './createNodePlaces';
import { treeOf } from './testing/treeOf';

function openPlaces(
  nodes: Record<string, string[]>,
  nodePositions?: MindmapViewSettingsV2['nodePositions'],
  nodeParents?: MindmapViewSettingsV2['nodeParents'],
) {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  const record = { uuid: 'view', type: viewTypes.MINDMAP_V2, name: '', settings: { nodePositions, nodeParents } };
  const view = new ViewModel<MindmapViewSettingsV2>(record as never);
  // Keeps the tests from really saving and lets them count the saves.
  const save = vi.spyOn(view, 'save').mockResolvedValue(view);
  const tree$ = new ObservableValue(treeOf(nodes));
  const field$ = new ObservableValue(makeElement(1, 'Subentries', { uuid: 'field' }));
  const heights$ = new ObservableValue<ReadonlyMap<string, number>>(new Map());
  const places = createNodePlaces(scope, {
    view,
    outline: { tree$, field$ },
    heights$,
    needsHeights$: new ObservableValue(false),
    leastHeight: 34,
  });
  // Gives all places as one sorted line, those of entries outside the tree included, so that the
  // order in which they were found does not matter.
  const xOf = () =>
    Object.entries(places.positions$.getValue())
      .map(([uuid, place]) => `${uuid} ${place!.x}`)
      .sort()
      .join(', ');
  return { places, heights$, view, tree$, save, scope, xOf };
}

test('a new node gets a place once it hangs on its parent, and the places of absent entries are kept', () => {
  const { places, tree$, save, scope, xOf } = openPlaces({ a: [] }, { a: { x: -300, y: 0 }, absent: { x: 7, y: 7 } });
  places.begin();
  expect(xOf()).toBe('a -300, absent 7');

  // The new child arrives first, and the change of its parent's list of children after it.
  const child = treeOf({ a: ['new'] }).get('new')!;
  const early = treeOf({ a: [], new: [] });
  // The entry now names a as its parent while a does not list it as a child, so it is not home yet
  // and must wait for its place.
  Object.assign(early.get('new')!, child);
  tree$.setValue(early);
  expect(xOf()).toBe('a -300, absent 7');
  tree$.setValue(treeOf({ a: ['new'] }));
  expect(xOf()).toBe('a -300, absent 7, new -400');

  expect(save).not.toHaveBeenCalled();
  scope.destroy();
  // Destroying the scope cancels the timer for one's own entries and flushes the one for all
  // entries, which leads to a single save.
  expect(save).toHaveBeenCalledOnce();
});

test('a branch grows the other way when its node changes sides, by hand or by getting another parent', async () => {
  const at = (x: number) => ({ x, y: 0 });
  const { places, tree$, xOf } = openPlaces(
    { a: ['b'], b: ['c'], d: [] },
    { a: at(300), b: at(250), c: at(250), d: at(-300) },
  );
  places.begin();
  places.put({ a: at(-20) });
  // Node a goes from 300 to -20 and so changes sides. The x of b and c below it is negated, while
  // d lies outside the branch and stays.
  expect(xOf()).toBe('a -20, b -250, c -250, d -300');
  places.put({ a: at(20) });
  expect(xOf()).toBe('a 20, b 250, c 250, d -300');

  const tree = tree$.getValue();
  // The tree has to change while the move is running, since b counts as being moved just until
  // this promise settles.
  await places.placeAfter(tree.get('b')!, tree.get('d'), async () =>
    tree$.setValue(treeOf({ a: [], b: ['c'], d: ['b'] })),
  );
  // Beside d, b lands on the left at -400. It was at 250 before, so c turns with it from 250 to
  // -250.
  expect(xOf()).toBe('a 20, b -400, c -250, d -300');
});

test('an entry that another view has hung below another parent gets a new place, and its branch follows it', () => {
  const at = (x: number) => ({ x, y: 0 });
  const [before, after] = [
    { a: ['b'], b: ['c'], d: [] },
    { a: [], b: ['c'], d: ['b'] },
  ];
  const first = openPlaces(before, { a: at(300), b: at(250), c: at(250), d: at(-300) });
  first.places.begin();
  const other = openPlaces(before, first.view.settings.nodePositions);
  // Storing b's place also stores a as the parent beside which it was chosen. The map opened later
  // compares that with d, whereas the first map relies on the parents it noted in `begin`.
  other.places.put({ b: at(250) });
  const { nodePositions, nodeParents } = other.view.settings;

  // The same must happen in a map that is open during the move and in one that is opened afterwards.
  first.tree$.setValue(treeOf(after));
  // Setting the same tree again must change nothing: the place found for b already names d as its
  // parent, so b no longer counts as moved.
  first.tree$.setValue(treeOf(after));
  const later = openPlaces(after, nodePositions, nodeParents);
  later.places.begin();
  for (const { scope, view, xOf } of [first, later]) {
    expect(xOf()).toBe('a 300, b -400, c -250, d -300');
    scope.destroy();
    expect(view.settings).toMatchObject({ nodePositions: { b: { x: -400 }, c: { x: -250 } }, nodeParents: { b: 'd' } });
  }
});

test('a map without any place is laid out as a whole, with room for the cards that turn out tall', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { places, heights$, save, scope } = openPlaces({ a: ['b'], c: [], d: [], e: [] });
  places.begin();
  const heightsOnMap = () => [...'acde'].map(uuid => places.positions$.getValue()[uuid]!.y);
  expect(heightsOnMap()).toEqual([-27, -27, 27, 37]);

  // Only a is measured, but nodes without a height count as the tallest one known, so c, d and e
  // make room as well.
  heights$.setValue(new Map([['a', 160]]));
  // After 450 ms without a new height the measuring ends. Only then do the timers for storing
  // start, so nothing has been saved yet.
  vi.advanceTimersByTime(450);
  // The cards now count as 126 px taller, 160 instead of 34, and each node moves outwards by half
  // of that: 27 becomes 90 and 37 becomes 100.
  expect(heightsOnMap()).toEqual([-90, -90, 90, 100]);
  expect(save).not.toHaveBeenCalled();
  scope.destroy();
  expect(save).toHaveBeenCalledOnce();
});

test("the place of a colleague's new node is stored only if they have stored none, and one's own at once", () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const currentUser$ = new ObservableValue({ id: 1 });
  AuthenticationService.provide(() => ({ currentUser$ }) as never);
  const { places, view, tree$, xOf } = openPlaces({ a: [] }, { a: { x: 300, y: 0 } });
  places.begin();
  const stored = () => Object.keys(view.settings.nodePositions ?? {}).join();

  const tree = treeOf({ a: [], own: [], moved: [], other: [] });
  Object.assign(tree.get('own')!, { created_by: 1 });
  tree$.setValue(tree);
  vi.advanceTimersByTime(100);
  // The entry created by the current user is stored after 100 ms, while the other two are shown
  // but still wait.
  expect(stored()).toBe('a,own');
  // Stands for a place stored by a colleague's device during the wait. It differs from what was
  // stored when the place for this entry was found, so the found one is dropped and 7 stays.
  view.extendSettings({ nodePositions: { ...view.settings.nodePositions, moved: { x: 7, y: 7 } } });
  vi.advanceTimersByTime(5000);
  expect(stored()).toBe('a,own,moved,other');
  expect(xOf()).toContain('moved 7');
});
