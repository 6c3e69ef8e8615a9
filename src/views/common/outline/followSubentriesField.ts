import type { HierarchyViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

interface Input {
  view: ViewModel<HierarchyViewSettings>;
  /** There is at least one Subentries field among them. */
  listElements$: ReadOnlyObservableValue<Element[]>;
}

/** The Subentries field that a view shows: the one that its settings name, else the first. */
export const followSubentriesField = (scope: Scope, { view, listElements$ }: Input): ReadOnlyObservableValue<Element> =>
  scope.ComputedObservableValue([listElements$, view.settings$], (listElements, { subentriesElementShortId }) => {
    const fields = listElements.filter(element => elementCategoryOf(element)?.name === 'Subentries');
    return fields.find(({ shortId }) => shortId === subentriesElementShortId) ?? fields[0]!;
  });
