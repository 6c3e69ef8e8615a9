import type { List } from '@/shared/records/list';
import { CollectionService, WorkspacesAndListsLiveCache } from '@/shell/services';

/** The list that a filter narrows. A published one is known only as the open list. */
export function filteredListOf(listId: number): Partial<List> {
  const open = CollectionService().getList();
  return open?.id === listId ? open : (WorkspacesAndListsLiveCache().peekList({ id: listId }) ?? { id: listId });
}
