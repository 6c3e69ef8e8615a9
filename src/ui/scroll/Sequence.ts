/** What long lists are read through. An array is one; so is a view that reorders an array without copying it. */
export interface Sequence<Item> {
  readonly length: number;
  /** Undefined for an item that is not loaded yet. */
  at(index: number): Item | undefined;
}

/** Unlike `at`, never counts from the end. */
export const itemAt = <Item>(items: Sequence<Item>, index: number) => (index < 0 ? undefined : items.at(index));
