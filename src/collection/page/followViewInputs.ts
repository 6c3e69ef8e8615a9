/*
 * Connects one loaded view with the open list for as long as its scope lives. The view's elements
 * and filter go into CollectionService and also to the view as observables, while the view reports
 * its entries, narrower filter, loading and failure back through callbacks. Later changes of the
 * elements or the selected filter are passed on to the view. The missing field types are returned
 * beside the inputs, so that the caller can react when the view lacks some.
 */
import type { Element, ElementCategoryName } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService, NavigationBarParameterService, VoxnikStore } from '@/shell/services';
import type { Route } from '@/start/routes/State';
import { FilterDialogService } from '../filter/FilterDialogService';
import type { ListFilter } from '../filter/ListFilter';
import type { ViewModel } from '../viewModel/ViewModel';
import type { ViewInputs } from '../viewTypes/ViewModule';
import { missingFieldsOf, viewTypeOf } from '../viewTypes/viewTypeTable';

export interface Place {
  list$: ReadOnlyObservableValue<List>;
  route$: ReadOnlyObservableValue<Route>;
  onFailure(error: unknown): void;
}

interface Loaded {
  view: ViewModel;
  listElements: Element[];
  filter: ListFilter;
}

function fillOpenList(scope: Scope, list$: Place['list$'], { view, listElements, filter }: Loaded) {
  const openList = CollectionService();
  NavigationBarParameterService().updateParams({ view });
  scope.add(list$.stream(openList.setList));
  openList.setView(view);
  openList.setElements(listElements);
  openList.setFilter(filter);
  // Clears the entries of the view before, which would otherwise stay until the new view reports
  // its own.
  openList.setVisibleEntries([]);
  scope.add(() => openList.setNarrowerFilter(null));
  // A filter that is attached to a view must not apply to the next view.
  scope.add(() => {
    const { filterId } = view.settings;
    // If the view's filter has id 5, the default filter is set only while 5 is still selected. A
    // filter chosen since, such as 8, is kept.
    if (filterId != null && openList.getFilter()?.id === filterId)
      openList.setFilter(FilterDialogService.createDefaultFilter());
  });
}

/**
 * Fills the open list, and gives the view observables of its own. The view cannot read the open list directly, since
 * that is emptied a moment before the view ends.
 */
export function followViewInputs(scope: Scope, { list$, route$, onFailure }: Place, loaded: Loaded) {
  const openList = CollectionService();
  const viewType = viewTypeOf(loaded.view.type);
  const listElements$ = new ObservableValue(loaded.listElements);
  const missingFields$ = new ObservableValue<ElementCategoryName[]>(missingFieldsOf(viewType, loaded.listElements));
  const filter$ = new ObservableValue(loaded.filter);
  const { id: listId } = list$.getValue();

  function onElements({ elements }: { elements: Element[] }) {
    const missing = missingFieldsOf(viewType, elements);
    openList.setElements(elements);
    filter$.getValue().keepTermsOn(elements);
    // While a required field is missing, the view keeps the last elements that it was given. When
    // the fields are complete again, the elements are set before `missingFields$` turns empty, so
    // whoever reacts to that finds them in place.
    if (missing.length === 0) listElements$.setValue(elements);
    missingFields$.setValue(missing);
  }

  fillOpenList(scope, list$, loaded);
  scope.add(VoxnikStore().elements({ listId }).subscribe(onElements));
  // A selection without a filter is skipped, so `filter$` keeps its last one when the open list is
  // emptied.
  scope.add(openList.onSelectedFilterChanged(filter => filter && filter$.setValue(filter)));
  // A view that lacks fields may not be there to call onLoaded, so the loading state is ended
  // here, for the initial elements as well as later ones.
  scope.add(missingFields$.stream(missing => missing.length > 0 && openList.setCollectionLoadingTo(false)));

  const inputs: ViewInputs = {
    list$,
    listElements$: listElements$.readOnly(),
    filter$: filter$.readOnly(),
    view: loaded.view,
    openEntryAllId$: scope.ComputedObservableValue([route$], ({ name, params }) =>
      name === 'list.entry' ? params.entryShortId : undefined,
    ),
    // An ended view may still get an answer, which must not be shown as that of the next view.
    onVisibleEntries: entries => void (scope.isDestroyed || openList.setVisibleEntries(entries)),
    onNarrowerFilter: filter => void (scope.isDestroyed || openList.setNarrowerFilter(filter)),
    onLoaded: () => void (scope.isDestroyed || openList.setCollectionLoadingTo(false)),
    // A late failure of an ended view is dropped, as it would otherwise replace the content of the
    // next one.
    onFailure: error => void (scope.isDestroyed || onFailure(error)),
  };
  return { inputs, missingFields$: missingFields$.readOnly() };
}
