import { isEqual } from 'es-toolkit';
import type { Change } from './Data';
import { entryOf } from './entryOf';
import type { Partition } from './Partition';
import type { Key } from './tables';

/** Sorts after every time. */
const NEVER = '~';

const stampsOf = (item: unknown) => (item ?? {}) as { updated_at?: string; deprecated_at?: string | null };

/** One uninterrupted change of the state: does the writes, and knows afterwards what looks different. */
export class Step {
  /** The keys whose server record changed; a partition without keys only became known or unknown. */
  readonly written = new Map<Partition, Set<Key>>();
  readonly #shownBefore = new Map<Partition, Map<Key, unknown>>();
  #undo: (() => void)[] = [];

  /**
   * `overlaid` holds the partitions whose upper layer is in use, from step to step. `latestTime` is the last that the
   * server is known to have given.
   */
  constructor(
    private readonly overlaid: Set<Partition>,
    private readonly latestTime: string = NEVER,
  ) {}

  /** All of the function's writes or, if it throws, none. */
  attempt(write: () => void): void {
    this.#undo = [];
    try {
      write();
    } catch (error) {
      for (const undo of this.#undo.reverse()) undo();
      throw error;
    }
  }

  /** `item` is undefined to delete. */
  layOver(partition: Partition, key: Key, item: unknown): void {
    const { over, rules } = partition;
    const before = over.get(key);
    this.#remember(partition, key);
    this.#undo.push(() => partition.putOver(key, before));
    const isGone = item === undefined || (!rules.keepsTrash && stampsOf(item).deprecated_at);
    partition.putOver(key, isGone ? null : Object.freeze(item));
    this.overlaid.add(partition);
  }

  emptyOver(): void {
    for (const partition of this.overlaid) {
      for (const key of partition.over.keys()) this.#remember(partition, key);
      partition.emptyOver();
    }
    this.overlaid.clear();
  }

  takeIn(partition: Partition, key: Key, item: unknown): void {
    const { base, removed, rules } = partition;
    const { updated_at: time, deprecated_at: trashed } = stampsOf(item);
    const current = base.get(key);
    const heldTime = current === undefined ? removed.get(key) : stampsOf(current).updated_at;
    if (!rules.isUnstamped && time && heldTime && time < heldTime) return;
    if (trashed && !rules.keepsTrash) this.takeOut(partition, key, time);
    else if (current === undefined || !isEqual(current, item)) this.put(partition, key, Object.freeze(item));
  }

  /**
   * No version older than the removed one is taken in afterwards. A record that was deleted for good comes back only if
   * the server has gone back to a backup, and some device still had to save it.
   */
  takeOut(partition: Partition, key: Key, trashedAt?: string): void {
    const time = partition.rules.deletesForGood
      ? this.latestTime
      : (trashedAt ?? stampsOf(partition.base.get(key)).updated_at);
    if (time && !partition.removed.has(key)) this.#undo.push(() => partition.removed.delete(key));
    if (time) partition.removed.set(key, time);
    if (partition.base.has(key)) this.put(partition, key, undefined);
    // An answer that is on its way may still hold the record. The new revision makes `refresh` ask again.
    else partition.revision++;
  }

  /** Writes the server's layer without any rule. */
  put(partition: Partition, key: Key, item: unknown): void {
    const before = partition.base.get(key);
    this.#remember(partition, key);
    this.#undo.push(() => partition.putInBase(key, before));
    partition.putInBase(key, item);
    entryOf(this.written, partition, () => new Set()).add(key);
  }

  setKnown(partition: Partition, isKnown: boolean): void {
    if (partition.isKnown === isKnown) return;
    this.#undo.push(() => (partition.isKnown = !isKnown));
    partition.isKnown = isKnown;
    entryOf(this.written, partition, () => new Set());
  }

  changes(): Change[] {
    const changes: Change[] = [];
    for (const [partition, records] of this.#shownBefore) {
      for (const [key, old] of records) {
        const now = partition.shown(key);
        if (old === now) continue;
        if (old === undefined || !isEqual(old, now)) {
          changes.push({ table: partition.table, scope: partition.scope, old, new: now } as Change);
        } else if (partition.over.has(key)) {
          // The replay has made an equal record. The former object stays, so that comparing by identity still works.
          partition.over.set(key, old);
        }
      }
    }
    return changes;
  }

  #remember(partition: Partition, key: Key): void {
    const records = entryOf(this.#shownBefore, partition, () => new Map());
    if (!records.has(key)) records.set(key, partition.shown(key));
  }
}
