import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { GanttViewSettings } from '@/collection/viewModel/viewSettings';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { followSubentriesField } from '../common/outline/followSubentriesField';

interface Input {
  view: ViewModel<GanttViewSettings>;
  /** With at least one field of each type that the chart needs. */
  listElements$: ReadOnlyObservableValue<Element[]>;
}

const isOfType = (name: string) => (element: Element) => elementCategoryOf(element)?.name === name;

/** The fields that the chart reads: those that its settings name, else the first of their type. */
export function followGanttFields(scope: Scope, { view, listElements$ }: Input) {
  const datesOf = (listElements: readonly Element[]) => listElements.filter(isOfType('Date'));
  return {
    subentriesElement$: followSubentriesField(scope, { view, listElements$ }),
    dependenciesElement$: scope.ComputedObservableValue([listElements$], listElements =>
      listElements.find(isOfType('Dependencies'))!,
    ),
    dateElement$: scope.ComputedObservableValue(
      [listElements$, view.settings$],
      (listElements, { dateElementShortId }): Element => {
        const dates = datesOf(listElements);
        return dates.find(({ shortId }) => shortId === dateElementShortId) ?? dates[0]!;
      },
    ),
    /** The date field for the second bars, if the view shows these. */
    secondaryDateElement$: scope.ComputedObservableValue(
      [listElements$, view.settings$],
      (listElements, { secondaryDateElementShortId }) =>
        datesOf(listElements).find(({ shortId }) => shortId === secondaryDateElementShortId),
    ),
  };
}
