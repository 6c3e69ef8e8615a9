import type { ViewModel } from '@/collection/viewModel/ViewModel';
import { tableViewAggregations, tableViewNumberAggregations } from '@/shared/constants/aggregations';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';

type ValueOf<Table> = Table[keyof Table];
export type Aggregation = ValueOf<typeof tableViewAggregations> | ValueOf<typeof tableViewNumberAggregations>;

export const holdsNumbers = (element: Element) =>
  ['Number', 'Formula'].includes(elementCategoryOf(element)?.name ?? '');

/** The default comes first. A static field has none. */
export function aggregationsOf(element: Element): Aggregation[] {
  if (elementCategoryOf(element)?.isStatic) return [];
  const offered: Aggregation[] = Object.values(
    holdsNumbers(element) ? tableViewNumberAggregations : tableViewAggregations,
  );
  return offered.sort((a, b) => a.sortOrder - b.sortOrder);
}

/**
 * The aggregation that a view shows for a field. When the chosen one is no longer offered, since the field has changed
 * its type, it is the default.
 */
export function chosenAggregationOf(view: ViewModel, element: Element): Aggregation | undefined {
  const offered = aggregationsOf(element);
  const { aggregationId } = view.getElementConfig(element);
  return offered.find(({ id }) => id === aggregationId) ?? offered[0];
}
