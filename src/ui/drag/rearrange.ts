import { itemAt, type Sequence } from '../scroll/Sequence';
import type { Place } from './dragTypes';

export function isSamePlace<Item, Id>(a: Place<Item, Id>, b: Place<Item, Id>): boolean {
  return a.container === b.container && a.index === b.index;
}

/** The index of the first match, or -1. The likely indexes are tried first, so that long lists need no search. */
export function findNear<Item>(items: Sequence<Item>, likely: number[], matches: (item: Item) => boolean): number {
  const isAt = (index: number) => {
    const item = itemAt(items, index);
    return item !== undefined && matches(item);
  };
  const guessed = likely.find(isAt);
  if (guessed !== undefined) return guessed;
  for (let index = 0; index < items.length; index++) if (isAt(index)) return index;
  return -1;
}

/** A view, not a copy. An index of -1 leaves everything in. */
export function without<Item>(items: Sequence<Item>, index: number): Sequence<Item> {
  return index < 0 ? items : { length: items.length - 1, at: at => items.at(at < index ? at : at + 1) };
}

/** A view, not a copy. */
export function withItem<Item>(items: Sequence<Item>, index: number, item: Item): Sequence<Item> {
  const place = Math.min(index, items.length);
  return { length: items.length + 1, at: at => (at === place ? item : items.at(at < place ? at : at - 1)) };
}

export function toArray<Item>(items: Sequence<Item>): Item[] {
  return Array.from({ length: items.length }, (_, index) => items.at(index)).filter(item => item !== undefined);
}
