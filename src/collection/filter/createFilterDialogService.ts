import type { Element } from '@/shared/records/element';
import { AuthenticationService, CollectionService } from '@/shell/services';
import { DefaultListFilter } from './DefaultListFilter';
import type { ListFilter } from './ListFilter';

export interface Filters {
  /** For the open list; null when there is none. */
  createDefaultFilter(): ListFilter | null;
  createDefaultFilter(of: { list: { id: number }; listElements: readonly Element[] }): ListFilter;
}

export function createFilterDialogService(): Filters {
  function createDefaultFilter(of?: { list: { id: number }; listElements: readonly Element[] }) {
    const list = of?.list ?? CollectionService().getList();
    const elements = of?.listElements ?? CollectionService().getElements();
    return list && DefaultListFilter(AuthenticationService().currentUser$.getValue(), list, elements);
  }
  return { createDefaultFilter } as Filters;
}
