import type { DrawnMap, Offset } from '@/shared/mindmap/DrawnMap';
import type { Heading } from '@/shell/input/ShortcutVariant';

interface Shown extends Offset {
  id: string;
  /** How many levels the node lies to the right of the root, or with a negative number to its left. */
  column: number;
}

function shownNodes({ nodes }: DrawnMap): Map<string, Shown> {
  const shown = new Map<string, Shown>();
  for (const { id, parentId, offset } of nodes.values()) {
    const parent = parentId === null ? undefined : shown.get(parentId);
    if (parentId !== null && (!parent || nodes.get(parentId)!.foldChildren)) continue;
    const { x, y, column } = parent ?? { x: 0, y: 0, column: 0 };
    shown.set(id, { id, x: x + offset.x, y: y + offset.y, column: column + (parent ? Math.sign(offset.x) : 0) });
  }
  return shown;
}

/**
 * The nodes that an arrow key can select from the given one, with the nearest first, and the column in which they lie.
 */
export function nodesTowards(map: DrawnMap, fromId: string, heading: Heading): { ids: string[]; column: number } {
  const shown = shownNodes(map);
  const from = shown.get(fromId);
  if (!from) return { ids: [], column: 0 };
  const step = heading === 'left' || heading === 'up' ? -1 : 1;
  const isAcross = heading === 'left' || heading === 'right';
  const column = from.column + (isAcross ? step : 0);
  const inColumn = [...shown.values()].filter(node => node.column === column);
  const { parentId, childIds } = map.nodes.get(fromId)!;
  const options = isAcross
    ? inColumn.filter(({ id }) => id === parentId || childIds.includes(id))
    : inColumn.filter(({ y }) => (y - from.y) * step > 0);
  const nearest = options.toSorted((one, other) => Math.abs(one.y - from.y) - Math.abs(other.y - from.y));
  return { ids: (isAcross ? nearest : nearest.slice(0, 1)).map(({ id }) => id), column };
}
