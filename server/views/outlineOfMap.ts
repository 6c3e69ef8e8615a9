import type { DrawnMap, Offset } from '@/shared/mindmap/DrawnMap';

/** In px: a card with a few values, and the distance that the new centre keeps from others. */
const CARD = { width: 200, height: 80 };
const GAP = 40;

interface MapOutline {
  /** By uuid, each entry with its children; parents first. */
  children: Map<string, string[]>;
  /** By uuid, seen from the parent's corner or from the centre's. */
  nodePositions: Record<string, Offset>;
  branchColors: Record<string, string>;
  innerBranchColors: Record<string, string>;
}

/** Where a map's root comes to stand beside the new centre, so that none of its nodes lies on that. */
function placeBesideCenter(nodes: Iterable<Offset>): Offset {
  const places = [...nodes];
  const isFree = (place: Offset) =>
    places.every(({ x, y }) => Math.abs(place.x + x) >= CARD.width + GAP || Math.abs(place.y + y) >= CARD.height + GAP);
  for (let step = 1; ; step++)
    for (const x of [0, 300, -300])
      for (const y of [step, -step]) if (isFree({ x, y: y * 120 })) return { x, y: y * 120 };
}

/**
 * An older map as a newer one stores it: tree, places and colours stay. An entry that no longer exists hands its
 * children up. The old root hangs on the centre, which is the list itself.
 */
export function outlineOfMap(map: DrawnMap | null, exists: (uuid: string) => boolean): MapOutline {
  const outline: MapOutline = { children: new Map(), nodePositions: {}, branchColors: {}, innerBranchColors: {} };
  if (!map) return outline;
  const { children, nodePositions, branchColors, innerBranchColors } = outline;
  /** By node id: its place seen from the root's, and the entry on which its children hang. */
  const placed = new Map<string, Offset & { uuid: string | undefined }>();
  const byUuid = new Map<string, Offset & { color: string | undefined }>();
  for (const { id, parentId, offset, branchColor } of map.nodes.values()) {
    const above = parentId === null ? undefined : placed.get(parentId);
    const place = above ? { x: above.x + offset.x, y: above.y + offset.y } : { x: 0, y: 0 };
    const uuid = map.entryUuids[id];
    if (uuid === undefined || !exists(uuid) || children.has(uuid)) {
      placed.set(id, { ...place, uuid: above?.uuid });
      continue;
    }
    placed.set(id, { ...place, uuid });
    // The root's own colour was never seen.
    const color = above && branchColor;
    children.set(uuid, []);
    byUuid.set(uuid, { ...place, color });
    const parent = above?.uuid === undefined ? undefined : byUuid.get(above.uuid)!;
    if (parent) children.get(above!.uuid!)!.push(uuid);
    nodePositions[uuid] = parent ? { x: place.x - parent.x, y: place.y - parent.y } : place;
    if (color && color !== parent?.color) (parent ? innerBranchColors : branchColors)[uuid] = color;
  }
  const rootUuid = map.entryUuids[map.rootId];
  if (rootUuid !== undefined && byUuid.has(rootUuid)) nodePositions[rootUuid] = placeBesideCenter(byUuid.values());
  return outline;
}
