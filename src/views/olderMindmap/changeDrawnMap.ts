import { t } from '@/localization/t';
import { omit } from 'es-toolkit';
import { categoryColors } from '@/shared/constants/categoryColors';
import { branchOf, type DrawnMap, type DrawnNode, inDrawingOrder, type Offset } from '@/shared/mindmap/DrawnMap';
import { newUuid } from '@/shared/uuid';

/** In px at a zoom of 1. */
export const NODE_WIDTH = 200;

interface NewNode {
  id: string;
  entryUuid: string;
  offset: Offset;
  branchColor: string;
}

const textOf = (caption: string, size: number, weight: string) => ({
  caption,
  font: { style: 'normal', weight, decoration: 'none', size, color: '#000000' },
});

/** A map of one node. */
export function beginMap(entryUuid: string): DrawnMap {
  const id = newUuid();
  const node = { foldChildren: false, branchColor: '#000000', text: textOf('', 20, 'bold') };
  return {
    document: {
      id: newUuid(),
      title: '',
      dates: { created: Date.now() },
      dimensions: { x: 4000, y: 2000 },
      autosave: false,
    },
    rootId: id,
    nodes: new Map([[id, { id, parentId: null, childIds: [], offset: { x: 0, y: 0 }, ...node }]]),
    entryUuids: { [id]: entryUuid },
  };
}

type Changes = Record<string, Partial<DrawnNode>>;

export const changeNodes = (map: DrawnMap, changes: Changes): DrawnMap =>
  inDrawingOrder({
    ...map,
    nodes: new Map([...map.nodes].map(([id, node]) => [id, id in changes ? { ...node, ...changes[id] } : node])),
  });

/** Adds a node as the last child of its parent. */
export function addNode(map: DrawnMap, parentId: string, { id, entryUuid, ...own }: NewNode): DrawnMap {
  const node: DrawnNode = {
    id,
    parentId,
    childIds: [],
    text: textOf(t('MINDMAP_VIEW.NEW_IDEA'), 15, 'normal'),
    foldChildren: false,
    ...own,
  };
  const childIds = [...map.nodes.get(parentId)!.childIds, id];
  const added = { ...map, nodes: new Map(map.nodes).set(id, node), entryUuids: { ...map.entryUuids, [id]: entryUuid } };
  return changeNodes(added, { [parentId]: { childIds, foldChildren: false } });
}

/** Removes a node and everything that hangs on it. The root cannot be removed. */
export function removeBranch(map: DrawnMap, id: string): DrawnMap {
  const parent = map.nodes.get(map.nodes.get(id)?.parentId ?? '');
  if (!parent) return map;
  const left = changeNodes(map, { [parent.id]: { childIds: parent.childIds.filter(childId => childId !== id) } });
  return {
    ...left,
    entryUuids: omit(
      map.entryUuids,
      branchOf(map, id).map(node => node.id),
    ),
  };
}

/** Mirrors everything that hangs on a node which has changed sides, so that the branch grows away from the centre. */
const turned = (map: DrawnMap, id: string): Changes =>
  Object.fromEntries(
    branchOf(map, id)
      .slice(1)
      .map(({ id: below, offset: { x, y } }) => [below, { offset: { x: -x, y } }]),
  );

export const moveNode = (map: DrawnMap, id: string, offset: Offset, isTurned: boolean): DrawnMap =>
  changeNodes(map, { ...(isTurned && turned(map, id)), [id]: { offset } });

/**
 * Moves a branch to another node. It gets the colour of that node, and keeps the distance that it had from its old
 * parent.
 */
export function attachNode(map: DrawnMap, id: string, targetId: string, branchColor: string): DrawnMap {
  const [node, target] = [map.nodes.get(id)!, map.nodes.get(targetId)!];
  const { x, y } = node.offset;
  const isTurned = target.offset.x * x < 0;
  const offsets = { ...(isTurned && turned(map, id)), [id]: { offset: { x: isTurned ? -x : x, y } } };
  const changes: Changes = Object.fromEntries(
    branchOf(map, id).map(below => [below.id, { ...offsets[below.id], branchColor }]),
  );
  const parent = map.nodes.get(node.parentId!)!;
  changes[parent.id] = { childIds: parent.childIds.filter(childId => childId !== id) };
  changes[targetId] = { childIds: [...(changes[targetId]?.childIds ?? target.childIds), id] };
  changes[id] = { ...changes[id], parentId: targetId };
  return changeNodes(map, changes);
}

const STEP = 25;

/** Moves a branch up or down, away from the height of its parent, until none of its cards covers another one. */
export function makeRoom(map: DrawnMap, id: string, heightOf: (id: string) => number): DrawnMap {
  const corners = new Map<string, Offset>();
  for (const { id: each, parentId, offset } of map.nodes.values()) {
    const { x, y } = corners.get(parentId ?? '') ?? { x: 0, y: 0 };
    corners.set(each, { x: x + offset.x, y: y + offset.y });
  }
  const own = new Set(branchOf(map, id).map(node => node.id));
  const boxes = [...corners].map(([each, corner]) => ({ ...corner, isOwn: own.has(each), height: heightOf(each) }));
  const [branch, others] = [boxes.filter(({ isOwn }) => isOwn), boxes.filter(({ isOwn }) => !isOwn)];
  const isOnAnother = (down: number) =>
    branch.some(({ x, y, height }) =>
      others.some(
        other => Math.abs(x - other.x) < NODE_WIDTH && y + down < other.y + other.height && other.y < y + down + height,
      ),
    );

  const { offset } = map.nodes.get(id)!;
  let down = 0;
  while (isOnAnother(down)) down += offset.y < 0 ? -STEP : STEP;
  return down === 0 ? map : changeNodes(map, { [id]: { offset: { x: offset.x, y: offset.y + down } } });
}

/** Where a new child of the node stands: below its last sibling, or around the root. */
export function placeForChild({ rootId, nodes }: DrawnMap, parentId: string, random = Math.random): Offset {
  if (parentId === rootId) {
    const [isRight, isBelow] = [random() > 0.49, random() > 0.49];
    return { x: (isRight ? 1 : -1) * (100 + NODE_WIDTH), y: Math.round((isBelow ? 1 : -1) * 250 * random()) };
  }
  const { offset, childIds } = nodes.get(parentId)!;
  const y = childIds.length > 0 ? Math.max(...childIds.map(id => nodes.get(id)!.offset.y)) + 100 : 0;
  return { x: (offset.x > 0 ? 1 : -1) * (150 + NODE_WIDTH), y };
}

const palette = categoryColors.map(({ colorHex }) => colorHex);

/**
 * The colour for a new branch at the root. As long as possible, it is one that no other branch has. `turn` is the
 * number of colours given so far.
 */
export function nextBranchColor({ rootId, nodes }: DrawnMap, turn: number): string {
  const branches = nodes.get(rootId)!.childIds.map(id => nodes.get(id)!.branchColor);
  const free = palette.filter(color => !branches.includes(color));
  const choice = free.length > 0 ? free : palette;
  return choice[(branches.length + turn) % choice.length]!;
}
