import { sumBy, uniq } from 'es-toolkit';
import { getTaskData } from '@/shared/entries/getTaskData';
import { compileSources, type ListScope, type Source } from '@/shared/questions/compileSources';
import { firstInOrder } from '@/shared/sorting/firstInOrder';
import type { SavedEntry } from '@/shared/records/entry';
import { bytesInMemory } from '../entries/bytesInMemory';
import { filterScopeOf } from '../entries/queryEntries';
import { schemaOf } from '../fields/schemaOf';
import { findInList, type Reader, refuseTooMuch } from './findInList';

export function listScopeOf(c: Reader, listId: number): ListScope {
  const scope = filterScopeOf(c, listId);
  const { list } = schemaOf(c, listId);
  return { ...scope, taskData: getTaskData({ list, listElements: scope.listElements, appType: c.appType }) };
}

/** One page in one order over lists that the caller may read. */
export async function pageOfSources(c: Reader, sources: Source[], { skip, limit }: { skip: number; limit: number }) {
  const { matches, order } = compileSources(sources, listId => listScopeOf(c, listId));
  const end = skip + limit;
  let [filteredTotal, found, bytes]: [number, SavedEntry[], number] = [0, [], 0];
  for (const listId of uniq(sources.map(source => source.listId))) {
    const matching = await findInList(c, listId, matches);
    filteredTotal += matching.length;
    found = found.concat(matching);
    bytes += sumBy(matching, bytesInMemory);
    // What is not on the page would keep lists in memory that are let go.
    if (found.length > 4 * end) {
      found = firstInOrder(found, order, end);
      bytes = sumBy(found, bytesInMemory);
    }
    refuseTooMuch(c, bytes);
  }
  return { filteredTotal, listEntries: firstInOrder(found, order, end).slice(skip) };
}
