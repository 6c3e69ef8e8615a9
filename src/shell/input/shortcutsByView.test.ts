/*
 * Checks the shortcut table for both platforms, and a few key events against it through
 * `matchShortcut`. Keys are compared by their readable names, so two variants that read alike in
 * one scope count as a clash.
 */
import { expect, test } from 'vitest';
import { matchShortcut } from './matchShortcut';
import { shortcutTable } from './shortcutsByView';
import { getReadableKeysFromVariant } from './ShortcutVariant';

test.each([true, false])('no key has two meanings in a scope, and none is missing (Mac: %s)', isMac => {
  const keysByScope = Object.values(shortcutTable(isMac)).map(({ shortcuts }) =>
    shortcuts.flatMap(({ variants }) => variants.map(variant => getReadableKeysFromVariant(variant).join(' '))),
  );
  for (const keys of keysByScope) expect(keys).toEqual([...new Set(keys)]);
  // Counts every variant of every scope, and is the same on both platforms. Whoever adds or
  // removes a key has to change it.
  expect(keysByScope.flat()).toHaveLength(183);
  expect(keysByScope.flat().join()).not.toContain('Unknown');
});

test.each([
  [true, ['Cmd Shift Space'], ['Cmd Alt UpArrow', 'Cmd Alt DownArrow']],
  [false, ['Ctrl Shift Space'], ['Alt Home', 'Alt End']],
])('the keys follow the platform (Mac: %s)', (isMac, quickAdd, toColumnEnd) => {
  const { globalScope, kanbanViewScope } = shortcutTable(isMac);
  // Picked by position: the first global shortcut and the last one of the Kanban view.
  const caps = [globalScope.shortcuts[0]!, kanbanViewScope.shortcuts.at(-1)!].map(({ variants }) =>
    variants.map(variant => getReadableKeysFromVariant(variant).join(' ')),
  );
  expect(caps).toEqual([quickAdd, toColumnEnd]);
});

// Plain objects stand in for events, with only the fields that matter. Ctrl with "+" zooms even
// while Shift is held, but not with Alt.
test.each([
  ['kanbanViewScope', { keyCode: 38 }, { type: 'SELECT', keyCode: 38, extend: false, direction: -1, amount: 1 }],
  [
    'tableViewShortcutScope',
    { which: 9, shiftKey: true },
    {
      type: 'SELECT',
      keyCode: 9,
      shift: true,
      extend: false,
      directionX: -1,
      directionY: 0,
      tabBehavior: true,
      amount: 1,
    },
  ],
  [
    'mindmapViewShortcutScopeV2',
    { key: '+', ctrlKey: true, shiftKey: true },
    { type: 'ZOOM', key: '+', ctrl: true, zoom: 'in' },
  ],
  ['mindmapViewShortcutScopeV2', { key: '+', ctrlKey: true, altKey: true }, undefined],
  ['globalScope', { keyCode: 32, ctrlKey: true }, undefined],
  ['modalScope', { keyCode: 27, shiftKey: true }, undefined],
  ['modalScope', { keyCode: 13, isComposing: true }, undefined],
] as const)('%s, %j', (scope, event, action) => {
  expect(matchShortcut(scope, event as KeyboardEvent)).toEqual(action);
});
