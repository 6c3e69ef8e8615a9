import type { SavedEntry } from '@/shared/records/entry';
import type { EntryOrder } from '@/shared/sorting/compileOrder';

/** Beyond this many changes, sorting anew is quicker than placing each. */
const mostChanges = 500;

/** A list's entries in one order. Changes are only noted, and worked in by binary search when the order is next read. */
export class KeptOrder {
  #sorted: SavedEntry[] | null = null;
  /** Each changed entry as it still stands in `#sorted`. */
  readonly #outdated = new Map<string, SavedEntry | undefined>();

  constructor(
    private readonly order: EntryOrder,
    private readonly entries: ReadonlyMap<string, SavedEntry>,
  ) {}

  note(uuid: string, before: SavedEntry | undefined): void {
    if (!this.#sorted || this.#outdated.has(uuid)) return;
    this.#outdated.set(uuid, before);
    if (this.#outdated.size <= mostChanges) return;
    this.#sorted = null;
    this.#outdated.clear();
  }

  read(): readonly SavedEntry[] {
    const sorted = (this.#sorted ??= this.order.sort(this.entries.values()));
    for (const [uuid, before] of this.#outdated) {
      const entry = this.entries.get(uuid);
      if (before) sorted.splice(this.#placeOf(before, sorted), 1);
      if (entry) sorted.splice(this.#placeOf(entry, sorted), 0, entry);
    }
    this.#outdated.clear();
    return sorted;
  }

  #placeOf(entry: SavedEntry, sorted: SavedEntry[]): number {
    let [low, high] = [0, sorted.length];
    while (low < high) {
      const middle = (low + high) >>> 1;
      if (this.order.compare(sorted[middle]!, entry) < 0) low = middle + 1;
      else high = middle;
    }
    return low;
  }
}
