import type { List } from '@/shared/records/list';
import { CollectionService, WorkspacesAndListsLiveCache } from '@/shell/services';

/**
 * The list to which a filter belongs. A published list is not among the user's lists, and is known only while it is
 * open.
 */
export function filteredListOf(listId: number): Partial<List> {
  const open = CollectionService().getList();
  return open?.id === listId ? open : (WorkspacesAndListsLiveCache().peekList({ id: listId }) ?? { id: listId });
}
