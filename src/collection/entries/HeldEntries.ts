import { sumBy } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import { firstIndexWhere } from '@/shared/firstIndexWhere';
import { Stretches } from './Stretches';

export interface Page {
  skip: number;
  listEntries: Entry[];
  filteredTotal: number;
}

type OpenGap = { index: number; size: number };

/**
 * The loaded parts of a long sorted list of entries, with gaps between them. Where there is no gap, no entry is
 * missing. Pages and changes are placed by comparing entries and not by their positions, so a wrong count can only make
 * a gap too long or too short, but never lose or double an entry.
 */
export class HeldEntries {
  #entries: Entry[] = [];
  #gaps: OpenGap[] = [];
  readonly #byUuid = new Map<string, Entry>();

  constructor(private readonly compare: (a: Entry, b: Entry) => number) {}

  get hasGaps(): boolean {
    return this.#gaps.length > 0;
  }

  snapshot(): Stretches<Entry> {
    return new Stretches(this.#entries.slice(), structuredClone(this.#gaps));
  }

  /** -1 for an entry that is not held. */
  indexOf(uuid: string): number {
    const entry = this.#byUuid.get(uuid);
    return entry ? this.#placeOf(entry) : -1;
  }

  /** False when it was not held. */
  remove(uuid: string): boolean {
    const index = this.indexOf(uuid);
    if (index < 0) return false;
    this.#byUuid.delete(uuid);
    this.#entries.splice(index, 1);
    const [before, after] = [this.#gapAt(index), this.#gapAt(index + 1)];
    if (before && after) {
      before.size += after.size;
      this.#gaps.splice(this.#gaps.indexOf(after), 1);
    }
    for (const gap of this.#gaps) if (gap.index > index) gap.index--;
    return true;
  }

  /** Stores the newest version of an entry that belongs to this list. False when it was not loaded before. */
  put(entry: Entry, isNew: boolean): boolean {
    const before = this.#byUuid.get(entry.uuid);
    if (before && this.compare(before, entry) === 0) {
      this.#entries[this.#placeOf(before)] = entry;
      this.#byUuid.set(entry.uuid, entry);
      return true;
    }
    const wasHeld = this.remove(entry.uuid);
    const index = this.#placeOf(entry);
    const gap = this.#gapAt(index);
    if (!gap) {
      this.#entries.splice(index, 0, entry);
      this.#byUuid.set(entry.uuid, entry);
      for (const later of this.#gaps) if (later.index > index) later.index++;
    } else if (wasHeld || isNew) gap.size++;
    return wasHeld;
  }

  /**
   * Replaces everything between the page's first and last entry by the page, and adjusts the sizes of the gaps around
   * it.
   */
  take({ skip, listEntries, filteredTotal }: Page): void {
    const page = listEntries.toSorted(this.compare);
    const [first, last] = [page[0], page.at(-1)];
    const following = filteredTotal - skip - page.length;
    const isFirstAnswer = this.#entries.length === 0;
    for (const entry of page) {
      const held = this.#byUuid.get(entry.uuid);
      if (held && this.compare(held, entry) !== 0) this.remove(entry.uuid);
    }
    if (!first || !last) {
      if (isFirstAnswer) this.#gaps = filteredTotal > 0 ? [{ index: 0, size: filteredTotal }] : [];
      return resize(this.#gaps.toReversed(), filteredTotal - this.#entries.length);
    }
    if (isFirstAnswer) this.#gaps = [{ index: 0, size: 1 }];

    const entries = this.#entries;
    const start = skip === 0 ? 0 : this.#placeOf(first);
    const end = following <= 0 ? entries.length : firstIndexWhere(entries, held => this.compare(held, last) > 0);
    const growth = page.length - (end - start);
    const above = skip === 0 ? [] : this.#gaps.filter(gap => gap.index <= start);
    const below = (following <= 0 ? [] : this.#gaps.filter(gap => gap.index >= end)).map(({ index, size }) => ({
      index: index + growth,
      size,
    }));
    resize(above.toReversed(), skip - start);
    resize(below, following - (entries.length - end));

    for (const { uuid } of entries.slice(start, end)) this.#byUuid.delete(uuid);
    for (const entry of page) this.#byUuid.set(entry.uuid, entry);
    this.#entries = entries.slice(0, start).concat(page, entries.slice(end));
    this.#gaps = [...above, ...below];
  }

  #placeOf(entry: Entry): number {
    return firstIndexWhere(this.#entries, held => this.compare(held, entry) >= 0);
  }

  #gapAt(index: number): OpenGap | undefined {
    return this.#gaps.find(gap => gap.index === index);
  }
}

/**
 * Changes the sizes of the gaps so that they add up to `sum`, beginning with the first gap. None is closed: only a
 * loaded page shows that nothing is missing.
 */
function resize(gaps: OpenGap[], sum: number): void {
  let surplus = sumBy(gaps, gap => gap.size) - sum;
  for (const gap of gaps) {
    const cut = Math.min(surplus, gap.size - 1);
    gap.size -= cut;
    surplus -= cut;
  }
}
