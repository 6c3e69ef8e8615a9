import type { EntryTest } from '@/shared/filters/compileTerm';
import type { Entry } from '@/shared/records/entry';
import type { EntryOrder } from '@/shared/sorting/compileOrder';
import { firstInOrder } from '@/shared/sorting/firstInOrder';
import { KeptOrder } from '@/shared/sorting/KeptOrder';
import type { Clock } from '../../core/HostEnvironment';

/** Lets the answer, and the questions that follow it at once, pass before the whole order is built. */
const SORT_DELAY = 50;

/** The entries that match a question, in its order. Only the first page and the sorting after it look at them all. */
export class Selection {
  readonly #kept: KeptOrder<Entry>;
  #wasAsked = false;

  constructor(
    private readonly collections: { values(): Iterable<Entry> }[],
    private readonly rules: { matches: EntryTest; order: EntryOrder },
    private readonly clock: Clock,
  ) {
    this.#kept = new KeptOrder(rules.order, { values: () => this.#matching() });
  }

  note(before: Entry | undefined, now: Entry | undefined): void {
    const ifMatching = (entry: Entry | undefined) => (entry && this.rules.matches(entry) ? entry : undefined);
    if (this.#kept.isBuilt) this.#kept.note(ifMatching(before), ifMatching(now));
  }

  all(): readonly Entry[] {
    return this.#kept.read();
  }

  page(skip: number, limit: number): { listEntries: Entry[]; filteredTotal: number } {
    if (this.#wasAsked || this.#kept.isBuilt) {
      return { listEntries: this.#kept.slice(skip, skip + limit), filteredTotal: this.#kept.size };
    }
    this.#wasAsked = true;
    this.clock.after(SORT_DELAY, () => this.all());
    const matching = this.#matching();
    const listEntries = firstInOrder(matching, this.rules.order, skip + limit).slice(skip);
    return { listEntries, filteredTotal: matching.length };
  }

  #matching(): Entry[] {
    const matching: Entry[] = [];
    for (const collection of this.collections) {
      for (const entry of collection.values()) if (this.rules.matches(entry)) matching.push(entry);
    }
    return matching;
  }
}
