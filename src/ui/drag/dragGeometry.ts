export interface Point {
  x: number;
  y: number;
}

export interface Box {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** How the items of a container lie; a `grid` fills rows from left to right. */
export type Direction = 'vertical' | 'horizontal' | 'grid';

export interface DrawnItem {
  /** Its place in the order that is shown. */
  index: number;
  box: Box;
}

function isPast({ x, y }: Point, box: Box, direction: Direction) {
  const isRight = x > (box.left + box.right) / 2;
  if (direction === 'horizontal') return isRight;
  if (direction === 'vertical') return y > (box.top + box.bottom) / 2;
  return y > box.bottom || (y >= box.top && isRight);
}

/**
 * The index that the dragged item would have if it were dropped at the point. `drawn` may be any stretch of the shown
 * order; `placeholder` is the dragged item's index in that order, if it stands in this container.
 */
export function placeAt(point: Point, drawn: readonly DrawnItem[], direction: Direction, placeholder?: number): number {
  const others = drawn.filter(({ index }) => index !== placeholder);
  const rank = ({ index }: DrawnItem) => (placeholder !== undefined && placeholder < index ? index - 1 : index);
  const passed = others.findLast(({ box }) => isPast(point, box, direction));
  if (passed) return rank(passed) + 1;
  return others[0] ? rank(others[0]) : (placeholder ?? 0);
}

export const clampInto = ({ x, y }: Point, box: Box): Point => ({
  x: Math.min(Math.max(x, box.left), box.right),
  y: Math.min(Math.max(y, box.top), box.bottom),
});
