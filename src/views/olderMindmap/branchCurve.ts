import type { PlacedNode, Point } from '../common/map/MapNode';

/** In px. The line of the root is the thickest, and each level is 2 px thinner. */
export const lineWidthAt = (depth: number) => Math.max(12 - 2 * depth, 2);

interface End {
  width: number;
  /** The height of the card, without the line below it. */
  height: number;
  lineWidth: number;
}

/**
 * From the middle of a node's line to the middle of its parent's, as a start, two control points and an end, counted
 * from the node's upper left corner. `offset` leads from the parent's corner to the node's.
 */
export function branchCurve({ x, y }: Point, node: End, parent: End): [Point, Point, Point, Point] {
  const width = node.lineWidth;
  const half = width / 2;
  const isLeftOfParent = x + node.width / 2 < parent.width / 2;
  const gap = isLeftOfParent ? -x - node.width : x - parent.width;
  const isBeside = gap > 0;
  const across = Math.max(isBeside ? gap + 1 : -gap, width);
  const left = isLeftOfParent ? (isBeside ? node.width : -x) : isBeside ? parent.width - x : 0;
  const startsLeft = isLeftOfParent === isBeside;

  const isAbove = y + node.height < parent.height;
  const top = isAbove ? node.height : parent.height - y;
  const down = isAbove ? parent.height + parent.lineWidth - y - top : node.height + width - top;
  /** The parent's line is thicker than the node's, and the curve must end in its middle. */
  const extra = (parent.lineWidth - width) / 2;

  const start = { x: startsLeft ? 0 : across, y: isAbove ? half : down - half };
  const end = { x: startsLeft ? across : 0, y: isAbove ? down - half - extra : half + extra };
  const nearEnd = (from: number, to: number) => (to < from ? from / 5 : to - to / 5);
  let first: Point;
  let second: Point;
  if (isBeside) {
    first = { x: Math.abs(start.x - end.x) / 2, y: start.y };
    second = { x: nearEnd(start.x, end.x), y: end.y };
  } else {
    start.x += startsLeft ? half : -half;
    end.x += startsLeft ? -half : half;
    if (start.x === end.x) start.y += isAbove ? -width : width;
    first = { x: start.x, y: Math.abs(start.y - end.y) / 2 };
    second = { x: end.x, y: nearEnd(start.y, end.y) };
  }
  return [start, first, second, end].map(point => ({ x: left + point.x, y: top + point.y })) as [
    Point,
    Point,
    Point,
    Point,
  ];
}

const endOf = ({ width, height, node }: PlacedNode): End => ({ width, height, lineWidth: node.lineWidth });

/** The curve as a path for the canvas, which measures from the bottom of the node's card. */
export function linkPath(placed: PlacedNode, parent: PlacedNode): string {
  const offset = { x: placed.x - parent.x, y: placed.y - parent.y };
  const [start, ...rest] = branchCurve(offset, endOf(placed), endOf(parent)).map(
    ({ x, y }) => `${x},${y - placed.height}`,
  );
  return `M${start} C${rest.join(' ')}`;
}
