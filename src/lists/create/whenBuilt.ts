import type { List } from '@/shared/records/list';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { ListImportInProgressDialog } from '../listDialogs';

/**
 * Gives the list once the server has filled it, and tells the person meanwhile. Gives nothing if they close that, or if
 * the list goes.
 */
export async function whenBuilt(list: List): Promise<List | null | void> {
  const cache = WorkspacesAndListsLiveCache();
  // The cache hears a moment late that a list is whole. An import's placeholder is not on the server yet.
  const newest = await cache.getList(list, { forceReload: true }).catch(() => cache.peekList({ uuid: list.uuid }));
  return newest?.isBuilding ? ListImportInProgressDialog({ list }).open().catch(reportDialogFailure) : newest;
}
