import { uniq } from 'es-toolkit';
import { getTaskData } from '@/shared/entries/getTaskData';
import { compileSources, type ListScope, type Source } from '@/shared/questions/compileSources';
import { firstInOrder } from '@/shared/sorting/firstInOrder';
import type { Caller } from '../core/change';
import type { Context } from '../core/Context';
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

/** One page in one order over lists that the caller may read. */
export function pageOfSources(c: Reader, sources: Source[], { skip, limit }: { skip: number; limit: number }) {
  const { matches, order } = compileSources(sources, listId => listScopeOf(c, listId));
  const matching = uniq(sources.map(source => source.listId)).flatMap(listId => entriesById(c, listId).filter(matches));
  return { filteredTotal: matching.length, listEntries: firstInOrder(matching, order, skip + limit).slice(skip) };
}
