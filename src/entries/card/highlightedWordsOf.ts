import { allElementsFilterId } from '@/shared/constants/filters';
import type { Element } from '@/shared/records/element';
import { CollectionService } from '@/shell/services';

/** What the open list's filter looks for in titles. Called in markup, it follows the filter. */
export function highlightedWordsOf(listId: number, listElements: readonly Element[]): string[] {
  const filter = CollectionService.isProvided() ? CollectionService().getFilter() : null;
  if (filter?.listId !== listId) return [];
  return filter.getActiveTerms().flatMap(({ element: { id }, condition$ }) => {
    const { text } = condition$.getValue().values;
    const isOnTitle = id === allElementsFilterId || listElements.some(field => field.isPrimary && field.id === id);
    return isOnTitle && typeof text === 'string' ? text.split(' ').filter(Boolean) : [];
  });
}
