import { isEqual } from 'es-toolkit';
import { taskDataOf } from '@/shell/taskDataOf';
import { isRelativePeriod } from '@/shared/dates/buildDateRange';
import { getAllFilterTerms, isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import { compileSources } from '@/shared/questions/compileSources';
import type { FilterTree } from '@/shared/records/view';
import type { OrderBy } from '@/shared/requests/entryRequests';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { today$ } from '@/shell/timing/clock';
import type { EntryQuery, EntrySource, ListWithFields } from './EntrySource';

export interface SourceBindings {
  orderBy(of: ListWithFields): OrderBy;
  filter(of: ListWithFields): FilterTree | null | undefined;
  /** Uuids of entries to leave out that no filter can describe. */
  excludedEntryUuids?(): string[];
  /** The sources are computed again when one of them changes. */
  filterDependencies?: ReadOnlyObservableValue<unknown>[];
  /** A falsy result drops the source. */
  sourceFilter?(of: ListWithFields & { source: EntrySource }): unknown;
}

const readsDays = ({ filter }: EntrySource) =>
  getAllFilterTerms(filter).some(({ dateType }) => isRelativePeriod(dateType));
const readsTags = ({ filter }: EntrySource) => getAllFilterTerms(filter).some(term => term.type === 'userTags');

/**
 * Calls `onQuery` at first and whenever the query has changed: other sources, or another day or other tags for filters
 * that depend on them.
 */
export function followQuery(
  scope: Scope,
  lists$: ReadOnlyObservableValue<Map<number, ListWithFields> | null>,
  bindings: SourceBindings,
  { onQuery, onFailure }: { onQuery(query: EntryQuery): void; onFailure(error: unknown): void },
): void {
  const voxnik = VoxnikStore();
  const begin = scope.newestOnly();
  let last: unknown;

  function sourceOf(shown: ListWithFields): EntrySource[] {
    const filter = bindings.filter(shown);
    const source = {
      listId: shown.list.id,
      orderBy: bindings.orderBy(shown),
      filter: filter && !isFilterEmpty(filter) ? filter : {},
      ...(bindings.excludedEntryUuids && { excludeListEntryUUIDs: bindings.excludedEntryUuids() }),
    };
    return !bindings.sourceFilter || bindings.sourceFilter({ ...shown, source }) ? [source] : [];
  }

  async function compute() {
    const lists = lists$.getValue();
    if (!lists) return;
    const isNewest = begin();
    const sources = [...lists.values()].flatMap(sourceOf);
    const [currentUser, assignments] = await Promise.all([
      voxnik.currentUser().load(),
      sources.some(readsTags) ? voxnik.userTagAssignments().load() : [],
    ]);
    const userTagAssignments = assignments.filter(({ listId }) => lists.has(listId));
    const asked = [sources, userTagAssignments, sources.some(readsDays) && today$.getValue()];
    if (!isNewest() || isEqual(last, asked)) return;
    last = asked;
    const rules = compileSources(sources, listId => {
      const shown = lists.get(listId)!;
      return { listElements: shown.listElements, taskData: taskDataOf(shown), currentUser, userTagAssignments };
    });
    onQuery({ sources, ...rules });
  }

  const update = () => void compute().catch(onFailure);
  scope.add(ObservableValue.stream([lists$, today$, ...(bindings.filterDependencies ?? [])], update));
  scope.add(voxnik.userTagAssignments().subscribe(update));
}
