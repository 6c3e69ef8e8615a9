import { debounce } from 'es-toolkit';
import { createLiveEntries } from '@/collection/cards/createLiveEntries';
import { debounceValueForReloadingViewsAfterFilterChanged } from '@/collection/entries/debounceValueForReloadingViewsAfterFilterChanged';
import { allElementsFilterId, filterTermModi } from '@/shared/constants/filters';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import type { OrderBy } from '@/shared/requests/entryRequests';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';

export interface PanelEntriesInput {
  list$: ReadOnlyObservableValue<List>;
  listElements$: ReadOnlyObservableValue<Element[]>;
  /** The filter for all entries of the panel. The search narrows them further. */
  filter(): FilterTree | null | undefined;
  /** Uuids of entries to leave out that no filter can describe. */
  excludedEntryUuids?(): string[];
  filterDependencies?: ReadOnlyObservableValue<unknown>[];
  orderBy(): OrderBy;
  /** Given by a view that keeps the search text while the panel is closed. */
  query$?: ObservableValue<string>;
  /** The search looks into every field; otherwise into the title alone. */
  searchesAllFields?: boolean;
}

/** The entries of a panel beside a view, narrowed by its search. */
export function createPanelEntries(scope: Scope, input: PanelEntriesInput) {
  const { list$, listElements$, filterDependencies = [], searchesAllFields } = input;
  const query$ = input.query$ ?? new ObservableValue('');
  const sought$ = new ObservableValue(query$.getValue().trim());
  const seekSoon = debounce(
    (query: string) => sought$.setValue(query.trim()),
    debounceValueForReloadingViewsAfterFilterChanged,
  );
  scope.add(query$.onChange(seekSoon));
  scope.add(seekSoon.cancel);

  function searchTerm(text: string) {
    const listElements = listElements$.getValue();
    if (searchesAllFields)
      return { elementId: allElementsFilterId, modus: filterTermModi.CONTAINS, negated: false, text };
    const { id: elementId } = listElements.find(({ isPrimary }) => isPrimary)!;
    return makeFilterTreeBuilder({ listElements }).term({ elementId, value: text });
  }

  const live = createLiveEntries(scope, {
    lists$: scope.ComputedObservableValue([list$, listElements$], (list, listElements) => [{ list, listElements }]),
    orderBy: input.orderBy,
    excludedEntryUuids: input.excludedEntryUuids,
    totalFilter: input.filter,
    filter() {
      const [sought, baseTree] = [sought$.getValue(), input.filter()];
      if (!sought) return baseTree;
      return makeFilterTreeBuilder({ listElements: [] }).filterTree({ terms: [searchTerm(sought)], baseTree });
    },
    filterDependencies: [sought$, ...filterDependencies],
  });
  scope.add(
    VoxnikStore().onConnectionChanged(({ onLine }) => void (onLine && live.loadError$.getValue() && live.reload())),
  );
  return { ...live, query$ };
}

/** A filter for entries that are not part of the field's outline. They must also pass `baseTree`. */
export const unconnectedFilter = ({ id: elementId }: Element, baseTree?: FilterTree | null): FilterTree => {
  const builder = makeFilterTreeBuilder({ listElements: [] });
  return builder.filterTree({ terms: [builder.subentryTerm({ elementId, connected: false })], baseTree });
};
