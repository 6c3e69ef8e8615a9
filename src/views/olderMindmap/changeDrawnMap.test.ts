import { expect, test } from 'vitest';
import { categoryColors } from '@/shared/constants/categoryColors';
import { type DrawnMap, readDrawnMap, storeDrawnMap } from '@/shared/mindmap/DrawnMap';
import {
  addNode,
  attachNode,
  beginMap,
  makeRoom,
  moveNode,
  nextBranchColor,
  placeForChild,
  removeBranch,
} from './changeDrawnMap';
import { nodesTowards } from './nodesTowards';

/** Each node with its parent, its place beside it and its colour. */
function draw(nodes: Record<string, [parent: string, x: number, y: number, color?: string]>) {
  const begun = beginMap('entry root');
  return Object.entries(nodes).reduce(
    (map, [id, [parent, x, y, branchColor = '#000000']]) =>
      addNode(map, parent === 'root' ? map.rootId : parent, {
        id,
        entryUuid: `entry ${id}`,
        offset: { x, y },
        branchColor,
      }),
    begun,
  );
}
const placeOf = (map: DrawnMap, id: string) => Object.values(map.nodes.get(id)!.offset);

test('a branch turns with its node, and on another node it takes that one’s side and colour', () => {
  const map = draw({
    a: ['root', 300, 0, '#111111'],
    a1: ['a', 250, 10, '#111111'],
    b: ['root', -300, 50, '#222222'],
    b1: ['b', -250, 0, '#222222'],
  });
  const turned = moveNode(map, 'a', { x: -310, y: 5 }, true);
  expect([placeOf(turned, 'a'), placeOf(turned, 'a1')]).toEqual([
    [-310, 5],
    [-250, 10],
  ]);
  const hung = attachNode(map, 'a', 'b', '#222222');
  expect([placeOf(hung, 'a'), placeOf(hung, 'a1')]).toEqual([
    [-300, 0],
    [-250, 10],
  ]);
  expect(hung.nodes.get('b')!.childIds).toEqual(['b1', 'a']);
  expect(['a', 'a1'].map(id => hung.nodes.get(id)!.branchColor)).toEqual(['#222222', '#222222']);
  expect(attachNode(map, 'b1', 'b', '#222222').nodes.get('b')!.childIds).toEqual(['b1']);
});

test('a branch that would lie on other cards gives way with all its nodes', () => {
  const map = draw({
    a: ['root', 300, 0],
    a1: ['a', 250, 0],
    b: ['root', 300, 100],
    b1: ['b', 250, 0],
    b2: ['b', 250, 60],
  });
  const heightOf = () => 40;
  expect(makeRoom(map, 'b', heightOf)).toBe(map);
  // At this place, the second node of the dropped branch would cover one of the other branch.
  const dropped = moveNode(map, 'b', { x: 300, y: -50 }, false);
  expect(placeOf(makeRoom(dropped, 'b', heightOf), 'b')).toEqual([300, -100]);
});

test('what is removed takes its branch and its entries along, but the root stays', () => {
  const map = draw({ a: ['root', 300, 0], a1: ['a', 250, 10], b: ['root', -300, 50] });
  const left = removeBranch(map, 'a');
  expect(Object.values(left.entryUuids)).toEqual(['entry root', 'entry b']);
  expect(readDrawnMap(storeDrawnMap(left))).toEqual(left);
  expect(removeBranch(map, map.rootId)).toBe(map);
});

test('a new child stands below its siblings on its parent’s side, and around the root on either', () => {
  const map = draw({ a: ['root', 300, 0], b: ['root', 0, 50], b1: ['b', -350, 0], b2: ['b', -350, 240] });
  expect(placeForChild(map, 'a')).toEqual({ x: 350, y: 0 });
  expect(placeForChild(map, 'b')).toEqual({ x: -350, y: 340 });
  expect(placeForChild(map, map.rootId, () => 0.2)).toEqual({ x: -300, y: -50 });
});

test('branches of the root get colours that no other has, and then all in turn', () => {
  const [first, second, ...others] = categoryColors.map(({ colorHex }) => colorHex);
  expect(nextBranchColor(draw({ a: ['root', 1, 1, first] }), 0)).toBe(others[0]);
  const all = [first!, second!, ...others].map((color, at): [string, [string, number, number, string]] => [
    `n${at}`,
    ['root', 1, 1, color],
  ]);
  expect(nextBranchColor(draw(Object.fromEntries(all)), 1)).toBe(second);
});

test('arrow keys follow the map’s columns', () => {
  const map = draw({
    up: ['root', 300, -100],
    near: ['root', 300, 20],
    left: ['root', -300, 10],
    child: ['near', 250, 0],
    far: ['left', -300, 0],
  });
  const towards = (from: string, heading: 'left' | 'right' | 'up' | 'down') => nodesTowards(map, from, heading).ids;
  expect(towards(map.rootId, 'right')).toEqual(['near', 'up']);
  expect(towards('near', 'left')).toEqual([map.rootId]);
  expect(towards('near', 'up')).toEqual(['up']);
  expect(towards('up', 'up')).toEqual([]);
  expect(towards('left', 'left')).toEqual(['far']);
});
