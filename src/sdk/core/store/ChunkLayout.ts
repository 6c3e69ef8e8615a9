import type { Partition } from '../resources/Partition';
import type { Key } from '../resources/tables';
import { entryOf } from '../resources/entryOf';

/** Reading takes its time by the number of rows far more than by their bytes. */
const CHUNK_SIZE = 256;

/** The keys of some chunks, by the chunks' indexes. */
export type ChunkKeys = Map<number, Key[]>;

/** Which stored chunk holds which records of one collection. */
export class ChunkLayout {
  readonly #chunks: Key[][] = [];
  readonly #chunkOf = new Map<Key, number>();
  /** The collection's flag as it is stored. */
  isKnown = false;

  constructor(private readonly partition: Partition) {}

  has(key: Key): boolean {
    return this.#chunkOf.has(key);
  }

  /** The chunks to write for these changed keys. New records lie together, in the first chunks that have room. */
  plan(changed: Iterable<Key>): ChunkKeys {
    const { base, rules, isKnown } = this.partition;
    const plan: ChunkKeys = new Map();
    const rewrite = (index: number) =>
      entryOf(plan, index, () => (this.#chunks[index] ?? []).filter(key => base.has(key)));
    let open = 0;
    for (const key of changed) {
      const index = this.#chunkOf.get(key);
      if (index !== undefined) rewrite(index);
      else if (base.has(key)) {
        while ((plan.get(open) ?? this.#chunks[open] ?? []).length >= (rules.chunkSize ?? CHUNK_SIZE)) open++;
        rewrite(open).push(key);
      }
    }
    if (isKnown !== this.isKnown) rewrite(0);
    return plan;
  }

  /** The chunks to write so that nothing of the collection is left. */
  planRemoval(): ChunkKeys {
    const plan: ChunkKeys = new Map(this.isKnown ? [[0, []]] : []);
    this.#chunks.forEach((keys, index) => keys.length && plan.set(index, []));
    return plan;
  }

  /** Notes what the store now holds, and returns the keys that it no longer holds. */
  update(stored: ChunkKeys): Key[] {
    const former = [...stored.keys()].flatMap(index => this.#chunks[index] ?? []);
    for (const key of former) this.#chunkOf.delete(key);
    for (const [index, keys] of stored) {
      this.#chunks[index] = keys;
      for (const key of keys) this.#chunkOf.set(key, index);
    }
    return former.filter(key => !this.#chunkOf.has(key));
  }
}
