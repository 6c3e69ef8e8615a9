import { compileSearch } from '../filters/compileSearch';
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

/**
 * A page of the matches, list after list and each in its manual order. No list beyond the page is opened. `admit` is told
 * what was found so far, and may refuse to go on.
 */
export function searchLists<T extends Entry>(
  listIds: readonly number[],
  { query, limit, skip = 0, searchInArchive, excludeListEntryUUIDs }: Search,
  open: (listId: number) => { entries: readonly T[]; listElements: readonly Element[] },
  admit?: (listId: number, found: readonly T[]) => void,
): { listEntries: T[]; thereAreMoreResults: boolean } {
  const trashRule = { allowDeprecated: searchInArchive, onlyDeprecated: true };
  const isConsidered = compileScreening({ ...trashRule, excludeListEntryUUIDs });
  const end = skip + limit;
  let found: T[] = [];
  for (const listId of listIds) {
    if (found.length > end) break;
    const { entries, listElements } = open(listId);
    const matches = query ? compileSearch(query, listElements) : () => true;
    const matching = entries.filter(entry => isConsidered(entry) && matches(entry));
    found = found.concat(firstInOrder(matching, manualOrder, end + 1 - found.length));
    admit?.(listId, found);
  }
  return { listEntries: found.slice(skip, end), thereAreMoreResults: found.length > end };
}
