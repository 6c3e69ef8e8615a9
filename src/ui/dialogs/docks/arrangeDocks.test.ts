/*
 * Checks at given window widths which docks hide their panels and which take none, and that
 * details set too wide are cut. Order within the results doesn't matter, so both sides are sorted.
 */
import { expect, test } from 'vitest';
import { arrangeDocks } from './arrangeDocks';
import { defaultDockWidths, type DockMode } from './dockSettings';

// With the default widths all four docks need 3 × 280 + 400, plus 400 for the main view: 1640. At
// 1024 an inner dock beside the details would leave 344, so both are full.
test.each<[appWidth: number, inUse: DockMode[], hidden: DockMode[], full: DockMode[]]>([
  [1640, ['innerLeft', 'innerRight', 'outerRight'], [], []],
  [1639, ['innerLeft', 'innerRight', 'outerRight'], ['outerLeft'], ['outerLeft']],
  [1280, ['innerLeft', 'innerRight', 'outerRight'], ['outerLeft', 'innerLeft'], ['outerLeft']],
  [1280, ['innerLeft', 'outerRight', 'innerRight'], ['outerLeft', 'innerLeft'], ['outerLeft']],
  [1280, ['innerRight', 'outerRight', 'innerLeft'], ['outerLeft', 'innerRight'], ['outerLeft']],
  [
    1024,
    ['innerLeft', 'innerRight', 'outerRight'],
    ['outerLeft', 'innerLeft', 'innerRight'],
    ['outerLeft', 'innerLeft', 'innerRight'],
  ],
  [820, ['innerRight', 'innerLeft'], ['outerLeft', 'innerRight'], ['outerLeft']],
  [679, ['innerLeft'], ['outerLeft', 'innerLeft'], ['outerLeft', 'innerLeft', 'innerRight']],
])('%i px with %j open hide %j, and %j take no panel', (appWidth, inUse, hidden, full) => {
  const arrangement = arrangeDocks({ appWidth, widths: defaultDockWidths, inUse });
  expect(arrangement.hidden.toSorted()).toEqual(hidden.toSorted());
  expect(arrangement.full.toSorted()).toEqual(full.toSorted());
});

// 1100 − 400 = 700, so the wanted 900 is cut.
test('details that were widened in a larger window leave the main view its 400 px', () => {
  const widths = { ...defaultDockWidths, outerRight: 900 };
  expect(arrangeDocks({ appWidth: 1100, widths, inUse: ['outerRight'] }).widths.outerRight).toBe(700);
});
