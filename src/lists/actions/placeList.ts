import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { ListMove } from '../navigation/ListRows';
import { ListActionsService } from './ListActionsService';

/** Puts a list where it was dropped, and asks first if that is another folder. Never fails: the person has been told. */
export async function placeList({ list, folderId, previous }: ListMove): Promise<void> {
  const beforeAnchorId = previous?.id ?? -1;
  try {
    const workspace = await WorkspacesAndListsLiveCache().getWorkspace({ id: folderId });
    if (!workspace) return;
    if (folderId !== list.workspaceId)
      await ListActionsService.moveListToWorkspace({ list, workspace, beforeAnchorId });
    else
      await dispatchAndExplain(VoxnikStore().workspace(workspace).reorderLists({ toSortId: list.id, beforeAnchorId }));
  } catch (error) {
    reportDialogFailure(error);
  }
}
