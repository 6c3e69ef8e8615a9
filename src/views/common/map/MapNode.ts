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
  /** Where its top left corner is: seen from its parent's, or for the root from the middle of the map. At a zoom of 1. */
  x: number;
  y: number;
  /** Of its link and of the line beneath it. */
  color: string;
  /** In px. The root has no line beneath it when this is 0. */
  lineWidth: number;
}

/** A node at its place on the map. */
export interface PlacedNode {
  node: MapNode;
  /** Its place among all nodes. */
  order: number;
  parent: PlacedNode | undefined;
  children: PlacedNode[];
  /** The top left corner, seen from the middle of the map. */
  x: number;
  y: number;
  width: number;
  /** Without the line beneath it. */
  height: number;
}
