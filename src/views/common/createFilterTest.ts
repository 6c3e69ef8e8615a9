import { followQuery } from '@/collection/entries/followQuery';
import type { ListFilter } from '@/collection/filter/ListFilter';
import type { EntryTest } from '@/shared/filters/compileTerm';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

interface Input {
  list$: ReadOnlyObservableValue<List>;
  listElements$: ReadOnlyObservableValue<Element[]>;
  filter$: ReadOnlyObservableValue<ListFilter>;
}

/**
 * The filter of the page as a function that tests a loaded entry. Null when there is no filter, undefined while it is
 * being prepared.
 */
export function createFilterTest(
  scope: Scope,
  { list$, listElements$, filter$ }: Input,
): ReadOnlyObservableValue<EntryTest | null | undefined> {
  const test$ = new ObservableValue<EntryTest | null | undefined>(undefined);
  const lists$ = scope.ComputedObservableValue(
    [list$, listElements$],
    (list, listElements) => new Map([[list.id, { list, listElements }]]),
  );
  followQuery(
    scope,
    lists$,
    {
      orderBy: () => [],
      filter: () => filter$.getValue().buildFilterCriteria(),
      filterDependencies: [filter$],
    },
    {
      onQuery: ({ sources: [source], matches }) =>
        test$.setValue(!source || isFilterEmpty(source.filter) ? null : matches),
      onFailure: console.warn,
    },
  );
  return test$.readOnly();
}
