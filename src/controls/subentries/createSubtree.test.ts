import { expect, onTestFinished, test, vi } from 'vitest';
import { valueKey, type Entry } from '@/shared/records/entry';
import type { Move } from '@/ui/drag/dragTypes';
import { changeLinks } from '../references/changeLinks';
import { openRelation } from '../testing/openRelation';
import { createOutlineDrag } from './createOutlineDrag';
import { createSubtree } from './createSubtree';

/** The outline below the root: A with A1 and A2, then B with B1. The root itself has a parent too. */
async function openTree() {
  const scene = await openRelation('Subentries');
  const { work, listElement, scope } = scene;
  const add = async (title: string, parent: Entry) => {
    const child = await work.add(title);
    await changeLinks(parent, listElement).append(child);
    return child;
  };
  const root = await add('Root', await work.add('Top'));
  const [a, b] = [await add('A', root), await add('B', root)];
  for (const [title, parent] of [
    ['A1', a],
    ['A2', a],
    ['B1', b],
  ] as const)
    await add(title, parent);
  const props = scene.propsOf(root);
  const tree = createSubtree(scope, props);
  const drag = createOutlineDrag(scope, {
    field: listElement,
    insetPerLevel: 25,
    minRowWidth: 300,
    getRoot: () => props.listEntry$.getValue(),
    isCollapsed: tree.isCollapsed,
    open: uuid => tree.setCollapsed(uuid, false),
    onFailure: error => expect.unreachable(String(error)),
  });
  const rows = () => tree.children$.getValue();
  const picture = () => rows().map(row => '-'.repeat(drag.depthOf(row)) + row.displayString);
  await expect.poll(picture).toHaveLength(5);
  const row = (title?: string) => rows().find(({ displayString }) => displayString === title)!;
  const move = (item: string, previous?: string, next?: string) =>
    ({ item: row(item), previous: row(previous), next: row(next), sourceIndex: 0, targetIndex: 0 }) as Move<
      Entry,
      undefined
    >;
  return { tree, drag, row, move, shows: (text: string) => expect.poll(() => picture().join(' ')).toBe(text) };
}

test.each([
  ['decreaseLevel', 'A1', 'A -A2 A1 B -B1'],
  ['decreaseLevel', 'A', 'A -A1 -A2 B -B1'],
  ['increaseLevel', 'A', 'A -A1 -A2 B -B1'],
  ['increaseLevel', 'B', 'A -A1 -A2 -B --B1'],
  ['increaseLevel', 'B1', 'A -A1 -A2 --B1 B'],
  ['takeOut', 'A', 'B -B1'],
] as const)('%s of %s', async (operation, title, expected) => {
  const { tree, row, shows } = await openTree();
  await tree[operation](row(title));
  await shows(expected);
});

test('a drop in the first place stays below the root, and no row lands in its own branch', async () => {
  const { drag, move, shows } = await openTree();
  expect(drag.options.accepts(move('A', 'A1', 'A2'))).toBe(false);
  await drag.options.onDrop(move('B1', undefined, 'A'));
  await shows('B1 A -A1 -A2 B');
});

test('pushing against a collapsed row opens it after a second, unless the push lets up', async () => {
  const { tree, drag, row, move } = await openTree();
  tree.collapseAllEntries();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  function push(x: number, time: number) {
    drag.options.onMove(move('B', 'A'), { x, y: 0 });
    vi.advanceTimersByTime(time);
    return tree.isCollapsed(row('A').uuid);
  }
  expect([push(30, 900), push(0, 900), push(30, 900), push(35, 100)]).toEqual([true, true, true, false]);
  drag.options.onEnd(move('B', 'A'), 'canceled');
  expect(drag.dragged$.getValue()).toBeNull();
});

test('a long subtree comes whole and in order', async () => {
  const { other, listElement, scope, propsOf, synchronize } = await openRelation('Subentries');
  const children = await Promise.all(Array.from({ length: 105 }, (_, index) => other.add(String(index))));
  const uuids = children.map(({ uuid }) => uuid).reverse();
  const root = await other.add('Root', { [valueKey(listElement, 'references')]: uuids });
  await synchronize();
  const tree = createSubtree(scope, propsOf(root));
  await expect.poll(() => tree.children$.getValue().map(({ uuid }) => uuid)).toEqual(uuids);
});
