export interface Point {
  x: number;
  y: number;
}

export interface Size {
  width: number;
  height: number;
}

/** In px at a zoom of 1, counted from the middle of the map. */
export interface Box {
  minX: number;
  minY: number;
  maxX: number;
  maxY: number;
}

/** What a map is made of. Its parts are never changed in place. */
export interface MapNode {
  id: string;
  /** Absent for the root alone. Parents come before their children. */
  parentId?: string;
  /**
   * The top left corner at a zoom of 1, relative to that of the parent. For the root, it is relative to the middle of
   * the map.
   */
  x: number;
  y: number;
  /** The colour of the link to the parent and of the line below the card. */
  color: string;
  /** In px. The root has no line beneath it when this is 0. */
  lineWidth: number;
}

/** A node at its place on the map. */
export interface PlacedNode {
  node: MapNode;
  /** The node's index among all nodes. */
  order: number;
  parent: PlacedNode | undefined;
  children: PlacedNode[];
  /** The top left corner, relative to the middle of the map. */
  x: number;
  y: number;
  width: number;
  /** The height of the card, without the line below it. */
  height: number;
}
