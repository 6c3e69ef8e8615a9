import type { Sequence } from '@/ui/scroll/Sequence';

export interface BadgeRow<Item> {
  index: number;
  /** Undefined where an item is not loaded yet. The last row may have fewer items. */
  items: (Item | undefined)[];
}

/**
 * Divides a sequence into rows. Each row is made when it is first read. After that it stays the same object, so that it
 * is not drawn again.
 */
export function badgeGrid<Item>(items: Sequence<Item>, badgesPerRow: number): Sequence<BadgeRow<Item>> {
  const rows = new Map<number, BadgeRow<Item>>();
  const length = badgesPerRow > 0 ? Math.ceil(items.length / badgesPerRow) : 0;
  return {
    length,
    at(index) {
      if (index < 0 || index >= length) return undefined;
      const first = index * badgesPerRow;
      const row = rows.get(index) ?? {
        index,
        items: Array.from({ length: Math.min(badgesPerRow, items.length - first) }, (_, at) => items.at(first + at)),
      };
      rows.set(index, row);
      return row;
    },
  };
}
