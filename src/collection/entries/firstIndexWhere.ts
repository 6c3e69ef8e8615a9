/** A binary search: the test must hold for all items from some index on. The length when it holds for none. */
export function firstIndexWhere<Item>(items: readonly Item[], test: (item: Item) => boolean, from = 0): number {
  let [low, high] = [from, items.length];
  while (low < high) {
    const middle = (low + high) >>> 1;
    if (test(items[middle]!)) high = middle;
    else low = middle + 1;
  }
  return low;
}
