import { expect, test } from 'vitest';
import { depthLimits, maxVisualDepth, targetDepth, type DropPlace } from './outlineDragGeometry';

const indentation = { insetPerLevel: 25, minRowWidth: 300 };
const open = (depth: number) => ({ depth, hidesChildren: false });

test.each<[string, DropPlace, number, number]>([
  ['first', { next: { depth: 0 } }, 0, 0],
  ['last, below an open row', { previous: open(2) }, 0, 3],
  ['last, below a collapsed row', { previous: { depth: 2, hidesChildren: true } }, 0, 2],
  ['between a row and its first child', { previous: open(1), next: { depth: 2 } }, 2, 2],
  ['between siblings', { previous: open(1), next: { depth: 1 } }, 1, 2],
  ['at the end of a branch', { previous: open(3), next: { depth: 1 } }, 1, 4],
  ['above a row whose parent is filtered out', { previous: open(0), next: { depth: 3 } }, 3, 3],
])('the depths of a row dropped %s', (_, place, min, max) => expect(depthLimits(place)).toEqual({ min, max }));

test.each([
  [12, 1, false],
  [12.5, 2, false],
  [-12.5, 1, false],
  [-13, 0, false],
  [-200, 0, false],
  [38, 2, true],
])('%d px sideways lead from depth 1 to %d', (travel, depth, isPushedDeeper) =>
  expect(targetDepth({ previous: open(1) }, 1, travel, indentation)).toEqual({ depth, isPushedDeeper }),
);

test('indentation ends where rows would get too narrow, but never before the first level', () =>
  expect([0, 400].map(width => maxVisualDepth(width, indentation))).toEqual([1, 4]));
