import { baseLengthOfHierarchyValue } from '../constants/order';

interface MapNode {
  id?: unknown;
  children?: unknown;
}

/** As stored by the older mind map, so every part may be missing. */
type StoredMap =
  | { mindmapDocument?: { mindmap?: { root?: MapNode } }; nodeIdToEntryUuidMap?: Record<string, unknown> }
  | null
  | undefined;

const segment = (position: number) => String(position).padStart(baseLengthOfHierarchyValue, '0');

/**
 * By uuid, where the entries of a Hierarchy field stand in its mind map: a segment for the root, then one for the place
 * among the siblings on each level. An entry that two nodes name stands at the first.
 */
export function hierarchyValues(mindmapData: unknown): Map<string, string> {
  const { mindmapDocument, nodeIdToEntryUuidMap } = (mindmapData as StoredMap) ?? {};
  const values = new Map<string, string>();
  const waiting: [node: MapNode | null | undefined, path: string][] = [[mindmapDocument?.mindmap?.root, segment(0)]];
  for (const [node, path] of waiting) {
    const uuid = nodeIdToEntryUuidMap?.[String(node?.id)];
    if (typeof uuid === 'string' && !values.has(uuid)) values.set(uuid, path);
    if (!Array.isArray(node?.children)) continue;
    for (const [index, child] of node.children.entries()) waiting.push([child, `${path}.${segment(index + 1)}`]);
  }
  return values;
}
