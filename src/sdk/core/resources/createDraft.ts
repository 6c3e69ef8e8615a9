/*
 * Gives every table one interface for reading and writing a `Partition`, in one of two layers:
 * `server` works on the base records, `shown` on those records with the overlay on top. Reads go
 * straight to the partition. Writes go through the `Step` that `step()` returns at that moment, so
 * they work only while a step is running. `createDraft` binds the layer to each table name and
 * gives the member the shape that the table's kind calls for.
 */
import type { Draft, WritableCollection, WritableSingle } from './Data';
import type { Partition } from './Partition';
import type { Step } from './Step';
import { rulesOf, SINGLE_KEY, tableNames, type Key, type TableName } from './tables';

export type Layer = 'server' | 'shown';

class LayerOfPartition implements WritableCollection<unknown> {
  readonly #isShown: boolean;

  constructor(
    private readonly partition: Partition,
    layer: Layer,
    private readonly step: () => Step,
  ) {
    this.#isShown = layer === 'shown';
  }

  get isKnown() {
    return this.partition.isKnown;
  }

  get revision() {
    return this.partition.revision;
  }

  get size() {
    return this.#isShown ? this.partition.shownSize : this.partition.base.size;
  }

  get(key: Key) {
    return this.#isShown ? this.partition.shown(key) : this.partition.base.get(key);
  }

  find(index: string, value: Key) {
    return this.partition.find(index, value, this.#isShown);
  }

  /**
   * With an empty overlay both layers hold the same records, so the base is walked directly and
   * the merge is skipped.
   */
  values() {
    return this.#isShown && this.partition.over.size ? this.partition.shownValues() : this.partition.base.values();
  }

  all() {
    const { order } = this.partition.rules;
    const items = [...this.values()];
    return order ? items.sort(order) : items;
  }

  sortOrderBounds() {
    return this.partition.sortOrderBounds(this.#isShown);
  }

  /**
   * The key is read from the item itself. Only null and undefined are refused, so the key 0 of a
   * `single` table passes.
   */
  set(item: unknown) {
    const key = this.partition.rules.keyOf(item);
    if (key == null) throw new Error(`A record of ${this.partition.table} has no key.`);
    if (this.#isShown) this.step().layOver(this.partition, key, item);
    else this.step().takeIn(this.partition, key, item);
  }

  /**
   * A shallow merge; an unknown key changes nothing. If `changes` alters the field that gives the
   * key, the result is stored under the new key and the old record stays.
   */
  patch(key: Key, changes: object) {
    const item = this.get(key);
    if (item) this.set({ ...item, ...changes });
  }

  delete(key: Key) {
    if (this.#isShown) this.step().layOver(this.partition, key, undefined);
    else this.step().takeOut(this.partition, key);
  }

  /**
   * The items are read to the end before anything is removed, so they may come from this same
   * collection. Of two items with one key the last wins. An empty input still marks the server
   * layer as known.
   */
  replace(items: Iterable<unknown>) {
    const next = new Map([...items].map(item => [this.partition.rules.keyOf(item), item]));
    this.#keepOnly(next);
    for (const item of next.values()) this.set(item);
    if (!this.#isShown) this.step().setKnown(this.partition, true);
  }

  forget() {
    this.#keepOnly(new Map());
    if (!this.#isShown) this.step().setKnown(this.partition, false);
  }

  #keepOnly(kept: Map<Key, unknown>) {
    // The keys are copied to an array first, because the loop changes the collection that they
    // come from.
    for (const key of Array.from(this.values(), this.partition.rules.keyOf)) {
      if (kept.has(key)) continue;
      if (this.#isShown) this.step().layOver(this.partition, key, undefined);
      else this.step().put(this.partition, key, undefined);
    }
  }
}

const asSingle = (collection: WritableCollection<unknown>): WritableSingle<unknown> => ({
  get: () => collection.get(SINGLE_KEY) ?? null,
  set: item => (item === null ? collection.delete(SINGLE_KEY) : collection.set(item)),
});

/** The typed face of all tables in one layer. `step` gives the step that is running, or throws. */
export function createDraft(
  layer: Layer,
  partitionOf: (table: TableName, scope: number) => Partition,
  step: () => Step,
): Draft {
  const members = tableNames.map(table => {
    const collection = (scope: number) => new LayerOfPartition(partitionOf(table, scope), layer, step);
    const { kind } = rulesOf(table);
    // `single` and `account` tables have one partition, at scope 0, fetched right here. The other
    // kinds stay functions that fetch theirs by list or holder id at each call.
    return [table, kind === 'single' ? asSingle(collection(0)) : kind === 'account' ? collection(0) : collection];
  });
  return Object.fromEntries(members) as Draft;
}
