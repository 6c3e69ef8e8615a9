/** In px. With less, a bar and its neighbours cannot be told apart. */
const LEAST_TIMELINE = 240;

export interface ColumnWish {
  key: string;
  width: number;
  /** A column can be this narrow. */
  leastWidth: number;
}

/**
 * The widths of those columns that fit beside the timeline. The first wishes are the most important. The last column
 * that still fits may get narrower than wished, and those after it are left out: they could not be scrolled into view.
 */
export function fitColumns(wishes: readonly ColumnWish[], paneWidth: number): Map<string, number> {
  let room = paneWidth - LEAST_TIMELINE;
  const widths = new Map<string, number>();
  for (const { key, width, leastWidth } of wishes) {
    if (room < leastWidth) break;
    widths.set(key, Math.min(width, room));
    room -= widths.get(key)!;
  }
  return widths;
}

/**
 * The new order of the columns that are shown, with those that are left out. These keep their places, but come after all
 * for which the order decides whether there is room: otherwise they would take it from the column that was moved.
 */
export function withLeftOut<Field extends { uuid: string; isPrimary?: boolean }>(
  shown: readonly Field[],
  all: readonly Field[],
): Field[] {
  const order = [...shown];
  for (const [place, field] of all.entries()) {
    if (shown.some(({ uuid }) => uuid === field.uuid)) continue;
    order.splice(Math.max(place, order.findLastIndex(other => !other.isPrimary) + 1), 0, field);
  }
  return order;
}
