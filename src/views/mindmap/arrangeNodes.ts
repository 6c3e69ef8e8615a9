import type { Entry } from '@/shared/records/entry';
import type { OutlineTree } from '@/views/common/outline/OutlineTree';
import type { Point } from '@/views/common/map/MapNode';
import { FreePlaces, type Hanging } from './FreePlaces';
import { isOnTheLeft, placeOf, type NodePositions } from './mindmapGeometry';

type Places = Record<string, Point>;

interface Arranged {
  tree: Pick<OutlineTree, 'top' | 'inOrder' | 'childrenOf' | 'parentOf'>;
  positions: NodePositions;
  heightOf(uuid: string): number;
}

/** An entry that is not saved yet is the newest. */
const byAge = (entries: readonly Entry[]) => entries.toSorted((a, b) => (a.id || Infinity) - (b.id || Infinity) || 0);

const sum = (one: Point, other: Point): Point => ({ x: one.x + other.x, y: one.y + other.y });

/**
 * New places for everything below the entry, or for the whole map. Only the nodes below the entry avoid each other: the
 * rest of the map is not considered.
 */
export function arrangeBelow(top: Entry | null, { tree, positions, heightOf }: Arranged): Places {
  const free = new FreePlaces();
  const places: Places = {};
  const origin = { x: 0, y: 0 };

  function arrange(parent: { entry: Entry; place: Point; isOnTheLeft: boolean } | undefined) {
    const children = byAge(parent ? tree.childrenOf(parent.entry) : tree.top);
    // The places tried so far are taken for every node that is at least as tall, and need not be tried again.
    let tried = { at: 0, height: Infinity };
    const placed = children.map(entry => {
      const height = heightOf(entry.uuid);
      const { at, ...place } = free.find({ uuid: entry.uuid, height, parent }, height >= tried.height ? tried.at : 0);
      tried = { at, height };
      places[entry.uuid] = place;
      const own = sum(parent?.place ?? origin, place);
      free.add(entry.uuid, own, height);
      return { entry, place: own, isOnTheLeft: place.x < 0 };
    });
    placed.forEach(arrange);
  }

  if (top) {
    free.add(top.uuid, origin, heightOf(top.uuid));
    arrange({ entry: top, place: origin, isOnTheLeft: placeOf(positions, top.uuid).x < 0 });
  } else arrange(undefined);
  return places;
}

/**
 * Finds places for entries that have none, or need another one, without moving any others. The nodes that hang on such
 * an entry move along with it, and grow the other way when it changes sides.
 */
export function placeNew(needsPlace: (uuid: string) => boolean, { tree, positions, heightOf }: Arranged): Places {
  const waiting = byAge(tree.inOrder.filter(({ uuid }) => needsPlace(uuid)));
  if (waiting.length === 0) return {};
  const known: Record<string, Partial<Point> | undefined> = { ...positions };
  const places: Places = {};
  const absoluteOf = (entry: Entry): Point => {
    const parent = tree.parentOf(entry);
    return sum(parent ? absoluteOf(parent) : { x: 0, y: 0 }, placeOf(known, entry.uuid));
  };

  const free = new FreePlaces();
  const adrift = new Set<string>();
  for (const entry of tree.inOrder) {
    if (needsPlace(entry.uuid) || adrift.has(tree.parentOf(entry)?.uuid ?? '')) adrift.add(entry.uuid);
    else free.add(entry.uuid, absoluteOf(entry), heightOf(entry.uuid));
  }

  /** The nodes that move along with the entry. Those that need a place of their own are left out. */
  function branchOf(entry: Entry, direction: 1 | -1, from: Point = { x: 0, y: 0 }): Hanging[] {
    const children = tree.childrenOf(entry).filter(({ uuid }) => !needsPlace(uuid));
    return children.flatMap(child => {
      const { x, y } = placeOf(positions, child.uuid);
      const own = sum(from, { x: direction * x, y });
      return [{ uuid: child.uuid, height: heightOf(child.uuid), ...own }, ...branchOf(child, direction, own)];
    });
  }

  for (const entry of waiting) {
    const { uuid } = entry;
    const parent = tree.parentOf(entry);
    const height = heightOf(uuid);
    const wasOnTheLeft = positions[uuid] && isOnTheLeft(placeOf(positions, uuid));
    const [straight, turned] = [branchOf(entry, 1), branchOf(entry, -1)];
    const branchAt = (place: Point) => (wasOnTheLeft === !isOnTheLeft(place) ? turned : straight);
    const { at: _, ...place } = free.find({
      uuid,
      height,
      parent: parent && { place: absoluteOf(parent), isOnTheLeft: placeOf(known, parent.uuid).x < 0 },
      branchAt,
    });
    known[uuid] = places[uuid] = place;
    const own = absoluteOf(entry);
    free.add(uuid, own, height);
    for (const hanging of branchAt(place)) free.add(hanging.uuid, sum(own, hanging), hanging.height);
  }
  return places;
}
