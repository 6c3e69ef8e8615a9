import { clamp, sum } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import type { OutlineTree } from '@/views/common/outline/OutlineTree';
import type { Point } from '@/views/common/map/MapNode';
import { FreePlaces, type Hanging } from './FreePlaces';
import { CENTER, defaultPlace, isOnTheLeft, placeOf, type NodePositions } from './mindmapGeometry';

type Places = Record<string, Point>;

interface Arranged {
  tree: Pick<OutlineTree, 'top' | 'inOrder' | 'childrenOf' | 'descendantsOf' | 'parentOf'>;
  positions: NodePositions;
  heightOf(uuid: string): number;
}

/** An entry that is not saved yet is the newest. */
const byAge = (entries: readonly Entry[]) => entries.toSorted((a, b) => (a.id || Infinity) - (b.id || Infinity) || 0);

const add = (one: Point, other: Point): Point => ({ x: one.x + other.x, y: one.y + other.y });

/** In px: between neighbours of one level, and in addition around a node with children. */
const GAP = 20;
const BRANCH_GAP = 20;

/** In px: how far above and below the centre the first level may stand, so that a zoomed-out map shows all of it. */
const FIRST_LEVEL_REACH = 1000;

/** Where children are placed. */
interface Beside {
  /** The height of their parent. */
  height: number;
  x: number;
  /** The middle of all of them, seen from the middle of their parent. */
  middle?: number;
  /** How far from their parent's middle they may stand. Their own children keep their room all the same. */
  reach?: number;
}

interface Branch {
  uuid: string;
  height: number;
  children: readonly Branch[];
  /** The height that the node takes together with everything below it. */
  room: number;
}

const heightOfStack = (heights: readonly number[]) => sum(heights) + GAP * Math.max(heights.length - 1, 0);

/** The middles of things that stand on top of each other, seen from the middle of the whole. */
function middlesOf(heights: readonly number[]): number[] {
  let top = -heightOfStack(heights) / 2;
  return heights.map(height => {
    const middle = top + height / 2;
    top += height + GAP;
    return middle;
  });
}

/**
 * New places for everything below the entry, or for the whole map: children stand beside the middle of their parent,
 * each with as much room as its branch takes. The rest of the map is not considered.
 */
export function arrangeBelow(top: Entry | null, { tree, positions, heightOf }: Arranged): Places {
  const places: Places = {};

  function branchOf({ uuid }: Entry): Branch {
    const children = byAge(tree.childrenOf({ uuid })).map(branchOf);
    const height = heightOf(uuid);
    const below = children.length > 0 ? heightOfStack(children.map(({ room }) => room)) + BRANCH_GAP : 0;
    return { uuid, height, children, room: Math.max(height, below) };
  }

  function place(children: readonly Branch[], { height, x, middle = 0, reach = Infinity }: Beside) {
    const wide = middlesOf(children.map(({ room }) => room));
    const close = middlesOf(children.map(child => child.height));
    const [farthest, nearest] = [wide, close].map(all => Math.max(0, ...all.map(Math.abs))) as [number, number];
    const share = farthest <= reach ? 1 : clamp((reach - nearest) / (farthest - nearest), 0, 1);
    for (const [at, child] of children.entries()) {
      const own = close[at]! + share * (wide[at]! - close[at]!);
      places[child.uuid] = { x, y: Math.round(middle + own + (height - child.height) / 2) };
      place(child.children, { height: child.height, x, middle: wide[at]! - own });
    }
  }

  if (top) {
    const side = placeOf(positions, top.uuid).x < 0 ? -1 : 1;
    place(branchOf(top).children, { height: heightOf(top.uuid), x: side * defaultPlace.x });
    return places;
  }
  const [right, left]: [Branch[], Branch[]] = [[], []];
  let lean = 0;
  for (const branch of byAge(tree.top).map(branchOf)) {
    (lean <= 0 ? right : left).push(branch);
    lean += (lean <= 0 ? 1 : -1) * (branch.room + GAP);
  }
  const beside = { height: heightOf(CENTER), reach: FIRST_LEVEL_REACH };
  place(right, { ...beside, x: defaultPlace.x });
  place(left, { ...beside, x: -defaultPlace.x });
  return places;
}

/**
 * Finds places for entries that have none, or need another one, without moving any others. The nodes that hang on such
 * an entry move along with it, and grow the other way when it changes sides.
 */
export function placeNew(isWithoutPlace: (uuid: string) => boolean, { tree, heightOf, ...given }: Arranged): Places {
  /** A branch in which nothing has a place yet is laid out by its room, as on the right, and then placed as a whole. */
  const laidOut: Places = {};
  const wholeBranches = new Set<string>();
  for (const entry of tree.inOrder) {
    if (laidOut[entry.uuid] || !isWithoutPlace(entry.uuid)) continue;
    if (!tree.descendantsOf(entry).every(({ uuid }) => isWithoutPlace(uuid))) continue;
    wholeBranches.add(entry.uuid);
    Object.assign(laidOut, arrangeBelow(entry, { tree, heightOf, positions: {} }));
  }
  const positions: NodePositions = { ...given.positions, ...laidOut };
  const needsPlace = (uuid: string) => isWithoutPlace(uuid) && !laidOut[uuid];

  const waiting = byAge(tree.inOrder.filter(({ uuid }) => needsPlace(uuid)));
  if (waiting.length === 0) return {};
  const known: Record<string, Partial<Point> | undefined> = { ...positions };
  const places: Places = {};
  const absoluteOf = (entry: Entry): Point => {
    const parent = tree.parentOf(entry);
    return add(parent ? absoluteOf(parent) : { x: 0, y: 0 }, placeOf(known, entry.uuid));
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
      const own = add(from, { x: direction * x, y });
      return [{ uuid: child.uuid, height: heightOf(child.uuid), ...own }, ...branchOf(child, direction, own)];
    });
  }

  for (const entry of waiting) {
    const { uuid } = entry;
    const parent = tree.parentOf(entry);
    const height = heightOf(uuid);
    const newBelow = wholeBranches.has(uuid) ? tree.descendantsOf(entry) : [];
    const wasOnTheLeft = newBelow.length === 0 && positions[uuid] && isOnTheLeft(placeOf(positions, uuid));
    const [straight, turned] = [branchOf(entry, 1), branchOf(entry, -1)];
    const branchAt = (place: Point) => (wasOnTheLeft === !isOnTheLeft(place) ? turned : straight);
    const place = free.find({
      uuid,
      height,
      parent: parent && { place: absoluteOf(parent), isOnTheLeft: placeOf(known, parent.uuid).x < 0 },
      branchAt,
    });
    known[uuid] = places[uuid] = place;
    for (const below of newBelow) {
      const { x, y } = laidOut[below.uuid]!;
      known[below.uuid] = places[below.uuid] = { x: isOnTheLeft(place) ? -x : x, y };
    }
    const own = absoluteOf(entry);
    free.add(uuid, own, height);
    for (const hanging of branchAt(place)) free.add(hanging.uuid, add(own, hanging), hanging.height);
  }
  return places;
}
