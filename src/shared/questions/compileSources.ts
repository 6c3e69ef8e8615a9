import type { TaskData } from '../entries/getTaskData';
import { compileFilter } from '../filters/compileFilter';
import type { EntryTest, FilterScope } from '../filters/compileTerm';
import type { EntryQuestion, OrderBy } from '../requests/entryRequests';
import { orderOfHandler, type EntryOrder } from '../sorting/compileOrder';
import { getListEntrySortingHandlerForSources } from '../sorting/getListEntrySortingHandler';
import { compileScreening } from './compileScreening';

/** One list's part of a question across lists. */
export interface Source extends EntryQuestion {
  listId: number;
  orderBy?: OrderBy;
}

/** All that is needed to read a question on one list. */
export interface ListScope extends FilterScope {
  taskData: TaskData | null;
}

/** Which entries belong to the sources, and their one order. Of two sources for a list, the later counts. */
export function compileSources(
  sources: readonly Source[],
  scopeOf: (listId: number) => ListScope,
): { matches: EntryTest; order: EntryOrder } {
  const listElementsByListId: Record<number, ListScope['listElements']> = {};
  const taskDataByListId: Record<number, ListScope['taskData']> = {};
  const tests = new Map<number, EntryTest>();
  for (const source of sources) {
    const scope = scopeOf(source.listId);
    const [isConsidered, passes] = [compileScreening(source), compileFilter(source.filter, scope)];
    tests.set(source.listId, entry => isConsidered(entry) && passes(entry));
    listElementsByListId[source.listId] = scope.listElements;
    taskDataByListId[source.listId] = scope.taskData;
  }
  return {
    matches: entry => tests.get(entry.listId)?.(entry) ?? false,
    order: orderOfHandler(getListEntrySortingHandlerForSources({ sources, listElementsByListId, taskDataByListId })),
  };
}
