import type { Element } from '@/shared/records/element';
import { AuthenticationService, CollectionService } from '@/shell/services';
import { DefaultListFilter } from './DefaultListFilter';
import type { ListFilter } from './ListFilter';

interface ListWithElements {
  list: { id: number };
  listElements: readonly Element[];
}

/** For the open list; null when there is none. */
function createDefaultFilter(): ListFilter | null;
function createDefaultFilter(of: ListWithElements): ListFilter;
function createDefaultFilter(of?: ListWithElements) {
  const list = of?.list ?? CollectionService().getList();
  const elements = of?.listElements ?? CollectionService().getElements();
  return list && DefaultListFilter(AuthenticationService().currentUser$.getValue(), list, elements);
}

export const FilterDialogService = { createDefaultFilter };
