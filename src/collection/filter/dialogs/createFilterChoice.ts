import { loadFacesOf } from '@/controls/fieldTypes';
import type { Element } from '@/shared/records/element';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { FilterDialogService } from '../FilterDialogService';
import type { ListFilter } from '../ListFilter';
import { createSavedFilters, type FilteredList } from './createSavedFilters';

export type FilterTab = 'new' | 'saved';

export interface FilterChoiceInput extends FilteredList {
  /** The filter at the start. Null stands for the list's default filter. */
  filter: ListFilter | null;
  /** Called when another filter is chosen, and after each edit of the chosen one. */
  onFilterChanged(filter: ListFilter): void;
  /** Subscribes to the filter that applies to the list. While the dialog is docked, it can be replaced elsewhere. */
  followFilter?(observer: (filter: ListFilter | null) => void): () => void;
}

export type FilterChoice = ReturnType<typeof createFilterChoice>;

/** Fields may be added while the dialog is docked. A new one is offered once the code of its control is loaded. */
function followFieldsWithFaces(scope: Scope, listId: number, loaded: readonly Element[]) {
  const fields$ = new ObservableValue(loaded);
  const begin = scope.newestOnly();
  async function take({ elements }: { elements: Element[] }) {
    const isNewest = begin();
    await loadFacesOf(elements).catch(reportDialogFailure);
    if (isNewest()) fields$.setValue(elements);
  }
  scope.add(
    VoxnikStore()
      .elements({ listId })
      .subscribe(change => void take(change)),
  );
  return fields$.readOnly();
}

/** The choice of a filter: a new one, which is put together under "New", or a saved one. */
export function createFilterChoice(scope: Scope, input: FilterChoiceInput) {
  const { list, filter, onFilterChanged, followFilter } = input;
  const listElements$ = followFieldsWithFaces(scope, list.id, input.listElements);
  const filtered = {
    list,
    get listElements() {
      return listElements$.getValue();
    },
  };
  const saved = createSavedFilters(scope, filtered);
  const createDefaultFilter = () => FilterDialogService.createDefaultFilter(filtered);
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

  function follow(applied: ListFilter | null) {
    if (applied?.listId !== list.id || applied === selectedFilter$.getValue()) return;
    selectedFilter$.setValue(applied);
    tab$.setValue(applied.isStatic ? 'new' : 'saved');
  }
  if (followFilter) scope.add(followFilter(follow));

  function showTab(tab: FilterTab) {
    if (tab === 'new' && !selectedFilter$.getValue().isStatic) select(createDefaultFilter());
    tab$.setValue(tab);
  }

  scope.add(saved.savedFilters$.onChange(records => records?.length === 0 && showTab('new')));

  return {
    ...saved,
    list,
    listElements$,
    selectedFilter$: selectedFilter$.readOnly(),
    tab$: tab$.readOnly(),
    select,
    showTab,
    createDefaultFilter,
  };
}
