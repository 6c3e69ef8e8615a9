import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import type { EntryTest } from '@/shared/filters/compileTerm';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { horizontalCurve } from '@/views/common/map/mapGeometry';
import { wrapWords } from '@/views/common/map/mapImage';
import type { Point, Size } from '@/views/common/map/MapNode';
import type { OutlineTree } from '@/views/common/outline/OutlineTree';
import { type BranchColors, colorOf, LINE, NODE_WIDTH, placeOf, type NodePositions } from './mindmapGeometry';

export interface MindmapPicture {
  list: List;
  tree: Pick<OutlineTree, 'top' | 'inOrder' | 'childrenOf' | 'parentOf'>;
  positions: NodePositions;
  branchColors: BranchColors;
  isCollapsed(uuid: string): boolean;
  /** Entries that do not match are left out, together with everything that hangs on them. */
  matches?: EntryTest | null;
}

const LINE_HEIGHT = 16;
const fonts = { center: 'bold 14px Arial', entry: '14px Arial' };
const CENTER_TEXT = 180;
const ENTRY_TEXT = 195;

/** Large enough for all matching entries, with the centre in the middle. */
export function pictureSizeOf({ tree, positions, matches }: MindmapPicture): Size {
  const offsets = new Map<string, Point>();
  let [width, height] = [1500, 1000];
  for (const entry of tree.inOrder) {
    const above = offsets.get(tree.parentOf(entry)?.uuid ?? '') ?? { x: 0, y: 0 };
    const own = placeOf(positions, entry.uuid);
    const offset = { x: above.x + own.x, y: above.y + own.y };
    offsets.set(entry.uuid, offset);
    if (matches && !matches(entry)) continue;
    width = Math.max(width, 2 * (Math.abs(offset.x) + NODE_WIDTH + 100));
    height = Math.max(height, 2 * (Math.abs(offset.y) + 150));
  }
  return { width, height };
}

/** Every node has an anchor: the centre the middle of the picture, an entry the lower right corner of its card. */
export function drawMindmap(context: CanvasRenderingContext2D, picture: MindmapPicture, { width, height }: Size): void {
  const { list, tree, positions, branchColors, isCollapsed, matches } = picture;
  const shown = (entries: readonly Entry[]) => (matches ? entries.filter(matches) : entries);
  const write = (lines: string[], x: number, y: number) =>
    lines.forEach((line, at) => context.fillText(line, x, y + at * LINE_HEIGHT));

  function drawLine(color: string, draw: () => void) {
    context.strokeStyle = color;
    context.lineWidth = LINE;
    context.beginPath();
    draw();
    context.stroke();
  }

  function drawLink({ x, y }: Point, child: Point, color: string) {
    const isOnTheRight = child.x >= x;
    const from = { x: isOnTheRight ? x : x - NODE_WIDTH, y: y - LINE / 2 };
    const to = { x: isOnTheRight ? child.x - NODE_WIDTH : child.x, y: child.y - LINE / 2 };
    const [first, second] = horizontalCurve(from, to, to.x < x);
    drawLine(color, () => {
      context.moveTo(from.x, from.y);
      context.bezierCurveTo(first.x, first.y, second.x, second.y, to.x, to.y);
    });
  }

  function drawChildren(children: readonly Entry[], anchor: Point, above: readonly string[]) {
    for (const entry of shown(children)) {
      const { x, y } = placeOf(positions, entry.uuid);
      const own = { x: anchor.x + x, y: anchor.y + y };
      const way = [...above, entry.uuid];
      const color = colorOf(branchColors, way);
      drawLink(anchor, own, color);
      drawEntry(entry, own, color);
      if (!isCollapsed(entry.uuid)) drawChildren(tree.childrenOf(entry), own, way);
    }
  }

  function drawEntry(entry: Entry, { x, y }: Point, color: string) {
    context.font = fonts.entry;
    context.fillStyle = '#222';
    const { displayString } = getDisplayStringContainer(entry.displayString, entry.id, { list });
    const lines = wrapWords(context, displayString, ENTRY_TEXT);
    write(lines, x - ENTRY_TEXT, y - (LINE_HEIGHT * lines.length + 10) + LINE_HEIGHT);
    drawLine(color, () => {
      context.moveTo(x, y - LINE / 2);
      context.lineTo(x - NODE_WIDTH, y - LINE / 2);
    });
  }

  function drawCenter({ x, y }: Point) {
    context.font = fonts.center;
    const lines = wrapWords(context, list.name, CENTER_TEXT);
    const boxHeight = 14 * lines.length + 20;
    const frame = [x - 197, y - boxHeight / 2, 194, boxHeight - LINE] as const;
    context.lineJoin = 'round';
    context.lineWidth = LINE;
    context.strokeStyle = '#f0f0f0';
    context.strokeRect(...frame);
    context.fillStyle = '#fff';
    context.fillRect(...frame);
    context.fillStyle = '#222';
    const isOneLine = lines.length === 1;
    const indent = isOneLine ? (CENTER_TEXT - context.measureText(lines[0]!).width) / 2 : 0;
    write(lines, x - 190 + indent, y - boxHeight / 2 + 18 + (isOneLine ? 1 : 0));
  }

  const middle = { x: width / 2, y: height / 2 };
  drawCenter(middle);
  drawChildren(tree.top, middle, []);
}
