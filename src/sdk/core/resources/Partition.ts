import { rulesOf, type Key, type Table, type TableName } from './tables';

type Indexes = Map<string, Map<Key, Key>>;
type Bounds = { lowest: number; highest: number };

const noBounds = (): Bounds => ({ lowest: Infinity, highest: -Infinity });

function widen(bounds: Bounds, item: unknown): void {
  const place = Number((item as { sortOrder?: unknown } | null)?.sortOrder ?? NaN);
  if (!Number.isFinite(place)) return;
  bounds.lowest = Math.min(bounds.lowest, place);
  bounds.highest = Math.max(bounds.highest, place);
}

/** One collection's records in two layers. Most indexes are built when first asked for, then kept. */
export class Partition {
  readonly rules: Table;
  /** The server's records. */
  readonly base = new Map<Key, unknown>();
  /** Only the records that waiting actions touch; null for a deleted one. */
  readonly over = new Map<Key, unknown>();
  /** For a removed key, the `updated_at` that a record must reach to be taken in again. */
  readonly removed = new Map<Key, string>();
  isKnown = false;
  revision = 0;
  readonly #indexes: Indexes = new Map();
  /** Kept until `over` is emptied. */
  readonly #indexesOfOver: Indexes = new Map();
  #bounds = noBounds();

  constructor(
    readonly table: TableName,
    readonly scope: number,
  ) {
    this.rules = rulesOf(table);
    for (const name of this.rules.eagerIndexes ?? []) this.#index(name);
  }

  shown(key: Key): unknown {
    const own = this.over.get(key);
    return own === undefined ? this.base.get(key) : (own ?? undefined);
  }

  *shownValues(): IterableIterator<unknown> {
    for (const [key, item] of this.base) {
      const own = this.over.get(key);
      if (own !== null) yield own ?? item;
    }
    for (const [key, item] of this.over) if (item !== null && !this.base.has(key)) yield item;
  }

  get shownSize(): number {
    let size = this.base.size;
    for (const [key, item] of this.over) size += Number(item !== null) - Number(this.base.has(key));
    return size;
  }

  putInBase(key: Key, item: unknown): void {
    this.revision++;
    if (item === undefined) {
      this.base.delete(key);
      return;
    }
    this.base.set(key, item);
    widen(this.#bounds, item);
    for (const [name, index] of this.#indexes) this.#addTo(index, name, key, item);
  }

  /** Without an item, the server's record shows again. */
  putOver(key: Key, item: unknown): void {
    if (item === undefined) this.over.delete(key);
    else this.over.set(key, item);
    for (const [name, index] of this.#indexesOfOver) this.#addTo(index, name, key, item);
  }

  emptyOver(): void {
    this.over.clear();
    this.#indexesOfOver.clear();
  }

  find(name: string, value: Key, withOver: boolean): unknown {
    // An index is only ever added to, so what it names is checked.
    const matches = (item: unknown) => item != null && this.#indexValue(name, item) === value;
    const keyOver = withOver ? this.#index(name, this.#indexesOfOver, this.over).get(value) : undefined;
    if (keyOver !== undefined && matches(this.over.get(keyOver))) return this.over.get(keyOver);
    const key = this.#index(name).get(value);
    if (key === undefined) return undefined;
    const item = withOver ? this.shown(key) : this.base.get(key);
    return matches(item) ? item : undefined;
  }

  /** The limits stay when a record leaves. A place beyond limits that are too wide is still the first or last. */
  sortOrderBounds(withOver: boolean): Bounds | null {
    const bounds = { ...this.#bounds };
    if (withOver) for (const item of this.over.values()) widen(bounds, item);
    return bounds.lowest <= bounds.highest ? bounds : null;
  }

  empty(): void {
    for (const map of [this.base, this.removed, ...this.#indexes.values()]) map.clear();
    this.emptyOver();
    this.#bounds = noBounds();
    this.isKnown = false;
    this.revision++;
  }

  #index(name: string, indexes = this.#indexes, items = this.base): Map<Key, Key> {
    let index = indexes.get(name);
    if (!index) {
      index = new Map();
      for (const [key, item] of items) this.#addTo(index, name, key, item);
      indexes.set(name, index);
    }
    return index;
  }

  #addTo(index: Map<Key, Key>, name: string, key: Key, item: unknown): void {
    const value = item == null ? null : this.#indexValue(name, item);
    if (value != null) index.set(value, key);
  }

  #indexValue(name: string, item: unknown): Key | null | undefined {
    const read = this.rules.indexes?.[name];
    if (!read) throw new Error(`The table ${this.table} has no index ${name}.`);
    return read(item);
  }
}
