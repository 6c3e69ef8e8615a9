/*
 * Lays out a map as text with curved branches and paints it on a 2D canvas, in two separate steps.
 * The layout measures the wrapped texts and yields positions, colours and the total size, so a
 * caller can know the size before anything is painted. Painting then relies on those numbers alone
 * and must use the same fonts. Positions count from the root's upper left corner until painting
 * shifts the origin to centre the root.
 */
import { getDisplayStringContainer } from '@/localization/getDisplayStringContainer';
import type { DrawnMap, DrawnNode } from '@/shared/mindmap/DrawnMap';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { wrapWords } from '../common/map/mapImage';
import type { Point, Size } from '../common/map/MapNode';
import { branchCurve, lineWidthAt } from './branchCurve';
import { colorAt } from './createOlderNodes';

const PADDING = 8;
const LINE_SPACING = 2;
const TEXT_WIDTH = 150;
/** In px: the space around the outermost nodes. */
const MARGIN = 25;

/**
 * The point is the upper left corner of the text. For a child with two lines, textHeight is 2 *
 * (15 + 2) = 34 and height is 42, which is where its line begins.
 */
interface PictureNode extends Point {
  node: DrawnNode;
  parent: PictureNode | undefined;
  lines: string[];
  font: string;
  fontSize: number;
  textHeight: number;
  /** The width of the text. */
  width: number;
  /** The height without the line below the text. */
  height: number;
  lineWidth: number;
  color: string;
}

export interface OlderPicture extends Size {
  /** Parents first. */
  nodes: readonly PictureNode[];
}

interface Input {
  map: DrawnMap;
  list: List;
  entryOf(nodeId: string): Entry | undefined;
  fontFamily: string;
}

/** Every node at its place, seen from the root's upper left corner, with room for all of them around the root. */
export function layOutPicture(
  context: Pick<CanvasRenderingContext2D, 'font' | 'measureText'>,
  { map, list, entryOf, fontFamily }: Input,
): OlderPicture {
  const byId = new Map<string, PictureNode & { depth: number }>();
  for (const node of map.nodes.values()) {
    // Parents must precede their children in the map: a child met too early would find no parent
    // here and be laid out like a root at 0, 0.
    const parent = node.parentId === null ? undefined : byId.get(node.parentId);
    const depth = parent ? parent.depth + 1 : 0;
    const entry = entryOf(node.id);
    const fontSize = parent ? 15 : 20;
    const font = `${entry?.displayString ? 'normal' : 'italic'} normal ${fontSize}px ${fontFamily}`;
    // Wrapping and measuring depend on the context's current font, so it has to be set before
    // both.
    context.font = font;
    const text = entry ? getDisplayStringContainer(entry.displayString, entry.id, { list }).displayString : '';
    const lines = wrapWords(context, text, TEXT_WIDTH);
    const textHeight = lines.length * (fontSize + LINE_SPACING);
    byId.set(node.id, {
      node,
      parent,
      depth,
      lines,
      font,
      fontSize,
      textHeight,
      width: Math.max(...lines.map(line => context.measureText(line).width)),
      height: textHeight + PADDING,
      lineWidth: lineWidthAt(depth),
      color: colorAt(node.branchColor ?? '#000000', depth),
      x: parent ? parent.x + node.offset.x : 0,
      y: parent ? parent.y + node.offset.y : 0,
    });
  }
  const nodes = [...byId.values()];
  // The first node must be the root, so the map needs at least one node.
  const middle = middleOf(nodes[0]!);
  let [across, down] = [0, 0];
  for (const { x, y, width, height, lineWidth } of nodes) {
    // Takes the farthest reach to either side of the root's middle; doubling it keeps the root
    // centred. With a root 100 wide and a child at x 200 that is 80 wide, the reach is 200 + 80 -
    // 50 = 230 and the picture 2 * (230 + 25) = 510 wide.
    across = Math.max(across, middle.x - x, x + width - middle.x);
    down = Math.max(down, middle.y - y, y + height + lineWidth - middle.y);
  }
  return { nodes, width: 2 * (across + MARGIN), height: 2 * (down + MARGIN) };
}

const middleOf = ({ width, height, lineWidth }: PictureNode) => ({ x: width / 2, y: (height + lineWidth) / 2 });

/**
 * Draws the whole map, including folded branches. The branches are drawn first, beginning with the deepest, and the
 * texts over them.
 */
export function drawOlderMindmap(context: CanvasRenderingContext2D, { nodes, width, height }: OlderPicture): void {
  const root = nodes[0]!;
  const middle = middleOf(root);
  // The shift is not undone afterwards, so painting twice on the same context would add it up.
  context.translate(width / 2 - middle.x, height / 2 - middle.y);
  context.textBaseline = 'top';

  for (const node of nodes.toReversed()) {
    const { parent, x, y, color, lineWidth } = node;
    if (!parent) continue;
    // The curve's points are relative to the node's own corner, so its position is added to each.
    const [start, first, second, end] = branchCurve(node.node.offset, node, parent).map(point => ({
      x: x + point.x,
      y: y + point.y,
    })) as [Point, Point, Point, Point];
    context.strokeStyle = context.fillStyle = color;
    context.lineWidth = lineWidth;
    context.beginPath();
    context.moveTo(start.x, start.y);
    context.bezierCurveTo(first.x, first.y, second.x, second.y, end.x, end.y);
    context.stroke();
    // Continues the branch as a line below the text, in the colour set above for both stroke and
    // fill.
    context.fillRect(x, y + node.height, node.width, lineWidth);
  }

  /** The root's text stands in a white box, which covers the ends of the branches. */
  const top = root.lineWidth + PADDING;
  context.beginPath();
  context.roundRect(-8, top - 8, root.width + 16, root.textHeight + 16, 4);
  context.lineWidth = 1.5;
  context.strokeStyle = '#bbb';
  // The fill comes after the stroke and covers its inner half, so only the outer 0.75 px of the
  // border remains visible.
  context.stroke();
  context.fillStyle = '#fff';
  context.fill();

  context.fillStyle = '#222';
  for (const { x, y, parent, font, fontSize, lines } of nodes) {
    context.font = font;
    // The root's text starts inside its box, raised by a fifth of the font size, 4 px at 20 px.
    // Other texts start at the node's own y, and further lines follow every 17 px at font size 15.
    const first = parent ? y : top - 0.2 * fontSize;
    lines.forEach((line, at) => context.fillText(line, x, first + at * (fontSize + LINE_SPACING)));
  }
}
