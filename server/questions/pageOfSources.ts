import { uniq } from 'es-toolkit';
import { getTaskData } from '@/shared/entries/getTaskData';
import { compileSources, type ListScope, type Source } from '@/shared/questions/compileSources';
import { firstInOrder } from '@/shared/sorting/firstInOrder';
import type { SavedEntry } from '@/shared/records/entry';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
import { isReadable, refuseTooMuch } from '../entries/HeldEntries';
import { filterScopeOf, visibleEntries } from '../entries/queryEntries';
import { schemaOf } from '../fields/schemaOf';

export type Reader = Context & Caller;

/** As the caller sees them, the trash included. */
export const entriesById = (c: Reader, listId: number) => visibleEntries(c, listId, []);

export function listScopeOf(c: Reader, listId: number): ListScope {
  const scope = filterScopeOf(c, listId);
  const { list } = schemaOf(c, listId);
  return { ...scope, taskData: getTaskData({ list, listElements: scope.listElements, appType: c.appType }) };
}

/**
 * The lists of these sources without those that are too large to be read. A single one stays, so that the question is
 * refused: without an answer the list would look empty.
 */
export function readableAmong(c: Reader, sources: readonly { listId: number }[]): number[] {
  const listIds = uniq(sources.map(source => source.listId));
  return listIds.length > 1 ? listIds.filter(listId => isReadable(c, listId)) : listIds;
}

/** One page in one order over lists that the caller may read. */
export function pageOfSources(c: Reader, sources: Source[], { skip, limit }: { skip: number; limit: number }) {
  const { matches, order } = compileSources(sources, listId => listScopeOf(c, listId));
  const admit = refuseTooMuch(c);
  const end = skip + limit;
  let [filteredTotal, found]: [number, SavedEntry[]] = [0, []];
  for (const listId of readableAmong(c, sources)) {
    const matching = entriesById(c, listId).filter(matches);
    filteredTotal += matching.length;
    found = found.concat(matching);
    // What is not on the page would keep lists in memory that are let go.
    if (found.length > 4 * end) found = firstInOrder(found, order, end);
    admit(listId, found);
  }
  return { filteredTotal, listEntries: firstInOrder(found, order, end).slice(skip) };
}
