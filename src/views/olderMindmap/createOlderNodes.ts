import { getLighterColor } from '@/platform/colors';
import { branchOf, type DrawnMap } from '@/shared/mindmap/DrawnMap';
import type { Entry } from '@/shared/records/entry';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { MapNode } from '../common/map/MapNode';
import { lineWidthAt } from './branchCurve';
import { NODE_WIDTH } from './changeDrawnMap';

export interface OlderNode extends MapNode {
  entry: Entry | undefined;
  hasChildren: boolean;
  isFolded: boolean;
}

/** A branch that is held over another node, with the colour that it would get there and already shows. */
export interface Recolored {
  id: string;
  color: string;
}

interface NodesInput {
  map$: ReadOnlyObservableValue<DrawnMap | null>;
  entries$: ReadOnlyObservableValue<ReadonlyMap<string, Entry>>;
  recolored$: ReadOnlyObservableValue<Recolored | null>;
  nodeHeight: number;
}

/** Deeper branches are lighter. */
export const colorAt = (color: string, depth: number) => getLighterColor(color, Math.min(depth / 10, 0.7));

const isSame = (one: OlderNode, other: OlderNode | undefined) =>
  !!other && (Object.keys(one) as (keyof OlderNode)[]).every(key => one[key] === other[key]);

/** What the canvas draws. A node that has not changed stays the same object, so that its card is not drawn again. */
export function createOlderNodes(scope: Scope, { map$, entries$, recolored$, nodeHeight }: NodesInput) {
  let byId = new Map<string, OlderNode>();
  const nodes$ = scope.ComputedObservableValue([map$, entries$, recolored$], (map, entries, recolored) => {
    const before = byId;
    byId = new Map();
    if (!map) return [];
    const depths = new Map<string, number>();
    const held = new Set(
      recolored && map.nodes.has(recolored.id) ? branchOf(map, recolored.id).map(({ id }) => id) : [],
    );
    for (const { id, parentId, offset, branchColor = '#000000', childIds, foldChildren } of map.nodes.values()) {
      if (parentId !== null && (!byId.has(parentId) || byId.get(parentId)!.isFolded)) continue;
      const depth = parentId === null ? 0 : depths.get(parentId)! + 1;
      depths.set(id, depth);
      const place = parentId === null ? { x: -NODE_WIDTH / 2, y: -nodeHeight / 2 } : { parentId, ...offset };
      const node: OlderNode = {
        id,
        ...place,
        color: colorAt(held.has(id) ? recolored!.color : branchColor, depth),
        lineWidth: lineWidthAt(depth),
        entry: entries.get(map.entryUuids[id] ?? ''),
        hasChildren: childIds.length > 0,
        // The root is never folded, since it has no button to unfold it.
        isFolded: parentId !== null && childIds.length > 0 && !!foldChildren,
      };
      const known = before.get(id);
      byId.set(id, isSame(node, known) ? known! : node);
    }
    return [...byId.values()];
  });
  return { nodes$, nodeOf: (id: string) => byId.get(id) };
}
