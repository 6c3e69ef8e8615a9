import type { Box, PlacedNode, Point, Size } from './MapNode';

/**
 * In px at a zoom of 1: free space beyond the outermost node. It can be dragged further out, and even on the smallest
 * map it can be scrolled out from under the overview.
 */
const MARGIN = 600;

/** The map's middle never moves, so it grows to both sides. */
export function sizeAround(nodes: readonly PlacedNode[], least: Size): Size {
  let { width, height } = least;
  for (const placed of nodes) {
    width = Math.max(width, 2 * (Math.abs(placed.x + placed.width / 2) + placed.width / 2 + MARGIN));
    height = Math.max(height, 2 * (Math.abs(placed.y + placed.height / 2) + placed.height / 2 + MARGIN));
  }
  return { width: Math.ceil(width), height: Math.ceil(height) };
}

/** The size of the map on the screen. It is at least as large as the view, so that a small map stands in the middle. */
export const canvasSizeOf = (map: Size, zoom: number, view: Size): Size => ({
  width: Math.max(Math.round(map.width * zoom), view.width),
  height: Math.max(Math.round(map.height * zoom), view.height),
});

/** The map's middle on the canvas. */
export const middleOf = ({ width, height }: Size): Point => ({ x: Math.floor(width / 2), y: Math.floor(height / 2) });

export interface Sight {
  /** How far the canvas is scrolled. */
  scroll: Point;
  view: Size;
  canvas: Size;
  zoom: number;
}

/** The point of the map under a point of the view. */
export function pointUnder({ scroll, canvas, zoom }: Omit<Sight, 'view'>, { x, y }: Point): Point {
  const middle = middleOf(canvas);
  return { x: (scroll.x + x - middle.x) / zoom, y: (scroll.y + y - middle.y) / zoom };
}

/** How far to scroll for that point of the map to be in the middle of the view. */
export function scrollToMiddle({ canvas, zoom, view }: Omit<Sight, 'scroll'>, { x, y }: Point): Point {
  const middle = middleOf(canvas);
  return { x: middle.x + x * zoom - view.width / 2, y: middle.y + y * zoom - view.height / 2 };
}

/** In px: what stays free beside a node that is moved into view. */
const AIR = 16;

/** How far to scroll at the least for that part of the map to be in view. Where it is too large, its top left counts. */
export function scrollToBox({ scroll, view, canvas, zoom }: Sight, { minX, minY, maxX, maxY }: Box): Point {
  const middle = middleOf(canvas);
  const along = (now: number, room: number, from: number, to: number) =>
    Math.min(Math.max(now, to + AIR - room), from - AIR);
  return {
    x: along(scroll.x, view.width, middle.x + minX * zoom, middle.x + maxX * zoom),
    y: along(scroll.y, view.height, middle.y + minY * zoom, middle.y + maxY * zoom),
  };
}

export function visibleBox(sight: Sight): Box {
  const { x: minX, y: minY } = pointUnder(sight, { x: 0, y: 0 });
  const { x: maxX, y: maxY } = pointUnder(sight, { x: sight.view.width, y: sight.view.height });
  return { minX, minY, maxX, maxY };
}

/** The visible part of the map on an overview of the given size. */
export function overviewFrame({ scroll, view, canvas, zoom }: Sight, map: Size, overview: Size): Point & Size {
  const across = overview.width / map.width / zoom;
  const down = overview.height / map.height / zoom;
  return {
    x: Math.round((scroll.x - (canvas.width - map.width * zoom) / 2) * across),
    y: Math.round((scroll.y - (canvas.height - map.height * zoom) / 2) * down),
    width: Math.round(view.width * across),
    height: Math.round(view.height * down),
  };
}

/** A curve that leaves and arrives horizontally. */
export function horizontalCurve(from: Point, to: Point, isLeftward = to.x < from.x): [Point, Point] {
  const reach = (Math.abs(from.x - to.x) / 3) * (isLeftward ? -1 : 1);
  return [
    { x: from.x + reach, y: from.y },
    { x: to.x - reach, y: to.y },
  ];
}
