/** In px. With less, a bar and its neighbours cannot be told apart. */
const LEAST_TIMELINE = 240;

export interface ColumnWish {
  key: string;
  width: number;
  /** A column can be this narrow. */
  leastWidth: number;
}

/**
 * The widths of the columns that have room beside the timeline, which would otherwise lie below them for good. The
 * first wishes are the most important. The last that still has room may get narrower, and the others are left out.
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
