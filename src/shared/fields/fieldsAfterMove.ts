import { moveObjectInArrayInFrontOfAnchor } from '../arrays';
import type { Element } from '../records/element';

/** A list's fields in their new order. The primary field comes first, also where no field is named to stand above. */
export function fieldsAfterMove(
  fields: readonly Element[],
  moved: number,
  anchor: number | null | undefined,
): Element[] {
  const order = [...fields];
  moveObjectInArrayInFrontOfAnchor(order, moved, anchor);
  return order.sort((a, b) => Number(b.isPrimary) - Number(a.isPrimary));
}
