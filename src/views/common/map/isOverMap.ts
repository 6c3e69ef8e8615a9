import type { Point } from './MapNode';

/** For a card that is dragged in from beside the map, which then scrolls at its edges. In px of the window. */
export const isOverMap = ({ x, y }: Point): boolean => !!document.elementFromPoint(x, y)?.closest('.voxnik-map');
