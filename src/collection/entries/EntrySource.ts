import type { compileSources } from '@/shared/questions/compileSources';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import type { OrderBy } from '@/shared/requests/entryRequests';

/** The part of a column that comes from one list. */
export interface EntrySource {
  listId: number;
  orderBy: OrderBy;
  filter: FilterTree;
  excludeListEntryUUIDs?: string[];
}

export interface ListWithFields {
  list: List;
  listElements: Element[];
}

/**
 * The sources with their compiled filters and order. These are the same functions that the store uses, so the page can
 * place a changed entry without asking.
 */
export interface EntryQuery extends ReturnType<typeof compileSources> {
  sources: EntrySource[];
}
