import { allElementsFilterId } from '@/shared/constants/filters';
import type { Element } from '@/shared/records/element';
import { CollectionService } from '@/shell/services';
import { getTermStringsForTerm } from './getTermStringsForTerm';

/**
 * The texts for which the open list's filter searches in this field or in all fields. Markup that calls this follows
 * the filter.
 */
export function highlightedFilterStrings(field: Pick<Element, 'id' | 'listId'>): string[] {
  const filter = CollectionService().getFilter();
  if (filter?.listId !== field.listId) return [];
  return [field, { id: allElementsFilterId }]
    .flatMap(element => filter.findTerms(element))
    .flatMap(term => (term.active ? getTermStringsForTerm(term) : []));
}
