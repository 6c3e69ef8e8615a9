import { moveObjectInArrayInFrontOfAnchor } from '@/shared/arrays';
import type { WritableCollection } from '../../core/resources/Data';

interface Placement<Item> {
  key: keyof Item;
  moved: unknown;
  /** The item directly above the new place; with none, or one that is not there, the moved item goes first. */
  anchor: unknown;
  firstNumber: number;
}

/** Moves one of the ordered items, and numbers them all anew. */
export function placeBelow<Item extends { sortOrder: number }>(
  collection: Pick<WritableCollection<Item>, 'set'>,
  ordered: Item[],
  { key, moved, anchor, firstNumber }: Placement<Item>,
): void {
  moveObjectInArrayInFrontOfAnchor(ordered, moved, anchor, key);
  ordered.forEach((item, index) => collection.set({ ...item, sortOrder: firstNumber + index }));
}
