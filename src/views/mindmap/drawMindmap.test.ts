import { expect, test } from 'vitest';
import type { Entry } from '@/shared/records/entry';
import { drawMindmap, type MindmapPicture, pictureSizeOf } from './drawMindmap';
import { treeOf } from './testing/treeOf';

const picture = (part: Partial<MindmapPicture>): MindmapPicture => ({
  list: { name: 'Trip' } as MindmapPicture['list'],
  tree: treeOf({}),
  positions: {},
  branchColors: { outer: {}, inner: {} },
  isCollapsed: () => false,
  ...part,
});

/** Records what is drawn. Every character counts as 7 px wide. */
function draw(drawn: MindmapPicture) {
  const calls: string[] = [];
  const note =
    (name: string) =>
    (...values: unknown[]) =>
      void calls.push([name, ...values].join(' '));
  const context = { measureText: (text: string) => ({ width: 7 * text.length }) };
  for (const name of ['fillText', 'strokeRect', 'bezierCurveTo']) Object.assign(context, { [name]: note(name) });
  for (const name of ['fillRect', 'beginPath', 'moveTo', 'lineTo', 'stroke']) Object.assign(context, { [name]() {} });
  drawMindmap(context as unknown as CanvasRenderingContext2D, drawn, pictureSizeOf(drawn));
  return calls;
}

test.each([
  [{}, 1500, 1000],
  [{ a: { x: 1000, y: 200 } }, 2600, 1000],
  [{ a: { x: 0, y: 600 } }, 1500, 1500],
])('with nodes at %j the picture measures %i × %i', (positions, width, height) => {
  const tree = treeOf(Object.fromEntries(Object.keys(positions).map(uuid => [uuid, []])));
  expect(pictureSizeOf(picture({ tree, positions }))).toEqual({ width, height });
});

test('the picture shows the branches from the centre on, without what is folded or filtered', () => {
  expect(draw(picture({}))).toEqual(['strokeRect 553 483 194 28', 'fillText Trip 636 502']);

  const tree = treeOf({ open: ['leaf', 'other'], folded: ['hidden'], other: ['below'] });
  for (const entry of tree.inOrder) Object.assign(entry, { displayString: entry.uuid });
  const at = { x: 215, y: 100 };
  const positions = { open: at, leaf: at, other: at, folded: { x: -300, y: 0 }, hidden: at, below: { x: 0, y: 0 } };
  const isCollapsed = (uuid: string) => uuid === 'folded';
  const matches = ({ uuid }: Entry) => uuid !== 'other';
  const calls = draw(picture({ tree, positions, isCollapsed, matches }));
  const texts = calls.filter(call => call.startsWith('fillText'));
  expect(texts).toEqual([
    'fillText Trip 636 502',
    'fillText open 770 590',
    'fillText leaf 985 690',
    'fillText folded 255 490',
  ]);
  expect(calls).toContain('bezierCurveTo 755 497 760 597 765 597');
});
