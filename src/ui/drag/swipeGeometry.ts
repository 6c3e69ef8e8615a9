import type { Point } from './dragGeometry';

export type Side = 'left' | 'right';

const SCROLL_DISTANCE = 10;
const SWIPE_DISTANCE = 5;
const LOCK_SHARE = 0.66;

/** What a finger's way means so far: a scroll, the menu that it uncovers, or nothing yet. */
export function readSwipe({ x, y }: Point): 'scroll' | Side | undefined {
  if (Math.abs(y) > SCROLL_DISTANCE) return 'scroll';
  if (Math.abs(x) < SWIPE_DISTANCE) return undefined;
  return x > 0 ? 'left' : 'right';
}

/** The row's offset while the menu is fully open. */
export const openOffset = (side: Side, width: number) => (side === 'left' ? width : -width);

export const limitOffset = (offset: number, open: number) =>
  Math.min(Math.max(offset, Math.min(open, 0)), Math.max(open, 0));

export const locksOpen = (offset: number, open: number) =>
  Math.abs(limitOffset(offset, open)) > LOCK_SHARE * Math.abs(open);
