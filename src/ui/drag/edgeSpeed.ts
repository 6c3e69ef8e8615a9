// How fast an area scrolls under a drag, in px per 100 ms; negative is up or left.
import type { Box } from './dragGeometry';

const SIDE_BAND = 100;
const WINDOW_BAND = 50;
const INNER_BAND = 30;

export function horizontalEdgeSpeed(x: number, { left, right }: Box): number {
  const rightDepth = x - (right - SIDE_BAND);
  const leftDepth = left + SIDE_BAND - x;
  if (rightDepth > 0) return rightDepth / 2;
  return leftDepth > 0 ? -leftDepth / 2 : 0;
}

/**
 * `beyondArea` is how far the pointer is outside the area, `intoWindowBand` how far inside the band along the window's
 * edge.
 */
function outwardSpeed(beyondArea: number, intoWindowBand: number) {
  const nearEdge = Math.min(beyondArea + INNER_BAND, INNER_BAND);
  // Where the area ends at the window's edge, the pointer cannot go beyond it, so it scrolls faster near that edge.
  const depth = intoWindowBand >= 0 && beyondArea <= WINDOW_BAND ? 1.5 * intoWindowBand : beyondArea;
  return Math.max(depth, nearEdge, 0) / 2;
}

export function verticalEdgeSpeed(y: number, { top, bottom }: Box, windowHeight: number): number {
  return outwardSpeed(y - bottom, y - (windowHeight - WINDOW_BAND)) - outwardSpeed(top - y, WINDOW_BAND - y);
}
