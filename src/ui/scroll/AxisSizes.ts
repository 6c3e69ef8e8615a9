/** More rows than any browser can display in one element. */
const CAPACITY = 2 ** 24;

/**
 * The sizes of the rows or columns along one axis. Only sizes that were set are stored; for all others, callers pass
 * the `usual` size. It is a sparse tree of partial sums, so setting or finding a size takes at most 24 steps, however
 * many rows there are.
 */
export class AxisSizes {
  readonly #sizes = new Map<number, number>();
  readonly #nodes = new Map<number, { sum: number; count: number }>();

  get(index: number): number | undefined {
    return this.#sizes.get(index);
  }

  /** True when that changed something. */
  set(index: number, size: number): boolean {
    const before = this.#sizes.get(index);
    if (before === size || index < 0) return false;
    this.#sizes.set(index, size);
    for (let at = index + 1; at <= CAPACITY; at += at & -at) {
      let node = this.#nodes.get(at);
      if (!node) this.#nodes.set(at, (node = { sum: 0, count: 0 }));
      node.sum += size - (before ?? 0);
      if (before === undefined) node.count++;
    }
    return true;
  }

  startOf(index: number, usual: number): number {
    let start = index * usual;
    for (let at = index; at > 0; at -= at & -at) {
      const node = this.#nodes.get(at);
      if (node) start += node.sum - node.count * usual;
    }
    return start;
  }

  /** How many fit before `offset`: 2.5 in the middle of the third. */
  countBefore(offset: number, usual: number): number {
    let index = 0;
    let rest = offset;
    for (let span = CAPACITY / 2; span >= 1; span /= 2) {
      const node = this.#nodes.get(index + span);
      const size = node ? node.sum + (span - node.count) * usual : span * usual;
      if (size > rest) continue;
      index += span;
      rest -= size;
    }
    return index + rest / (this.get(index) ?? usual);
  }
}
