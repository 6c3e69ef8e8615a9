/*
 * Builds one page of entries out of several lists, in one common order. The lists are read one
 * after the other, and since only the first `skip + limit` entries can matter, the surplus is cut
 * along the way to save memory, while the total still counts every match.
 */
import { sumBy, uniq } from 'es-toolkit';
import { getTaskData } from '@/shared/entries/getTaskData';
import { compileSources, type ListScope, type Source } from '@/shared/questions/compileSources';
import { firstInOrder } from '@/shared/sorting/firstInOrder';
import type { SavedEntry } from '@/shared/records/entry';
import { bytesInMemory } from '../entries/bytesInMemory';
import { filterScopeOf } from '../entries/queryEntries';
import { schemaOf } from '../fields/schemaOf';
import { findInList, isTooMuch, mostFound, type Reader, tooMuch } from './findInList';

export function listScopeOf(c: Reader, listId: number): ListScope {
  const scope = filterScopeOf(c, listId);
  const { list } = schemaOf(c, listId);
  return { ...scope, taskData: getTaskData({ list, listElements: scope.listElements, appType: c.appType }) };
}

/** One page in one order over lists that the caller may read. */
export async function pageOfSources(c: Reader, sources: Source[], { skip, limit }: { skip: number; limit: number }) {
  const { matches, order } = compileSources(sources, listId => listScopeOf(c, listId));
  const first = { order, count: skip + limit };
  let [filteredTotal, found, bytes]: [number, SavedEntry[], number] = [0, [], 0];
  for (const listId of uniq(sources.map(source => source.listId))) {
    // Passing on `bytes` makes the memory limit hold for all lists together, not for each by
    // itself.
    const inList = await findInList(c, listId, matches, { ...first, bytes });
    filteredTotal += inList.total;
    found = found.concat(inList.found);
    bytes += sumBy(inList.found, bytesInMemory);
    // What is not on the page would keep lists in memory that are let go.
    if (found.length > (isTooMuch(c, bytes) ? 1 : 4) * first.count) {
      found = firstInOrder(found, order, first.count);
      bytes = sumBy(found, bytesInMemory);
    }
    if (bytes > mostFound(c)) throw tooMuch();
  }
  // With `skip` 90 and `limit` 10, the first 100 are put in order and the last 10 of them remain.
  const listEntries = firstInOrder(found, order, first.count).slice(skip);
  if (isTooMuch(c, sumBy(listEntries, bytesInMemory))) throw tooMuch();
  return { filteredTotal, listEntries };
}
