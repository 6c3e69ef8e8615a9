import { firstIndexWhere } from '@/shared/firstIndexWhere';
import { Stretches, type Gap } from '@/collection/entries/Stretches';
import type { Entry } from '@/shared/records/entry';

interface Kept {
  entry: Entry;
  /**
   * The older version of the entry, whose place in the order the row keeps. A new entry has none, and stands at the
   * end.
   */
  sortedAs?: Entry;
  /** The row above. It tells whether this one stands before or after a gap of rows that are not loaded. */
  above?: string;
}

type Compare = (a: Entry, b: Entry) => number;

/**
 * Keeps changed rows where they are instead of sorting them in anew, so that a row does not move away while somebody
 * edits it.
 */
export class KeptPlaces {
  readonly #kept = new Map<string, Kept>();

  constructor(private readonly compare: Compare) {}

  get size(): number {
    return this.#kept.size;
  }

  /** Puts a new entry, or one that now passes the filter, at the end. */
  add(entry: Entry): void {
    this.#kept.set(entry.uuid, { ...this.#kept.get(entry.uuid), entry });
  }

  /** Keeps the place of an entry that has changed. `shown` is the version in the table, `above` the row above it. */
  change(entry: Entry, shown: Entry, above: Entry | undefined): void {
    const kept = this.#kept.get(entry.uuid);
    if (kept) kept.entry = entry;
    else if (this.compare(shown, entry) !== 0)
      this.#kept.set(entry.uuid, { entry, sortedAs: shown, above: above?.uuid });
  }

  drop(uuid: string): void {
    this.#kept.delete(uuid);
  }

  clear(): void {
    this.#kept.clear();
  }

  /** Turns the entries in their sorted order into the rows to show. */
  applyTo({ items, gaps }: Stretches<Entry>): Stretches<Entry> {
    if (this.#kept.size === 0) return new Stretches(items, gaps);
    const missing = new Map(gaps.map(({ index, size }) => [index, size]));
    const held = new Set(items.map(({ uuid }) => uuid));
    for (const { entry } of this.#kept.values()) {
      if (held.has(entry.uuid)) continue;
      // By the order, this entry belongs into a gap. As it is shown elsewhere, the gap is one smaller.
      const index = firstIndexWhere(items, other => this.compare(other, entry) >= 0);
      missing.set(index, (missing.get(index) ?? 0) - 1);
    }

    const all = [...this.#kept.values()];
    const waiting = all
      .filter((kept): kept is Required<Kept> => !!kept.sortedAs)
      .sort((a, b) => this.compare(a.sortedAs, b.sortedAs));
    const rows: Entry[] = [];
    const openGaps: Gap[] = [];
    const takeWhile = (isNext: (kept: Required<Kept>) => boolean) => {
      while (waiting[0] && isNext(waiting[0])) rows.push(waiting.shift()!.entry);
    };
    for (let index = 0; index <= items.length; index++) {
      const size = missing.get(index) ?? 0;
      if (size > 0) {
        takeWhile(({ above }) => above === rows.at(-1)?.uuid);
        const last = openGaps.at(-1);
        if (last?.index === rows.length) openGaps[openGaps.length - 1] = { index: rows.length, size: last.size + size };
        else openGaps.push({ index: rows.length, size });
      }
      const item = items[index];
      if (!item || this.#kept.has(item.uuid)) continue;
      takeWhile(({ sortedAs }) => this.compare(sortedAs, item) < 0);
      rows.push(item);
    }
    takeWhile(() => true);
    for (const { entry, sortedAs } of all) if (!sortedAs) rows.push(entry);
    return new Stretches(rows, openGaps);
  }
}
