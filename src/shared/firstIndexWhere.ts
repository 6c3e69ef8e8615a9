/**
 * Finds the first item that passes the test by a binary search. All items after it must pass too. If none passes, the
 * result is the length.
 */
export function firstIndexWhere<Item>(items: readonly Item[], test: (item: Item) => boolean, from = 0): number {
  let [low, high] = [from, items.length];
  while (low < high) {
    const middle = (low + high) >>> 1;
    if (test(items[middle]!)) high = middle;
    else low = middle + 1;
  }
  return low;
}
