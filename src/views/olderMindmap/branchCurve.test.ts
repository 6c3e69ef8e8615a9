import { expect, test } from 'vitest';
import { branchCurve, lineWidthAt } from './branchCurve';

const card = (depth: number, height = 34) => ({ width: 200, height, lineWidth: lineWidthAt(depth) });

test('lines get thinner with each level, down to 2 px', () => {
  expect([0, 1, 2, 3, 4, 5, 9].map(lineWidthAt)).toEqual([12, 10, 8, 6, 4, 2, 2]);
});

test.each([
  // From the middle of the node's line (34 + 5) to the middle of the root's, which lies at -100 + 34 + 6 of the node.
  ['on the right, below', 300, 100, [0, 39], [-100, -60]],
  ['on the right, above', 300, -100, [0, 39], [-100, 140]],
  ['on the left, below', -300, 100, [200, 39], [301, -60]],
  ['on the left, above', -300, -100, [200, 39], [301, 140]],
])('the branch of a node %s joins the two lines in their middle', (_, x, y, from, to) => {
  const [start, first, second, end] = branchCurve({ x, y }, card(1), card(0));
  expect([Math.abs(start.x - from[0]!) <= 1, start.y]).toEqual([true, from[1]]);
  expect([Math.abs(end.x - to[0]!) <= 1, end.y]).toEqual([true, to[1]]);
  // It leaves and arrives horizontally.
  expect([first.y, second.y]).toEqual([start.y, end.y]);
});

test('a node below its parent hangs on a branch that leaves and arrives upright', () => {
  const [start, first, second, end] = branchCurve({ x: 20, y: 150 }, card(2), card(1));
  expect([first.x, second.x]).toEqual([start.x, end.x]);
  expect(start.y).toBeGreaterThan(end.y);
});
