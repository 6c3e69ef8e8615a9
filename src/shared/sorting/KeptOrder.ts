import type { Entry } from '../records/entry';
import type { EntryOrder } from './compileOrder';

/** Beyond this many changes, one pass over all is quicker than placing each. */
const mostPlacements = 300;

/** Entries in one order. Changes are only noted, and worked in when the order is next read. */
export class KeptOrder<T extends Entry> {
  #sorted: T[] | null = null;
  /** By uuid: each changed entry as it still stands in `#sorted`, and as it is now. */
  readonly #changes = new Map<string, { before: T | undefined; now: T | undefined }>();

  constructor(
    private readonly order: EntryOrder,
    private readonly entries: { values(): Iterable<T> },
  ) {}

  get isBuilt(): boolean {
    return this.#sorted !== null;
  }

  /** Undefined stands for an entry that was, or is, not among them. */
  note(before: T | undefined, now: T | undefined): void {
    const uuid = (now ?? before)?.uuid;
    if (!this.#sorted || uuid === undefined) return;
    this.#changes.set(uuid, { before, ...this.#changes.get(uuid), now });
  }

  /** Valid until the next read. */
  read(): readonly T[] {
    this.#sorted ??= this.order.sort(this.entries.values());
    if (this.#changes.size > mostPlacements) this.#sorted = this.#merged(this.#sorted);
    else this.#place(this.#sorted);
    this.#changes.clear();
    return this.#sorted;
  }

  #place(sorted: T[]): void {
    for (const { before, now } of this.#changes.values()) {
      if (before) sorted.splice(this.#placeOf(before, sorted), 1);
      if (now) sorted.splice(this.#placeOf(now, sorted), 0, now);
    }
  }

  #merged(sorted: T[]): T[] {
    const arriving = this.order.sort([...this.#changes.values()].flatMap(({ now }) => now ?? []));
    const merged: T[] = [];
    let next = 0;
    for (const entry of sorted) {
      if (this.#changes.has(entry.uuid)) continue;
      while (next < arriving.length && this.order.compare(arriving[next]!, entry) < 0) merged.push(arriving[next++]!);
      merged.push(entry);
    }
    return merged.concat(arriving.slice(next));
  }

  #placeOf(entry: T, sorted: T[]): number {
    let [low, high] = [0, sorted.length];
    while (low < high) {
      const middle = (low + high) >>> 1;
      if (this.order.compare(sorted[middle]!, entry) < 0) low = middle + 1;
      else high = middle;
    }
    return low;
  }
}
