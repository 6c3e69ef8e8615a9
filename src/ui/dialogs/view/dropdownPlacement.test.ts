import { expect, test } from 'vitest';
import { completeOptions, type DialogOptions } from '../DialogOptions';
import { dropdownPlacement, type DropdownPlacement } from './dropdownPlacement';

type Case = [string, [left: number, top: number, dropdownHeight?: number], DialogOptions, Partial<DropdownPlacement>];

test.each<Case>([
  [
    'towards the middle',
    [900, 100],
    {},
    { sideX: 'right', sideY: 'top', x: 60, y: 145, maxHeight: 450, maxWidth: 935 },
  ],
  ['too high, with less room above', [900, 100, 700], {}, { sideY: 'top', maxHeight: 450 }],
  ['upwards from below', [100, 700], {}, { sideX: 'left', sideY: 'bottom', x: 100, y: 115, maxHeight: 450 }],
  ['without a limit of its own', [100, 100], { maxHeightInDropdownMode: null }, { maxHeight: 640 }],
  [
    'a form that fits on neither side',
    [100, 400, 560],
    { maxHeightInDropdownMode: null, isForm: true },
    { sideY: 'top', y: 80, maxHeight: 715, hasArrow: false },
  ],
  ['without an arrow', [100, 100], { showDropdownArrow: false }, { y: 135, hasArrow: false }],
  ['covering, downwards', [100, 100], { coverUpToggleElement: true }, { y: 100, hasArrow: false }],
  ['covering, upwards', [100, 700], { coverUpToggleElement: true }, { sideY: 'bottom', y: 70 }],
  ['a wish that fits', [400, 100], { preferredDropdownPositionX: 'left' }, { sideX: 'right', x: 560 }],
  ['a wish that does not', [0, 100], { preferredDropdownPositionX: 'left' }, { sideX: 'left', x: 5 }],
  ['a wish for the top that does not', [0, 100], { preferredDropdownPositionY: 'top' }, { sideY: 'top' }],
  ['a toggle beyond the edge', [990, 100], { maxWidthInDropdownMode: 350 }, { x: 5, maxWidth: 350 }],
])('%s', (_, [left, top, height = 200], options, expected) => {
  const toggle = { left, top, right: left + 40, bottom: top + 30 };
  const measures = { viewport: { width: 1000, height: 800 }, toggle, dropdown: { width: 300, height } };
  expect(dropdownPlacement(measures, completeOptions(options))).toMatchObject(expected);
});
