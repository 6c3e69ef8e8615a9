/** More rows than a browser can give a height to. */
const CAPACITY = 2 ** 24;

/**
 * The heights of those rows that have one of their own; all others have the `usual` height that a question names.
 * A sparse tree of partial sums: a change or a question takes at most 24 steps, however many rows there are.
 */
export class RowHeights {
  readonly #heights = new Map<number, number>();
  readonly #nodes = new Map<number, { sum: number; count: number }>();

  get(index: number): number | undefined {
    return this.#heights.get(index);
  }

  /** True when that changed something. */
  set(index: number, height: number): boolean {
    const before = this.#heights.get(index);
    if (before === height || index < 0) return false;
    this.#heights.set(index, height);
    for (let at = index + 1; at <= CAPACITY; at += at & -at) {
      let node = this.#nodes.get(at);
      if (!node) this.#nodes.set(at, (node = { sum: 0, count: 0 }));
      node.sum += height - (before ?? 0);
      if (before === undefined) node.count++;
    }
    return true;
  }

  topOf(index: number, usual: number): number {
    let top = index * usual;
    for (let at = index; at > 0; at -= at & -at) {
      const node = this.#nodes.get(at);
      if (node) top += node.sum - node.count * usual;
    }
    return top;
  }

  /** How many rows lie above `y`: 2.5 in the middle of the third row. */
  rowsAbove(y: number, usual: number): number {
    let index = 0;
    let rest = y;
    for (let span = CAPACITY / 2; span >= 1; span /= 2) {
      const node = this.#nodes.get(index + span);
      const height = node ? node.sum + (span - node.count) * usual : span * usual;
      if (height > rest) continue;
      index += span;
      rest -= height;
    }
    return index + rest / (this.get(index) ?? usual);
  }
}
