import RBush from 'rbush';
import type { Box, Point } from '@/views/common/map/MapNode';
import { defaultPlace, NODE_WIDTH } from './mindmapGeometry';

/**
 * In px. A node keeps more than `GAP` from the others. For the nodes of the branch that comes along with it,
 * `LEAST_GAP` is enough.
 */
const GAP = 50;
const LEAST_GAP = 12;

/** A node and its place relative to the node on which it hangs. */
export interface Hanging extends Point {
  uuid: string;
  height: number;
}

interface Obstacle extends Box {
  uuid: string;
}

interface Wanted {
  uuid: string;
  height: number;
  /** Absent for a child of the centre. */
  parent: { place: Point; isOnTheLeft: boolean } | undefined;
  /** The nodes that hang on this one, at the places that they would have if it stood at `place` beside its parent. */
  branchAt?(place: Point): readonly Hanging[];
}

/**
 * From this step on, a node also tries to stand further out, where it is nearer to its parent. Its line runs behind the
 * siblings then, so this is left to parents with many children.
 */
const OUTER_STEP = 8;

/**
 * The places to try for a node, in their order: beside the parent alternately above and below it and ever further away,
 * and around the centre on both sides.
 */
function candidate(at: number, parent: Wanted['parent']): Point {
  const goesLeft = parent ? parent.isOnTheLeft : at % 3 === 0 || at % 4 === 0;
  const step = Math.floor(at / 4) + 1;
  const isOuter = !!parent && at % 4 > 1 && step >= OUTER_STEP;
  const across = isOuter ? defaultPlace.x + NODE_WIDTH + GAP + 10 : defaultPlace.x;
  const down = (isOuter ? step - OUTER_STEP + 1 : step) * defaultPlace.y;
  return { x: goesLeft ? -across : across, y: at % 2 === 0 ? -down : down };
}

/** Knows where nodes stand, relative to the centre, and finds a free place for a further one. */
export class FreePlaces {
  readonly #tree = new RBush<Obstacle>();
  readonly #obstacles = new Map<string, Obstacle>();

  add(uuid: string, { x, y }: Point, height: number): void {
    this.remove(uuid);
    const obstacle = { uuid, minX: x, minY: y, maxX: x + NODE_WIDTH, maxY: y + height };
    this.#obstacles.set(uuid, obstacle);
    this.#tree.insert(obstacle);
  }

  remove(uuid: string): void {
    const obstacle = this.#obstacles.get(uuid);
    if (obstacle) this.#tree.remove(obstacle);
    this.#obstacles.delete(uuid);
  }

  /** The first free place, relative to the parent. */
  find({ uuid, height, parent, branchAt = () => [] }: Wanted): Point {
    this.remove(uuid);
    const { x, y } = parent?.place ?? { x: 0, y: 0 };
    for (let at = 0; ; at++) {
      const place = candidate(at, parent);
      const own = { x: x + place.x, y: y + place.y };
      const hasRoom = (each: Hanging) => this.#isFree({ x: own.x + each.x, y: own.y + each.y }, each.height, LEAST_GAP);
      if (this.#isFree(own, height, GAP) && branchAt(place).every(hasRoom)) return place;
    }
  }

  #isFree({ x, y }: Point, height: number, gap: number) {
    return !this.#tree.collides({
      minX: x - gap,
      minY: y - gap,
      maxX: x + NODE_WIDTH + gap,
      maxY: y + height + gap,
    });
  }
}
