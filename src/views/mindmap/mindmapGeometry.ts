import { getLighterColor } from '@/platform/colors';
import { categoryColors } from '@/shared/constants/categoryColors';
import { horizontalCurve } from '@/views/common/map/mapGeometry';
import type { PlacedNode, Point } from '@/views/common/map/MapNode';

/** The list itself, around which the map grows. No entry has such a uuid. */
export const CENTER = 'center';

/** In px at a zoom of 1. The centre is as wide as the other nodes. */
export const NODE_WIDTH = 200;
export const LINE = 6;

/** The place beside the parent for a node without a stored place. */
export const defaultPlace: Readonly<Point> = { x: 400, y: 100 };

export type NodePositions = Readonly<Record<string, Partial<Point> | undefined>>;

/** Another client may have stored only one of the two coordinates. */
export const placeOf = (positions: NodePositions, uuid: string): Point => ({ ...defaultPlace, ...positions[uuid] });

export const isOnTheLeft = ({ x }: Point) => x <= 0;

const asText = ({ x, y }: Point) => `${x},${y}`;

/**
 * The link runs from the middle of the node's line to the middle of its parent's, between the ends that face each
 * other.
 */
export function linkPath({ x, y, height }: PlacedNode, parent: PlacedNode): string {
  const across = x - parent.x;
  const middle = LINE / 2;
  const isLeftOfParent = across < 0;
  const from = { x: isLeftOfParent ? NODE_WIDTH : 0, y: middle };
  // The centre has no line, so the link meets it just above its lower edge.
  const to = {
    x: isLeftOfParent ? -across : NODE_WIDTH - across,
    y: middle - (y - parent.y) + (parent.height - height) - (parent.parent ? 0 : LINE),
  };
  const [first, second] = horizontalCurve(from, to, to.x < 0);
  return `M${asText(from)} C${asText(first)} ${asText(second)} ${asText(to)}`;
}

const branchColors = categoryColors.filter(color => !color.showOnlyInExtendedPicker).map(({ colorHex }) => colorHex);

/**
 * The colour of a branch for which nobody has chosen one. It is derived from the uuid, so that all devices show the
 * same.
 */
function ownColorOf(uuid: string): string {
  let sum = 0;
  for (const character of uuid) sum = (sum * 31 + character.charCodeAt(0)) % 65_521;
  return branchColors[sum % branchColors.length]!;
}

export interface BranchColors {
  /** The chosen colours of branches, by the uuid of a branch's first entry. */
  outer: Readonly<Record<string, string>>;
  /** Colours that begin further out in a branch, by the uuid of the entry from which they apply. */
  inner: Readonly<Record<string, string>>;
}

/** The entry whose colour applies to a node. `way` leads from the branch's first entry to the node. */
export const colorKeyOf = ({ inner }: BranchColors, way: readonly string[]): string =>
  way.findLast(uuid => inner[uuid]) ?? way[0]!;

/** Deeper levels get no lighter than this one, since their lines could hardly be seen. */
const PALEST_DEPTH = 12;

/** The chosen colour of the branch, a little lighter with each level from the grandchildren on. */
export function colorOf(colors: BranchColors, way: readonly string[]): string {
  const [key, depth] = [colorKeyOf(colors, way), way.length - 1];
  const color = colors.inner[key] ?? colors.outer[key] ?? ownColorOf(key);
  return depth < 2 ? color : getLighterColor(color, 0.04 * Math.min(depth, PALEST_DEPTH));
}
