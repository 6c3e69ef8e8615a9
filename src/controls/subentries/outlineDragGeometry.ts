/**
 * All depths in this file are relative: the outermost rows that are shown have depth 0, even if they lie deeper in the
 * whole outline.
 */

export interface Indentation {
  /** In px: the indentation of each level, and how far the pointer must move sideways to change the depth by one. */
  insetPerLevel: number;
  /** In px: the least width of a row. Deeper levels are not indented further once it is reached. */
  minRowWidth: number;
}

export interface DropPlace {
  /** The row above the place. A collapsed one takes no new children. */
  previous?: { depth: number; hidesChildren: boolean };
  next?: { depth: number };
}

/** The deepest level that is still indented. */
export const maxVisualDepth = (width: number, { insetPerLevel, minRowWidth }: Indentation): number =>
  Math.max(1, Math.round((width - minRowWidth) / insetPerLevel));

/**
 * The possible depths. The row can be at most a child of the row above. It must be at least as deep as the row below,
 * which would otherwise get another parent.
 */
export function depthLimits({ previous, next }: DropPlace): { min: number; max: number } {
  if (!previous) return { min: 0, max: 0 };
  const min = next?.depth ?? 0;
  return { min, max: Math.max(min, previous.depth + (previous.hidesChildren ? 0 : 1)) };
}

/**
 * The depth at which the row would land after this sideways movement, and whether the person tries to push it deeper
 * than is possible.
 */
export function targetDepth(place: DropPlace, depth: number, travel: number, { insetPerLevel }: Indentation) {
  const { min, max } = depthLimits(place);
  const desired = depth + Math.round(travel / insetPerLevel);
  return { depth: Math.max(min, Math.min(desired, max)), isPushedDeeper: desired > max };
}
