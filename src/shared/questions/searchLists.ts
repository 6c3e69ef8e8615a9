import { compileSearch } from '../filters/compileSearch';
import type { EntryTest } from '../filters/compileTerm';
import type { Element } from '../records/element';
import type { Entry } from '../records/entry';
import { compileOrder } from '../sorting/compileOrder';
import { firstInOrder } from '../sorting/firstInOrder';
import { compileScreening } from './compileScreening';

export interface Search {
  query: string;
  limit: number;
  skip?: number;
  /** Only these of the lists. */
  listIds?: readonly number[];
  preferedListId?: number;
  /** Only entries in the trash. */
  searchInArchive?: boolean;
  excludeListEntryUUIDs?: string[];
}

const manualOrder = compileOrder(null, { listElements: [] });

/** The lists that a search looks at, in its order: the preferred one, then by id. */
export const listsToSearch = (available: readonly number[], { listIds, preferedListId }: Search): number[] =>
  available
    .filter(id => !listIds || listIds.includes(id))
    .sort((a, b) => Number(b === preferedListId) - Number(a === preferedListId) || a - b);

/** A page of the matches, list after list and each in its manual order. Once it is full, no further list is needed. */
export class SearchPage<T extends Entry> {
  found: readonly T[] = [];
  readonly #isConsidered: EntryTest;

  constructor(private readonly search: Search) {
    const { searchInArchive, excludeListEntryUUIDs } = search;
    this.#isConsidered = compileScreening({
      allowDeprecated: searchInArchive,
      onlyDeprecated: true,
      excludeListEntryUUIDs,
    });
  }

  get isFull(): boolean {
    return this.found.length > this.#end;
  }

  /** Which entries of a list with these fields match. */
  testFor(listElements: readonly Element[]): EntryTest {
    const { query } = this.search;
    const matches = query ? compileSearch(query, listElements) : () => true;
    return entry => this.#isConsidered(entry) && matches(entry);
  }

  /** So many of the next list's matches are needed at most, the first in this order. */
  get missing() {
    return { order: manualOrder, count: this.#end + 1 - this.found.length };
  }

  /** The matches of the next list. */
  add(matching: readonly T[]): void {
    const { order, count } = this.missing;
    this.found = this.found.concat(firstInOrder(matching, order, count));
  }

  results(): { listEntries: T[]; thereAreMoreResults: boolean } {
    return { listEntries: this.found.slice(this.search.skip ?? 0, this.#end), thereAreMoreResults: this.isFull };
  }

  get #end() {
    return (this.search.skip ?? 0) + this.search.limit;
  }
}

export function searchLists<T extends Entry>(
  listIds: readonly number[],
  search: Search,
  open: (listId: number) => { entries: readonly T[]; listElements: readonly Element[] },
) {
  const page = new SearchPage<T>(search);
  for (const listId of listIds) {
    if (page.isFull) break;
    const { entries, listElements } = open(listId);
    page.add(entries.filter(page.testFor(listElements)));
  }
  return page.results();
}
