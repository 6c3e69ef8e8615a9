import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { FilterDialogService } from '../FilterDialogService';
import type { ListFilter } from '../ListFilter';
import { createSavedFilters, type FilteredList } from './createSavedFilters';

export type FilterTab = 'new' | 'saved';

export interface FilterChoiceInput extends FilteredList {
  /** The one to start with; without it, the list's default filter. */
  filter: ListFilter | null;
  /** Hears of every filter that is chosen, and of each edit of it. */
  onFilterChanged(filter: ListFilter): void;
}

export type FilterChoice = ReturnType<typeof createFilterChoice>;

/** Which filter applies: one that is being put together, under "New", or a saved one. */
export function createFilterChoice(scope: Scope, { list, listElements, filter, onFilterChanged }: FilterChoiceInput) {
  const saved = createSavedFilters(scope, { list, listElements });
  const createDefaultFilter = () => FilterDialogService.createDefaultFilter({ list, listElements });
  const selectedFilter$ = new ObservableValue(filter ?? createDefaultFilter());
  const tab$ = new ObservableValue<FilterTab>(selectedFilter$.getValue().isStatic ? 'new' : 'saved');

  let stopFollowing: (() => void) | undefined;
  scope.add(
    selectedFilter$.stream(selected => {
      stopFollowing?.();
      stopFollowing = scope.add(selected.onChange(() => onFilterChanged(selected)));
    }),
  );

  function select(chosen: ListFilter) {
    selectedFilter$.setValue(chosen);
    if (!chosen.isStatic) tab$.setValue('saved');
    onFilterChanged(chosen);
  }

  function showTab(tab: FilterTab) {
    if (tab === 'new' && !selectedFilter$.getValue().isStatic) select(createDefaultFilter());
    tab$.setValue(tab);
  }

  scope.add(saved.savedFilters$.onChange(records => records?.length === 0 && showTab('new')));

  return {
    ...saved,
    list,
    listElements,
    selectedFilter$: selectedFilter$.readOnly(),
    tab$: tab$.readOnly(),
    select,
    showTab,
    createDefaultFilter,
  };
}
