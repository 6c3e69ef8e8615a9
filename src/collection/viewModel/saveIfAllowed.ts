import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import type { ViewModel } from './ViewModel';

/** Saves a view for those who may change it. For others, the changes stay on the screen until they leave the view. */
export async function saveIfAllowed(view: ViewModel): Promise<void> {
  const list = view.listId == null ? null : WorkspacesAndListsLiveCache().peekList({ id: view.listId });
  if (list === null || (list && mayInList(list, 'updateListViews'))) await view.save();
}
