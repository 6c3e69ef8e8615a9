import { expect, test } from 'vitest';
import type { Heading } from '@/shell/input/ShortcutVariant';
import { nextSelected } from './nextSelected';
import { treeOf } from './testing/treeOf';

const tree = treeOf({ right: ['r1', 'r2', 'r3'], low: [], left: ['l1'], leftLow: [] });
const positions = {
  right: { x: 300, y: -100 },
  r1: { x: 300, y: 50 },
  r2: { x: 300, y: -50 },
  // This node lies between its parent and the centre.
  r3: { x: -300, y: 50 },
  low: { x: 300, y: 100 },
  left: { x: -300, y: -50 },
  l1: { x: -300, y: 0 },
  leftLow: { x: -300, y: 50 },
};

test.each<[string | undefined, Partial<Record<Heading, string>>]>([
  [undefined, { left: 'left', right: 'right', up: 'right', down: 'low' }],
  ['right', { left: 'left', right: 'r2', down: 'low' }],
  ['low', { left: 'left', up: 'right' }],
  ['left', { left: 'l1', right: 'right', down: 'leftLow' }],
  ['l1', { right: 'left' }],
  // Of two at the same height, both ways lead to the one that comes first.
  ['r3', { right: 'right', up: 'r1', down: 'r1' }],
  ['r1', { left: 'right', up: 'r2' }],
  ['not on the map', {}],
])('from %s the arrows lead to %j', (from, expected) => {
  const headings: Heading[] = ['left', 'right', 'up', 'down'];
  const reached = headings.map(heading => [heading, nextSelected(heading, from, { tree, positions })?.uuid]);
  expect(Object.fromEntries(reached.filter(([, uuid]) => uuid))).toEqual(expected);
});
