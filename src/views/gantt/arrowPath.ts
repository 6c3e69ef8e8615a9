import type { DependencyTag } from '@/shared/records/entry';
import type { Point } from '@/ui/drag/dragGeometry';

/** In px: the size of the arrow's head, and the distance from a bar at which a line turns. */
const HEAD = 5;
const CLEARANCE = 10;

/**
 * The corners of the line from `start` to `end`, without `start`. If a straight way would cross one of the two bars,
 * the line goes around it.
 */
function corners(type: DependencyTag['type'], start: Point, end: Point, rowHeight: number): Point[] {
  const isForwards = end.x > start.x;
  const direct = (x: number) => [{ x, y: start.y }, { x, y: end.y }, end];
  const around = (first: number, y: number, last: number) => [
    { x: first, y: start.y },
    { x: first, y },
    { x: last, y },
    { x: last, y: end.y },
    end,
  ];
  if (type === 'ss') return direct(Math.min(start.x, end.x) - CLEARANCE);
  if (type === 'ff') return direct(Math.max(start.x, end.x) + CLEARANCE);
  if (type === 'fs') {
    if (isForwards) return direct(end.x - CLEARANCE);
    return around(start.x + CLEARANCE, end.y + rowHeight / 2, end.x - CLEARANCE);
  }
  if (!isForwards) return direct(start.x - CLEARANCE);
  const between = end.y < start.y ? start.y - rowHeight / 2 : start.y + 1.5 * rowHeight;
  return around(start.x - CLEARANCE, between, end.x + CLEARANCE);
}

/** A path of straight lines with rounded corners. Each corner is turned just behind its point. */
function roundedPath(start: Point, points: readonly Point[]): string {
  const [first, ...others] = points;
  let path = `M ${start.x},${start.y} L ${first!.x}, ${first!.y}`;
  let [before, from] = [start, first!];
  for (const to of others) {
    const isUpright = to.y !== from.y;
    const isLeft = isUpright ? from.x < before.x : to.x < from.x;
    const isUp = isUpright ? to.y < from.y : from.y < before.y;
    const [dx, dy] = [isLeft ? -HEAD : HEAD, isUp ? -HEAD : HEAD];
    const isClockwise = isUpright === (isLeft === isUp);
    path += ` a ${HEAD},${HEAD} 0 0 ${isClockwise ? 1 : 0} ${dx}, ${dy}`;
    if (isUpright) path += ` L ${to.x + dx}, ${to.y - dy}`;
    else if (to.x !== from.x + dx) path += ` L ${to.x}, ${to.y}`;
    [before, from] = [from, to];
  }
  return path;
}

/** The triangle whose tip touches the dependent's bar, from the left at its start, from the right at its end. */
export function arrowHead({ x, y }: Point, isAtStart: boolean): string {
  const back = x + (isAtStart ? -HEAD : HEAD);
  return `${x},${y} ${back},${y - HEAD} ${back},${y + HEAD}`;
}

export interface DrawnArrow {
  path: string;
  head: string;
}

/** From the end of one bar to that of another: the tip is at the dependent entry. */
export function drawArrow(type: DependencyTag['type'], tip: Point, end: Point, rowHeight: number): DrawnArrow {
  const isAtStart = type[0] === 's';
  const start = { x: tip.x + (isAtStart ? -HEAD : HEAD), y: tip.y };
  return { path: roundedPath(start, corners(type, start, end, rowHeight)), head: arrowHead(tip, isAtStart) };
}
