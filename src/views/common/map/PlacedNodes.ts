import RBush from 'rbush';
import type { Box, MapNode, PlacedNode, Point, Size } from './MapNode';

export const boxOf = ({ x, y, width, height }: Point & Size): Box => ({
  minX: x,
  minY: y,
  maxX: x + width,
  maxY: y + height,
});

/** Touching edges count. */
export const overlaps = (one: Box, other: Box): boolean =>
  one.minX <= other.maxX && other.minX <= one.maxX && one.minY <= other.maxY && other.minY <= one.maxY;

/** In px: how far a link may curve beyond the box around its two nodes. */
const BOW = 70;

/** The area that a node takes together with the link to its parent. */
function reachOf(placed: PlacedNode): Box {
  const own = boxOf(placed);
  if (!placed.parent) return own;
  const parent = boxOf(placed.parent);
  return {
    minX: Math.min(own.minX, parent.minX) - BOW,
    minY: Math.min(own.minY, parent.minY) - BOW,
    maxX: Math.max(own.maxX, parent.maxX) + BOW,
    maxY: Math.max(own.maxY, parent.maxY) + BOW,
  };
}

interface Reach extends Box {
  placed: PlacedNode;
}

/** All nodes with their places. They can be found by id or by area, which takes no longer on a larger map. */
export class PlacedNodes {
  readonly all: readonly PlacedNode[];
  readonly #byId = new Map<string, PlacedNode>();
  readonly #tree = new RBush<Reach>();
  readonly #reaches = new Map<PlacedNode, Reach>();

  constructor(nodes: readonly MapNode[], sizeOf: (id: string) => Size) {
    this.all = nodes.map((node, order) => {
      const parent = node.parentId === undefined ? undefined : this.#byId.get(node.parentId);
      const { x = 0, y = 0 } = parent ?? {};
      const placed = { node, order, parent, children: [], x: x + node.x, y: y + node.y, ...sizeOf(node.id) };
      parent?.children.push(placed);
      this.#byId.set(node.id, placed);
      return placed;
    });
    this.#tree.load(this.all.map(placed => this.#reach(placed)));
  }

  get(id: string): PlacedNode | undefined {
    return this.#byId.get(id);
  }

  /** Those whose card or link may be in the box, in the order of the nodes. */
  near(box: Box): PlacedNode[] {
    return this.#tree
      .search(box)
      .map(({ placed }) => placed)
      .sort((one, other) => one.order - other.order);
  }

  /** Those whose card overlaps the box, in the order of the nodes. */
  in(box: Box): PlacedNode[] {
    return this.near(box).filter(placed => overlaps(boxOf(placed), box));
  }

  /** False when the node has that height already. It moves no nodes, so calling it in every frame is cheap. */
  setHeight(id: string, height: number): boolean {
    const placed = this.#byId.get(id);
    if (!placed || placed.height === height) return false;
    placed.height = height;
    for (const changed of [placed, ...placed.children]) {
      this.#tree.remove(this.#reaches.get(changed)!);
      this.#tree.insert(this.#reach(changed));
    }
    return true;
  }

  #reach(placed: PlacedNode): Reach {
    const reach = { ...reachOf(placed), placed };
    this.#reaches.set(placed, reach);
    return reach;
  }
}

/** Moves a node with its whole branch. With `isTurned`, the branch grows to the other side. */
export function moveBranch(placed: PlacedNode, { x, y }: Point, isTurned: boolean): PlacedNode[] {
  const moved: PlacedNode[] = [];
  function place(from: PlacedNode, parent: PlacedNode | undefined, to: Point) {
    const copy = { ...from, parent, x: (parent?.x ?? 0) + to.x, y: (parent?.y ?? 0) + to.y };
    moved.push(copy);
    for (const child of from.children)
      place(child, copy, { x: isTurned ? -child.node.x : child.node.x, y: child.node.y });
  }
  place(placed, placed.parent, { x, y });
  return moved;
}
