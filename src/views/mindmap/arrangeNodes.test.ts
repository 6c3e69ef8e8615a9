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

test('arranging a branch leaves out the rest of the map; arranging the whole map lets every branch avoid the others', () => {
  const tree = treeOf({ a: ['a1', 'a2', 'a3'], b: ['b1'] });
  const positions = { a: { x: -300, y: 0 }, b: { x: -700, y: -100 } };
  const entry = tree.get('a')!;
  expect(short(arrangeBelow(entry, { tree, positions, heightOf }))).toBe('a1 -400,-100 | a2 -400,100 | a3 -400,-200');

  const all = arrangeBelow(null, { tree, positions, heightOf });
  expect(Object.keys(all).sort()).toEqual(['a', 'a1', 'a2', 'a3', 'b', 'b1']);
  const whole = treeOf({ top: Array.from({ length: 1000 }, (_, at) => `n${at}`) });
  const [, ...spots] = Object.values(arrangeBelow(null, { tree: whole, positions: {}, heightOf })).map(
    ({ x, y }) => `${x},${y}`,
  );
  expect(new Set(spots).size).toBe(1000);
});
