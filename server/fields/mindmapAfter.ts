import type { Edit } from '@/shared/edits/Edit';
import { mindmapToStore } from '@/shared/edits/mergeDrawnMaps';
import { type DrawnMap, inDrawingOrder, readDrawnMap, storeDrawnMap } from '@/shared/mindmap/DrawnMap';
import type { Context } from '../core/Context';
import { Refusal } from '../core/Refusal';
import { color, isRecord, nullable, optional, record, text } from '../core/shapes';
import { withinSize } from '../core/withinSize';
import { entriesOf } from '../entries/HeldEntries';
import { checked } from '../http/readInput';

const mostNodes = 10_000;
/** Every step down makes the values longer that the entries get from the map. */
const mostLevels = 200;

const offset = nullable({
  type: 'object',
  customCheck: (given: unknown) => isRecord(given) && [given.x ?? 0, given.y ?? 0].every(Number.isFinite),
});
const nodeShape = {
  id: { type: ['string', 'number'], customCheck: (id: unknown) => String(id).length <= 100 },
  offset,
  branchColor: nullable(color),
  text: nullable(record),
  foldChildren: { type: ['boolean', 'null', 'undefined'] },
} as const;

/** Refuses what no screen could draw. Parts may be missing: older clients have left some out. */
function checkMindmap(mindmapData: unknown): void {
  const { mindmapDocument, nodeIdToEntryUuidMap } = checked(mindmapData, {
    mindmapDocument: nullable(record),
    nodeIdToEntryUuidMap: nullable(record),
  });
  if (Object.values(nodeIdToEntryUuidMap ?? {}).some(uuid => typeof uuid !== 'string'))
    throw new Refusal('BAD_REQUEST', 'A node names its entry by uuid.');
  if (!mindmapDocument) return;
  const { mindmap } = checked(mindmapDocument, {
    mindmap: nullable(record),
    title: nullable(text()),
    dimensions: offset,
  });
  const waiting: [node: unknown, level: number][] = mindmap?.root == null ? [] : [[mindmap.root, 1]];
  for (const [node, level] of waiting) {
    if (waiting.length > mostNodes || level > mostLevels)
      throw new Refusal('BAD_REQUEST', 'REFUSALS.MINDMAP_IS_TOO_LARGE');
    const { text: caption } = checked(node, nodeShape);
    checked(caption?.font ?? {}, { color: optional(color) });
    for (const child of [(node as { children?: unknown }).children ?? []].flat())
      if (child != null) waiting.push([child, level + 1]);
  }
}

/**
 * The map without those new nodes whose entry does not exist. It was never made: the person has given up on that after
 * a failure, and the map was waiting behind it. What hangs on such a node moves up.
 */
function withoutStrays(mindmapData: unknown, held: unknown, exists: (uuid: string) => boolean): unknown {
  const [map, before] = [readDrawnMap(mindmapData), readDrawnMap(held)];
  function isStray(id: string) {
    const uuid = map!.entryUuids[id];
    return !before?.nodes.has(id) && uuid !== undefined && !exists(uuid);
  }
  if (!map || ![...map.nodes.keys()].some(isStray)) return mindmapData;
  if (isStray(map.rootId)) return null;
  const childrenOf = (ids: readonly string[]): string[] =>
    ids.flatMap(id => (isStray(id) ? childrenOf(map.nodes.get(id)!.childIds) : id));
  const nodes: DrawnMap['nodes'] = new Map(
    [...map.nodes].map(([id, node]) => [id, { ...node, childIds: childrenOf(node.childIds) }]),
  );
  return storeDrawnMap(inDrawingOrder({ ...map, nodes }));
}

/** What a field's mind map comes to by somebody's edit. */
export function mindmapAfter(
  c: Context,
  listId: number,
  held: unknown,
  edit: Edit<{ mindmapData?: unknown }, 'mindmapData'>,
): unknown {
  checkMindmap(edit.mindmapData ?? {});
  const merged = mindmapToStore(held, { mindmapData: null, ...edit });
  checkMindmap(merged ?? {});
  const entries = entriesOf(c, listId);
  return withinSize(
    withoutStrays(merged, held, uuid => entries.get(uuid) !== undefined),
    held,
  );
}
