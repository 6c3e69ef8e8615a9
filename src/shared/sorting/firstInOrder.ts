import type { Entry } from '../records/entry';
import type { EntryOrder } from './compileOrder';
import type { SortKey } from './getListEntrySortingHandler';

/** The first `count` entries in their order, without sorting the rest. */
export function firstInOrder<T extends Entry>(entries: readonly T[], order: EntryOrder, count: number): T[] {
  if (count === 0) return [];
  if (entries.length <= 4 * count) return order.sort(entries).slice(0, count);

  // The best so far, as a heap with the worst of them on top. An array in falling order is such a heap.
  const keyed = (entry: T): { entry: T; keys: SortKey[] } => ({ entry, keys: order.keysOf(entry) });
  const heap = order.sort(entries.slice(0, count)).reverse().map(keyed);
  for (let index = count; index < entries.length; index++) {
    if (order.compare(entries[index]!, heap[0]!.entry) > 0) continue;
    const sinking = keyed(entries[index]!);
    let place = 0;
    for (let child = 1; child < count; child = 2 * place + 1) {
      if (child + 1 < count && order.compareKeys(heap[child + 1]!.keys, heap[child]!.keys) > 0) child++;
      if (order.compareKeys(heap[child]!.keys, sinking.keys) < 0) break;
      heap[place] = heap[child]!;
      place = child;
    }
    heap[place] = sinking;
  }
  return order.sort(heap.map(({ entry }) => entry));
}
