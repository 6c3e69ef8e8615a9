/*
 * Turns the outline's rows, the places and the branch colours into the nodes to draw, with the
 * centre first. The list is computed anew when one of these changes, and the map by uuid is
 * rebuilt in the same run. So `nodeOf` answers from the latest run, and knows neither the centre
 * nor an entry without a row.
 */
import type { Entry } from '@/shared/records/entry';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { MapNode } from '@/views/common/map/MapNode';
import type { Outline } from '@/views/common/outline/createOutline';
import { type BranchColors, CENTER, colorOf, LINE, NODE_WIDTH, placeOf, type NodePositions } from './mindmapGeometry';

export interface MindmapNode extends MapNode {
  entry: Entry;
  hasChildren: boolean;
  isCollapsed: boolean;
}

interface NodesInput {
  outline: Outline;
  positions$: ReadOnlyObservableValue<NodePositions>;
  branchColors$: ReadOnlyObservableValue<BranchColors>;
  centerHeight: number;
}

/**
 * Compares with `===`, so a field holding an object that is built anew for each run would make
 * every node count as changed.
 */
const isSame = (one: MindmapNode, other: MindmapNode | undefined) =>
  !!other && (Object.keys(one) as (keyof MindmapNode)[]).every(key => one[key] === other[key]);

/** What the canvas draws. A node that has not changed stays the same object, so that its card is not drawn again. */
export function createMindmapNodes(scope: Scope, { outline, positions$, branchColors$, centerHeight }: NodesInput) {
  const center: MapNode = { id: CENTER, x: -NODE_WIDTH / 2, y: -centerHeight / 2, color: 'transparent', lineWidth: 0 };
  let byId = new Map<string, MindmapNode>();

  const nodes$ = scope.ComputedObservableValue(
    [outline.rows$, positions$, branchColors$],
    (rows, positions, colors): readonly MapNode[] => {
      const tree = outline.tree$.getValue();
      const before = byId;
      byId = new Map();
      /** The uuids of the last row's ancestors and of that row itself, from the top. */
      const above: string[] = [];
      for (const entry of rows) {
        const parentId = tree.parentOf(entry)?.uuid;
        // Cuts the path back to the parent, which must come before its children in the rows. After
        // a, b, c, a row whose parent is a finds index 0 and leaves just a.
        above.length = parentId === undefined ? 0 : above.indexOf(parentId) + 1;
        const node: MindmapNode = {
          id: entry.uuid,
          parentId: parentId ?? CENTER,
          ...placeOf(positions, entry.uuid),
          color: colorOf(colors, [...above, entry.uuid]),
          lineWidth: LINE,
          entry,
          hasChildren: tree.childrenOf(entry).length > 0,
          isCollapsed: outline.isEntryCollapsed(entry.uuid),
        };
        above.push(entry.uuid);
        const known = before.get(entry.uuid);
        byId.set(entry.uuid, isSame(node, known) ? known! : node);
      }
      return [center, ...byId.values()];
    },
  );
  return { nodes$, nodeOf: (uuid: string) => byId.get(uuid) };
}
