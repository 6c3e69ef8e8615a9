/** Entries that are not loaded. The gap lies directly before the loaded entry at `index`, or at the very end. */
export interface Gap {
  readonly index: number;
  /**
   * At least 1. It is exact after an answer from the store, and an estimate after entries that are not loaded have
   * changed.
   */
  readonly size: number;
}

/** The loaded parts of a long list, at one moment. An index counts only loaded items, a position counts all. */
export class Stretches<Item> {
  readonly total: number;

  constructor(
    readonly items: readonly Item[] = [],
    readonly gaps: readonly Gap[] = [],
  ) {
    this.total = this.positionOf(items.length);
  }

  positionOf(index: number): number {
    return this.gaps.reduce((position, gap) => (gap.index <= index ? position + gap.size : position), index);
  }

  /** Undefined in a gap. */
  at(position: number): Item | undefined {
    let index = position;
    for (const gap of this.gaps) {
      if (index < gap.index) break;
      if (index < gap.index + gap.size) return undefined;
      index -= gap.size;
    }
    return this.items[index];
  }

  /** The positions of the first gap that reaches into the range. Neither `end` is included. */
  gapWithin(range: { start: number; end: number }): { start: number; end: number } | undefined {
    let missing = 0;
    for (const { index, size } of this.gaps) {
      const start = index + missing;
      missing += size;
      if (start < range.end && start + size > range.start) return { start, end: start + size };
    }
    return undefined;
  }
}
