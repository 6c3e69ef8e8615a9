/** Depths here are visual: the outermost rows on show have 0, wherever they lie in the whole tree. */

export interface Indentation {
  /** In px, of a row's inset and of the pointer's way to the next depth. */
  insetPerLevel: number;
  /** What a row keeps for itself, however deep it lies. */
  minRowWidth: number;
}

export interface DropPlace {
  /** The rows around the place. One that hides its children takes no further ones. */
  previous?: { depth: number; hidesChildren: boolean };
  next?: { depth: number };
}

/** The deepest level that is still indented. */
export const maxVisualDepth = (width: number, { insetPerLevel, minRowWidth }: Indentation): number =>
  Math.max(1, Math.round((width - minRowWidth) / insetPerLevel));

/** No deeper than a child of the row above, and not so shallow that the row below would lose its parent. */
export function depthLimits({ previous, next }: DropPlace): { min: number; max: number } {
  if (!previous) return { min: 0, max: 0 };
  const min = next?.depth ?? 0;
  return { min, max: Math.max(min, previous.depth + (previous.hidesChildren ? 0 : 1)) };
}

/** Where a row of this depth would land after the pointer's way sideways, and whether it is pushed beyond that. */
export function targetDepth(place: DropPlace, depth: number, travel: number, { insetPerLevel }: Indentation) {
  const { min, max } = depthLimits(place);
  const desired = depth + Math.round(travel / insetPerLevel);
  return { depth: Math.max(min, Math.min(desired, max)), isPushedDeeper: desired > max };
}
