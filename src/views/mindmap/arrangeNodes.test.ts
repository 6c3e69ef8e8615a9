import { expect, test } from 'vitest';
import type { Point } from '@/views/common/map/MapNode';
import { arrangeBelow, placeNew } from './arrangeNodes';
import { treeOf } from './testing/treeOf';

const short = (places: Record<string, Point>) =>
  Object.entries(places)
    .map(([uuid, { x, y }]) => `${uuid} ${x},${y}`)
    .join(' | ');
const heightOf = () => 34;

test('new children of the centre spread over both sides, and a tall card pushes the next ones out', () => {
  const tree = treeOf({ a: [], b: [], c: [], d: [], e: [], f: [], g: [] });
  expect(short(placeNew(() => true, { tree, positions: {}, heightOf }))).toBe(
    'a -400,-100 | b 400,100 | c 400,-100 | d -400,100 | e -400,-200 | f 400,200 | g -400,-300',
  );
  const tall = { tree, positions: {}, heightOf: (uuid: string) => (uuid === 'e' ? 60 : 34) };
  expect(short(placeNew(() => true, tall))).toContain('e 400,200 | f -400,-200 | g -400,-300');
});

test('a new child goes to the outer side of its parent, and around what stands there', () => {
  const tree = treeOf({ right: ['r1', 'r2'], left: ['l1'], other: [] });
  const positions = { right: { x: 300, y: 0 }, left: { x: -300, y: 0 }, other: { x: 700, y: -90 } };
  const needsPlace = (uuid: string) => !(uuid in positions);
  expect(short(placeNew(needsPlace, { tree, positions, heightOf }))).toBe('r1 400,100 | r2 400,-200 | l1 -400,-100');
});

test('a node that needs another place finds one with room for its whole branch, on either side', () => {
  const tree = treeOf({ right: ['moved'], left: [], moved: ['m1', 'm2'], other: [] });
  const positions = {
    right: { x: 300, y: 0 },
    left: { x: -300, y: 0 },
    moved: { x: -250, y: 0 },
    m1: { x: -250, y: -30 },
    m2: { x: -250, y: 30 },
    other: { x: 950, y: 70 },
  };
  const needsPlace = (uuid: string) => uuid === 'moved';
  expect(short(placeNew(needsPlace, { tree, positions: { ...positions, other: { x: 950, y: 900 } }, heightOf }))).toBe(
    'moved 400,-100',
  );
  expect(short(placeNew(needsPlace, { tree, positions: { ...positions, other: { x: 950, y: -70 } }, heightOf }))).toBe(
    'moved 400,100',
  );
});

test('arranging a branch puts its children beside the middle of their parent, each with room for its own', () => {
  const tree = treeOf({ a: ['a1', 'a2', 'a3'], a2: ['x', 'y'], b: ['b1'] });
  const positions = { a: { x: -300, y: 0 }, b: { x: -700, y: -100 } };
  expect(short(arrangeBelow(tree.get('a')!, { tree, positions, heightOf }))).toBe(
    'a1 -400,-91 | a2 -400,0 | x -400,-27 | y -400,27 | a3 -400,91',
  );
});

test('in a large new map no node lies on another, the map is no taller than its nodes need, and the first level is near', () => {
  const nodes: Record<string, string[]> = {};
  const grow = (uuid: string, ways: number[]) => {
    const [way = 0, ...further] = ways;
    nodes[uuid] = Array.from({ length: way }, (_, at) => `${uuid}.${at}`);
    for (const child of nodes[uuid]) grow(child, further);
  };
  for (let at = 0; at < 12; at++) grow(`${at}`, [at % 5, 6, at % 3]);
  const tree = treeOf(nodes);
  const heights = (uuid: string) => 34 + (uuid.length % 4) * 20;
  const places = arrangeBelow(null, { tree, positions: {}, heightOf: heights });

  const boxes = tree.inOrder.map(entry => {
    const way = [...tree.ancestorsOf(entry), entry].map(({ uuid }) => places[uuid]!);
    const [x, y] = [way.reduce((sum, each) => sum + each.x, 0), way.reduce((sum, each) => sum + each.y, 0)];
    return { uuid: entry.uuid, x, y, bottom: y + heights(entry.uuid) };
  });
  const isOnAnother = boxes.filter(one =>
    boxes.some(other => other !== one && other.x === one.x && other.y < one.bottom + 10 && one.y < other.bottom + 10),
  );
  expect(isOnAnother).toEqual([]);
  const needed = boxes.reduce((sum, { uuid }) => sum + heights(uuid) + 40, 0);
  expect(Math.max(...boxes.map(({ bottom }) => bottom)) - Math.min(...boxes.map(({ y }) => y))).toBeLessThan(
    needed / 2,
  );
  for (const { uuid } of tree.top) expect(Math.abs(places[uuid]!.y)).toBeLessThan(1050);
});

test('a dozen children that are added one after the other stand in one column', () => {
  const children = Array.from({ length: 12 }, (_, at) => `c${at}`);
  const tree = treeOf({ parent: children });
  const places = placeNew(uuid => uuid !== 'parent', { tree, positions: { parent: { x: 400, y: 0 } }, heightOf });
  expect(new Set(children.map(uuid => places[uuid]!.x))).toEqual(new Set([400]));
});

test('where the column beside its parent is full, a new child stands further out instead of far above or below', () => {
  const children = Array.from({ length: 41 }, (_, at) => `c${at}`);
  const tree = treeOf({ parent: [...children, 'new'] });
  const inColumn = children.map((uuid, at) => [uuid, { x: 400, y: (at - 20) * 54 }]);
  const positions = { parent: { x: 400, y: 0 }, ...Object.fromEntries(inColumn) };
  expect(short(placeNew(uuid => uuid === 'new', { tree, positions, heightOf }))).toBe('new 660,-100');
});

test('a branch that is new as a whole is laid out by its room, on the side of its parent', () => {
  const tree = treeOf({ left: ['new'], new: ['n1', 'n2'], n1: ['x', 'y'] });
  const needsPlace = (uuid: string) => uuid !== 'left';
  expect(short(placeNew(needsPlace, { tree, positions: { left: { x: -300, y: 0 } }, heightOf }))).toBe(
    'new -400,-100 | n1 -400,-27 | x -400,-27 | y -400,27 | n2 -400,64',
  );
});
