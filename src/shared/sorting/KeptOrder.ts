import { chunk, sumBy } from 'es-toolkit';
import { firstIndexWhere } from '../firstIndexWhere';
import type { Entry } from '../records/entry';
import type { EntryOrder } from './compileOrder';

/** Placing an entry shifts only its block: in one array of 50,000 that took longer than all else about a page. */
const blockSize = 512;
/** Beyond this many changes, one pass over all is quicker than placing each. */
const mostPlacements = 300;

/** Entries in one order. Changes are only noted, and worked in when the order is next read. */
export class KeptOrder<T extends Entry> {
  /** None of them is empty. */
  #blocks: T[][] | null = null;
  #joined: T[] | null = null;
  /** By uuid: each changed entry as it still stands in the blocks, and as it is now. */
  readonly #changes = new Map<string, { before: T | undefined; now: T | undefined }>();

  constructor(
    private readonly order: EntryOrder,
    private readonly entries: { values(): Iterable<T> },
  ) {}

  get isBuilt(): boolean {
    return this.#blocks !== null;
  }

  get size(): number {
    return sumBy(this.#current(), block => block.length);
  }

  /** Undefined stands for an entry that was, or is, not among them. */
  note(before: T | undefined, now: T | undefined): void {
    const uuid = (now ?? before)?.uuid;
    if (!this.#blocks || uuid === undefined) return;
    this.#changes.set(uuid, { before, ...this.#changes.get(uuid), now });
    this.#joined = null;
  }

  read(): readonly T[] {
    return (this.#joined ??= this.slice(0, Infinity));
  }

  slice(start: number, end: number): T[] {
    const parts: T[][] = [];
    let offset = 0;
    for (const block of this.#current()) {
      if (offset >= end) break;
      if (offset + block.length > start) parts.push(block.slice(Math.max(start - offset, 0), end - offset));
      offset += block.length;
    }
    return ([] as T[]).concat(...parts);
  }

  #current(): T[][] {
    this.#blocks ??= chunk(this.order.sort(this.entries.values()), blockSize);
    if (this.#changes.size > mostPlacements) this.#blocks = chunk(this.#merged(this.#blocks.flat()), blockSize);
    else {
      for (const { before, now } of this.#changes.values()) {
        if (before) this.#splice(this.#blocks, before, 1);
        if (now) this.#splice(this.#blocks, now, 0, now);
      }
    }
    this.#changes.clear();
    return this.#blocks;
  }

  #splice(blocks: T[][], at: T, removed: number, ...added: T[]): void {
    const isBefore = (entry: T) => this.order.compare(entry, at) < 0;
    const firstNotBefore = firstIndexWhere(blocks, block => !isBefore(block.at(-1)!));
    const index = Math.max(0, Math.min(firstNotBefore, blocks.length - 1));
    const block = (blocks[index] ??= []);
    block.splice(
      firstIndexWhere(block, entry => !isBefore(entry)),
      removed,
      ...added,
    );
    if (block.length === 0 || block.length === 2 * blockSize) blocks.splice(index, 1, ...chunk(block, blockSize));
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
}
