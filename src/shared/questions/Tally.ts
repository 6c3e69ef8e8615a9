import type { Entry } from '../records/entry';

/** How many entries have each combination of up to eight traits. Following a change costs two looks at the entry. */
export class Tally {
  readonly #counts = new Int32Array(256);

  /** `traitsOf` gives one bit for each trait. */
  constructor(
    entries: Iterable<Entry>,
    private readonly traitsOf: (entry: Entry) => number,
  ) {
    const counts = this.#counts;
    for (const entry of entries) counts[traitsOf(entry)]!++;
  }

  note(before: Entry | undefined, now: Entry | undefined): void {
    if (before) this.#counts[this.traitsOf(before)]!--;
    if (now) this.#counts[this.traitsOf(now)]!++;
  }

  /** The entries that have all of these traits. */
  count(traits: number): number {
    let sum = 0;
    for (let held = traits; held < 256; held = (held + 1) | traits) sum += this.#counts[held]!;
    return sum;
  }
}
