import { groupBy, isEqual, omit, uniq } from 'es-toolkit';
import { type DrawnMap, type DrawnNode, inDrawingOrder, readDrawnMap, storeDrawnMap } from '../mindmap/DrawnMap';
import type { Edit } from './Edit';
import { mergeOrder } from './mergeOrder';
import { mergeMap, type Settings } from './mergeSettings';

const structure = ['parentId', 'childIds'] as const;

/**
 * The held mind map of a Hierarchy field with what an edit has changed since `base`, node by node. What one has removed
 * stays away, and what the other has hung on it moves up to the next node that is left.
 */
export function mergeMindmapData(held: unknown, edited: unknown, base: unknown): unknown {
  if (isEqual(held ?? null, base ?? null)) return edited;
  const [theirs, mine, before] = [readDrawnMap(held), readDrawnMap(edited), readDrawnMap(base)];
  // A map that somebody has cleared stays so, unless another one was begun.
  if (!mine) return edited;
  if (!theirs) return mine.rootId === before?.rootId ? held : edited;
  return storeDrawnMap(mergeDrawnMaps(theirs, mine, before));
}

/** What an edit comes to for the map as it now stands. One that does not say what it began from replaces it. */
export const mindmapToStore = (
  held: unknown,
  { mindmapData, mergeBase }: Edit<{ mindmapData: unknown }, 'mindmapData'>,
): unknown => (mergeBase ? mergeMindmapData(held, mindmapData, mergeBase.mindmapData) : mindmapData);

function mergeDrawnMaps(theirs: DrawnMap, mine: DrawnMap, before: DrawnMap | null): DrawnMap {
  const isNewRoot = theirs.rootId !== before?.rootId;
  const rootId = isNewRoot ? theirs.rootId : mine.rootId;
  const stays = (id: string) =>
    before?.nodes.has(id) ? theirs.nodes.has(id) && mine.nodes.has(id) : theirs.nodes.has(id) || mine.nodes.has(id);

  function parentIn(version: DrawnMap, id: string): string {
    let { parentId } = version.nodes.get(id)!;
    while (parentId !== null && !stays(parentId)) ({ parentId } = version.nodes.get(parentId)!);
    return parentId ?? rootId;
  }
  const parents = new Map<string, string>();
  for (const id of new Set([...theirs.nodes.keys(), ...mine.nodes.keys()]))
    if (stays(id) && id !== rootId) parents.set(id, parentIn(theirs.nodes.has(id) ? theirs : mine, id));

  /**
   * Two people may each have moved one branch below the other's, which makes a ring. Then the first saved move counts.
   */
  function isWithin(id: string | undefined, ancestorId: string): boolean {
    return id !== undefined && (id === ancestorId || isWithin(parents.get(id), ancestorId));
  }
  for (const [id, { parentId }] of mine.nodes) {
    const known = before?.nodes.get(id);
    if (!known || !parents.has(id) || known.parentId === parentId) continue;
    const wanted = parentIn(mine, id);
    if (!isWithin(wanted, id)) parents.set(id, wanted);
  }

  const arrived = groupBy([...parents.keys()], id => parents.get(id)!);
  const childrenOf = (id: string) => {
    const [held = [], edited = [], base = []] = [theirs, mine, before].map(map => map?.nodes.get(id)?.childIds);
    return uniq([...mergeOrder(held, edited, base), ...(arrived[id] ?? [])]).filter(child => parents.get(child) === id);
  };
  const ownOf = (map: DrawnMap | null, id: string): Settings => omit({ ...map?.nodes.get(id) }, structure);
  const nodes = new Map<string, DrawnNode>();
  for (const id of [rootId, ...parents.keys()]) {
    const [held, edited] = [theirs.nodes.has(id) && ownOf(theirs, id), mine.nodes.has(id) && ownOf(mine, id)];
    const own = held && edited ? mergeMap(held, edited, ownOf(before, id), { levels: 1 }) : held || edited;
    nodes.set(id, { ...own, parentId: parents.get(id) ?? null, childIds: childrenOf(id) } as unknown as DrawnNode);
  }
  return inDrawingOrder({
    document: mergeMap(theirs.document, mine.document, { ...before?.document }, { levels: 1 }),
    rootId,
    nodes,
    entryUuids: { ...theirs.entryUuids, ...mine.entryUuids },
  });
}
