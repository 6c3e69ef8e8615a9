import { compareIdentity } from '../entries/entryOrder';
import type { Entry } from '../records/entry';
import {
  getListEntrySortingHandler,
  type OrderBy,
  type SortingHandler,
  type SortingScope,
  type SortKey,
} from './getListEntrySortingHandler';

/** A total order: after the criteria come `id` and `uuid`, so two entries are equal only when they are the same. */
export interface EntryOrder {
  keysOf(entry: Entry): SortKey[];
  compareKeys(a: readonly SortKey[], b: readonly SortKey[]): number;
  /** For a binary search. It finds the keys anew at each call; `sort` finds them once. */
  compare(a: Entry, b: Entry): number;
  /** A new array. */
  sort<T extends Entry>(entries: Iterable<T>): T[];
}

/** Without criteria (null) the manual order; with an empty list of them the order of the ids. */
export const compileOrder = (orderBy: OrderBy, scope: SortingScope): EntryOrder =>
  orderOfHandler(getListEntrySortingHandler({ orderBy, ...scope }));

export function orderOfHandler(handler: SortingHandler): EntryOrder {
  const functions = [...handler.functions, (entry: Entry) => entry.id ?? null, (entry: Entry) => entry.uuid];
  const signs = functions.map((_, index) => (handler.directions[index] === 'desc' ? -1 : 1));
  const keysOf = (entry: Entry) => functions.map(keyOf => keyOf(entry));

  function compareKeys(a: readonly SortKey[], b: readonly SortKey[]) {
    for (let index = 0; index < signs.length; index++) {
      const order = compareKey(a[index] ?? null, b[index] ?? null);
      if (order !== 0) return order * signs[index]!;
    }
    return 0;
  }

  function compare(a: Entry, b: Entry) {
    for (let index = 0; index < signs.length; index++) {
      const keyOf = functions[index]!;
      const order = compareKey(keyOf(a), keyOf(b));
      if (order !== 0) return order * signs[index]!;
    }
    return 0;
  }

  // Positions are sorted, over one column of keys for each criterion.
  function sort<T extends Entry>(unsorted: Iterable<T>) {
    const entries = [...unsorted];
    const compareAt = handler.functions.reduceRight<(a: number, b: number) => number>(
      (compareFurther, keyOf, index) => {
        const keys = entries.map(entry => keyOf(entry));
        const sign = signs[index]!;
        if (keys.every(key => typeof key === 'string'))
          return (a, b) => (keys[a] === keys[b] ? compareFurther(a, b) : keys[a]! < keys[b]! ? -sign : sign);
        if (!keys.every(key => typeof key === 'number'))
          return (a, b) => compareKey(keys[a]!, keys[b]!) * sign || compareFurther(a, b);
        const numbers = new Float64Array(keys);
        return (a, b) => (numbers[a] === numbers[b] ? compareFurther(a, b) : numbers[a]! < numbers[b]! ? -sign : sign);
      },
      (a, b) => compareIdentity(entries[a]!, entries[b]!),
    );
    return entries
      .map((_, position) => position)
      .sort(compareAt)
      .map(position => entries[position]!);
  }

  return { keysOf, compareKeys, compare, sort };
}

function compareKey(a: SortKey, b: SortKey): number {
  if (a === b) return 0;
  if (a === null || b === null) return a === null ? 1 : -1;
  // Lists that are sorted together may give keys of different kinds, which `<` would leave without an order.
  if (typeof a !== typeof b) return typeof a < typeof b ? -1 : 1;
  return a < b ? -1 : 1;
}
