import { isPlainObject, omit, pickBy } from 'es-toolkit';

type Settings = Record<string, unknown>;

export interface Offset {
  x: number;
  y: number;
}

/** A node of the older mind map. Keys that no screen reads, such as its `text`, are kept as they are stored. */
export interface DrawnNode {
  id: string;
  /** Null for the root alone. */
  parentId: string | null;
  childIds: readonly string[];
  /** From the parent's corner to its own, in px at a zoom of 1. */
  offset: Offset;
  foldChildren?: boolean;
  branchColor?: string;
  [key: string]: unknown;
}

/** What an older mind map keeps in its Hierarchy field, laid out flat. No part of it is ever changed in place. */
export interface DrawnMap {
  /** The stored document without its nodes. */
  document: Settings & { dimensions?: Offset };
  rootId: string;
  /** Parents come before their children, in the order in which they are drawn. */
  nodes: ReadonlyMap<string, DrawnNode>;
  /** By node id. */
  entryUuids: Readonly<Record<string, string>>;
}

interface StoredNode extends Omit<DrawnNode, 'childIds'> {
  children: StoredNode[];
}

export interface MindmapData {
  mindmapDocument: Settings & { mindmap: { root: StoredNode } };
  nodeIdToEntryUuidMap: Record<string, string>;
}

const isRecord = (value: unknown): value is Settings => isPlainObject(value);
const member = (value: unknown, key: string) => (isRecord(value) ? value[key] : undefined);

function offsetOf(value: unknown): Offset {
  const [x, y] = [Number(member(value, 'x')), Number(member(value, 'y'))];
  return { x: Number.isFinite(x) ? x : 0, y: Number.isFinite(y) ? y : 0 };
}

/** Null when nothing is drawn. What is missing in a node is made up for; a node that is there twice counts once. */
export function readDrawnMap(mindmapData: unknown): DrawnMap | null {
  const document = member(mindmapData, 'mindmapDocument');
  const root = member(member(document, 'mindmap'), 'root');
  if (!isRecord(document) || !isRecord(root) || root.id == null) return null;
  const stored = new Map<string, DrawnNode>();
  const waiting: [node: Settings, parentId: string | null][] = [[root, null]];
  const ids = new Set([String(root.id)]);
  for (const [node, parentId] of waiting) {
    const id = String(node.id);
    const children = [node.children ?? []].flat().filter(isRecord);
    const own = children.filter(child => child.id != null && !ids.has(String(child.id)) && ids.add(String(child.id)));
    const childIds = own.map(child => String(child.id));
    stored.set(id, { ...omit(node, ['children']), id, parentId, childIds, offset: offsetOf(node.offset) });
    for (const child of own) waiting.push([child, id]);
  }
  const uuids = member(mindmapData, 'nodeIdToEntryUuidMap');
  const entryUuids = pickBy(isRecord(uuids) ? uuids : {}, uuid => typeof uuid === 'string') as Record<string, string>;
  return inDrawingOrder({ document: omit(document, ['mindmap']), rootId: String(root.id), nodes: stored, entryUuids });
}

/** As it is to be stored, without the entries of nodes that have gone. */
export function storeDrawnMap({ document, rootId, nodes, entryUuids }: DrawnMap): MindmapData {
  function nest(id: string, parentId: string | null): StoredNode {
    const { childIds, ...node } = nodes.get(id)!;
    return { ...node, parentId, children: childIds.map(childId => nest(childId, id)) };
  }
  return {
    mindmapDocument: { ...document, mindmap: { root: nest(rootId, null) } },
    nodeIdToEntryUuidMap: pickBy(entryUuids, (_, id) => nodes.has(id)) as Record<string, string>,
  };
}

/** Leaves out what no longer hangs on the root. */
export function inDrawingOrder(map: DrawnMap): DrawnMap {
  const nodes = new Map<string, DrawnNode>();
  const waiting = [map.rootId];
  while (waiting.length > 0) {
    const node = map.nodes.get(waiting.pop()!)!;
    nodes.set(node.id, node);
    waiting.push(...node.childIds.toReversed());
  }
  return { ...map, nodes };
}

/** The node's whole branch, the node first. */
export function branchOf({ nodes }: Pick<DrawnMap, 'nodes'>, id: string): DrawnNode[] {
  const branch = [nodes.get(id)!];
  for (const { childIds } of branch) branch.push(...childIds.map(childId => nodes.get(childId)!));
  return branch;
}
