import type { Point } from './MapNode';

/**
 * Whether a point of the window lies over the map. A card that is dragged there from a panel makes the map scroll at
 * its edges.
 */
export const isOverMap = ({ x, y }: Point): boolean => !!document.elementFromPoint(x, y)?.closest('.voxnik-map');
