import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { List } from '@/shared/records/list';
import { ObservableValue } from '@/shell/ObservableValue';
import { ownAccesses$ } from '@/shell/ownAccesses';
import { VoxnikRecentListsService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { mayInList } from '@/ui/permissions/mayInList';
import type { QuickAddOptions } from './QuickAddOptions';

/**
 * The given list, or else the one that was opened last, or else the first. Lists to which the user may not add entries
 * are used only when there are no others.
 */
export async function initialListOf({ selectedList, showListSelection }: QuickAddOptions): Promise<List> {
  if (selectedList?.id) return selectedList;
  if (showListSelection === false) console.warn('The list selection is hidden and no selected list was passed');

  const roles = new Promise(resolve => ObservableValue.when(ownAccesses$(), resolve));
  const [lists] = await Promise.all([WorkspacesAndListsLiveCache().getLists(), roles]);
  const recent = VoxnikRecentListsService()
    .getRecentLists()
    .filter(({ id }) => lists.some(each => each.id === id));
  const candidates = [...recent, ...lists];
  const list = candidates.find(each => !each.isBuilding && mayInList(each, 'createListEntries')) ?? candidates[0];
  if (!list) throw VoxnikErrorCodes.NOT_FOUND;
  return list;
}
