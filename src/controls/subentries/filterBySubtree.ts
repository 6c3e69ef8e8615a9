import { filterTermModi } from '@/shared/constants/filters';
import type { Element } from '@/shared/records/element';
import { CollectionService } from '@/shell/services';

/** Narrows the open list to what lies below one of its entries. */
export function filterBySubtree({ uuid }: { uuid: string }, field: Element): void {
  const filter = CollectionService().getFilter();
  filter?.changeTerm(filter.addTerm(field), { modus: filterTermModi.EQUALS, values: { ancestorUuid: uuid } });
}
