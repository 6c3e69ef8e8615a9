import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import type { ViewModel } from './ViewModel';

/** Whoever may only look at a list can still arrange its view for themselves, until they leave it. */
export async function saveIfAllowed(view: ViewModel): Promise<void> {
  const list = view.listId == null ? null : WorkspacesAndListsLiveCache().peekList({ id: view.listId });
  if (list === null || (list && mayInList(list, 'updateListViews'))) await view.save();
}
