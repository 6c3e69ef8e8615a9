import { expect, test } from 'vitest';
import type { PlacedNode } from '@/views/common/map/MapNode';
import { type BranchColors, colorOf, linkPath } from './mindmapGeometry';

const line = { color: '', lineWidth: 6 };
const root: PlacedNode = {
  node: { id: 'root', x: 0, y: 0, ...line },
  order: 0,
  parent: undefined,
  children: [],
  x: 0,
  y: 0,
  width: 200,
  height: 34,
};
const below = (parent: PlacedNode, x: number, y: number, height = 34): PlacedNode => ({
  ...root,
  node: { id: 'a', parentId: 'root', x, y, ...line },
  parent,
  x: parent.x + x,
  y: parent.y + y,
  height,
});

test.each([
  ['on the right of the centre', root, 500, 100, 34, 'M0,3 C-100,3 -200,-103 -300,-103'],
  ['on the left of the centre', root, -500, 100, 34, 'M200,3 C300,3 400,-103 500,-103'],
  ['on the right of a node, and taller', below(root, 500, 0), 500, 100, 64, 'M0,3 C-100,3 -200,-127 -300,-127'],
  ['straight below', below(root, 500, 0), 0, 100, 34, 'M0,3 C66.66666666666667,3 133.33333333333331,-97 200,-97'],
  ['overlapping on the left: bows out', below(root, 500, 0), -50, 100, 34, 'M200,3 C250,3 0,-97 50,-97'],
])('the link of a node %s', (_, parent, x, y, height, path) => {
  expect(linkPath(below(parent, x, y, height), parent)).toBe(path);
});

test('a branch keeps its colour to the children, is lighter from there on, and may change it further out', () => {
  const colors = { outer: { branch: '#000000' }, inner: {} };
  const way = ['branch', 'child', 'grandchild', 'last'];
  const along = (known: BranchColors) => way.map((_, depth) => colorOf(known, way.slice(0, depth + 1)));
  expect(along(colors)).toEqual(['#000000', '#000000', '#141414', '#1f1f1f']);
  expect(along({ ...colors, inner: { child: '#640000' } })).toEqual(['#000000', '#640000', '#781414', '#831f1f']);
  const none = { outer: {}, inner: {} };
  expect(colorOf(none, ['another'])).toBe(colorOf(none, ['another', 'child']));
});
