import { mergeOrder } from './mergeOrder';

/**
 * One list of records in three versions, each by key: as it is held, as an edit has left it, and as that edit found it.
 */
export class Versions<Item> {
  readonly held: Map<string, Item>;
  readonly edited: Map<string, Item>;
  readonly base: Map<string, Item>;

  /** Records of the same name are told apart by their order. */
  constructor(held: readonly Item[], edited: readonly Item[], base: readonly Item[], nameOf: (item: Item) => unknown) {
    const byKey = (items: readonly Item[]) => {
      const counts = new Map<unknown, number>();
      return new Map(
        items.map(item => {
          const name = nameOf(item);
          counts.set(name, (counts.get(name) ?? 0) + 1);
          return [`${counts.get(name)} ${name}`, item];
        }),
      );
    };
    [this.held, this.edited, this.base] = [byKey(held), byKey(edited), byKey(base)];
  }

  mergedKeys(): string[] {
    return mergeOrder([...this.held.keys()], [...this.edited.keys()], [...this.base.keys()]);
  }
}
