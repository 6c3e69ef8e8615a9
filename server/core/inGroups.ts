/** Neighbours stay together, in their order, as long as they weigh no more than `most`. A single one may weigh more. */
export function inGroups<Item>(
  items: readonly Item[],
  most: number,
  weigh: (item: Item, index: number) => number,
): Item[][] {
  const groups: Item[][] = [];
  let room = 0;
  for (const [index, item] of items.entries()) {
    const weight = weigh(item, index);
    if (!groups.length || weight > room) {
      groups.push([]);
      room = most;
    }
    groups.at(-1)!.push(item);
    room -= weight;
  }
  return groups;
}
