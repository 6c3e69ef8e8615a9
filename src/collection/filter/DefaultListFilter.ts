import type { Element } from '@/shared/records/element';
import { ListFilter } from './ListFilter';

/** A filter that all entries pass. It contains an empty term on the title, which people can fill in. */
export function DefaultListFilter(
  user: { id: number } | null,
  list: { id: number },
  elements: readonly Element[],
): ListFilter {
  const filter = new ListFilter({ listId: list.id, userId: user?.id, name: 'New Filter' });
  const primary = elements.find(element => element.isPrimary);
  if (primary) filter.addTerm(primary);
  return filter;
}
