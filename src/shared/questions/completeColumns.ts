import { elementCategoryOf } from '../constants/elementCategories';
import type { Element } from '../records/element';

const ascendingIds = (ids: readonly number[]) => ids.toSorted((a, b) => a - b);

/** Each column once, at its first place and with its ids ascending. */
export const distinctColumns = (columns: readonly number[][]): number[][] => [
  ...new Map(columns.map(ascendingIds).map(ids => [String(ids), ids])).values(),
];

/** A board's columns as they were last ordered, followed by those of labels or members that have come since. */
export function completeColumns(element: Element, stored: readonly number[][], memberIds: readonly number[]) {
  const labels = element.elementData.predefinedCategories ?? [];
  const isGone = (id: number) => labels.some(label => label.id === id && label.deprecated_at);
  const ids = elementCategoryOf(element)?.name === 'Persons' ? memberIds : labels.map(label => label.id);
  return distinctColumns([...stored, [], ...ids.map(id => [id])]).filter(column => !column.some(isGone));
}
