/*
 * Checks the rules behind the docks without rendering any: the order of panels, what is kept for
 * the next start, and which docks have room. Each call of `createDocks` reads the storage afresh,
 * so a second call stands for the next start of the app.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DimensionsService } from '@/shell/device/DimensionsService';
import { localStore } from '@/shell/device/storage';
import { createDocks } from './DockService';
import { keysInDock, withDockChange, type DockChange, type DockSettingsByKey } from './dockSettings';

beforeEach(() => {
  vi.spyOn(DimensionsService.app$, 'getValue').mockReturnValue({ width: 1280, height: 800 });
});

// Stored settings would otherwise be read by the docks of the next test.
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
  localStore.removeItem('voxnikDockSettings');
  localStore.removeItem('voxnikWidthPerDockMode');
});

const settings: DockSettingsByKey = {
  a: { dockMode: 'innerLeft', sortOrder: 0, isOpen: true },
  b: { dockMode: 'innerLeft', sortOrder: 1, isOpen: true },
};

// The changes of a row are applied in turn to `a` and `b`. The rows share `settings`, so
// `withDockChange` must not alter what it is given.
test.each<[string, DockChange[], string]>([
  ['a new panel comes last', [{ key: 'c', dockMode: 'innerLeft' }], 'abc'],
  ['a dropped one pushes the others down', [{ key: 'c', dockMode: 'innerLeft', sortOrder: 0 }], 'cab'],
  [
    'opening and closing keep the place',
    [
      { key: 'a', dockMode: 'innerLeft', sortOrder: 1 },
      { key: 'a', isOpen: false },
      { key: 'a', isOpen: true },
    ],
    'ba',
  ],
  [
    'so do undocking and docking',
    [
      { key: 'a', dockMode: 'none' },
      { key: 'a', dockMode: 'innerLeft' },
    ],
    'ab',
  ],
])('%s', (_, changes, order) => {
  expect(keysInDock(changes.reduce(withDockChange, settings), 'innerLeft').join('')).toBe(order);
});

test('settings and changed widths are there at the next start', () => {
  // Must come before `createDocks`, as saving waits for 500 ms of quiet.
  vi.useFakeTimers();
  const docks = createDocks();
  docks.updateDockSettings({ key: 'search', dockMode: 'innerRight' });
  docks.setWidthForDockMode('outerLeft', 320);
  docks.setWidthForDockMode('outerRight', 400);
  vi.advanceTimersByTime(500);

  // 400 is the default of `outerRight`, so only the width that differs is stored.
  expect(localStore.getJson('voxnikWidthPerDockMode')).toEqual({ outerLeft: 320 });
  const next = createDocks();
  expect(next.getDockSettingsForKey('search')).toEqual({ dockMode: 'innerRight', sortOrder: 0, isOpen: true });
  expect(next.getWidthForDockMode('outerLeft')).toBe(320);
  // The stored dock is ignored here, and `search` has no default, which leaves `none`.
  expect(createDocks({ remembersSettings: false }).getDockSettingsForKey('search').dockMode).toBe('none');
});

test('on an upright tablet the lists panel gives way to a panel beside the view', () => {
  vi.spyOn(DimensionsService.app$, 'getValue').mockReturnValue({ width: 820, height: 1180 });
  const docks = createDocks();
  expect(docks.canDockAt('outerLeft')).toBe(true);
  // Alone, the outer left dock leaves 820 − 280 = 540 px. With an inner one beside it only 260
  // would remain, below the 400 that the main view keeps.
  docks.setInUse('innerLeft', true);
  expect(docks.canDockAt('outerLeft')).toBe(false);
  docks.setInUse('innerLeft', false);
  expect(docks.canDockAt('outerLeft')).toBe(true);
});

// In turn: text that is no JSON, JSON that is no object, values of the wrong type, and a dock that
// doesn't exist.
test.each(['{broken', '7', '{"entryDetails":null,"outerRight":"wide"}', '{"entryDetails":{"dockMode":"top"}}'])(
  'the stored text %s gives the defaults',
  text => {
    localStore.setItem('voxnikDockSettings', text);
    localStore.setItem('voxnikWidthPerDockMode', text);
    const docks = createDocks();
    expect(docks.getDockSettingsForKey('entryDetails').dockMode).toBe('outerRight');
    expect(docks.getWidthForDockMode('outerRight')).toBe(400);
  },
);
