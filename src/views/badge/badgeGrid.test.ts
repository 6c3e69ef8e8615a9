import { expect, test } from 'vitest';
import { toArray } from '@/ui/drag/rearrange';
import { badgeGrid } from './badgeGrid';

test.each([
  [7, 3, [3, 3, 1]],
  [6, 3, [3, 3]],
  [5, 0, []],
  [0, 3, []],
])('%i cards, %i to a row, fill rows of %j', (count, badgesPerRow, lengths) => {
  const items = Array.from({ length: count }, (_, index) => index);
  const rows = toArray(badgeGrid(items, badgesPerRow));
  expect(rows.map(row => row.items.length)).toEqual(lengths);
  expect(rows.flatMap(row => row.items)).toEqual(badgesPerRow ? items : []);
});
