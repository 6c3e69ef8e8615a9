import { t } from '@/localization/t';
import type { App } from '@/shared/constants/apps';
import { resourceTypes } from '@/shared/constants/resources';
import type { List, Workspace } from '@/shared/records/list';
import { loader } from '@/shell/loader';
import { ToastService, VoxnikConfirmService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import type { Toast } from '@/ui/toasts/Toast';
import { WorkspaceService } from '../WorkspaceService';
import { nameOfApp, tagsOfApp } from './currentApp';

const loadExportCode = loader(() => import('./exportList'));

function loadExport() {
  requireConnection();
  return loadExportCode();
}

async function showArchivedLists(workspaceId: number) {
  const workspace = await WorkspacesAndListsLiveCache().getWorkspace({ id: workspaceId });
  if (workspace) await WorkspaceService.openWorkspaceSettingsDialogModal({ workspace, initialTab: 'deprecatedLists' });
}

export const announceDeletedList = (): Toast =>
  ToastService().create({
    type: 'success',
    title: t('LISTS.TOASTS.DELETE_TOAST_TITLE'),
    showOkayButton: true,
    timeout: 3000,
  });

/** What several menus do with a list. A "no" rejects with `DialogClosed`; end each with `reportDialogFailure`. */
export const ListActionsService = {
  async deprecateList(list: List): Promise<Toast> {
    await VoxnikConfirmService().confirmDeprecateList(list);
    await dispatchAndExplain(VoxnikStore().list(list).deprecate());
    return ToastService().create({
      type: 'success',
      title: t('LISTS.TOASTS.DEPRECATE_TOAST_TITLE'),
      message: t('LISTS.TOASTS.DEPRECATE_TOAST_TEXT'),
      showOkayButton: true,
      showCustomButton: true,
      customButtonText: t('BUTTONS.OPEN'),
      onClick(_event, toast) {
        toast.dismiss();
        showArchivedLists(list.workspaceId).catch(reportDialogFailure);
      },
    });
  },

  /** The server deletes only what is archived. */
  async deleteList(list: List): Promise<Toast> {
    await VoxnikConfirmService().confirmDeleteList(list);
    await dispatchAndExplain(VoxnikStore().list(list).deprecate());
    await dispatchAndExplain(VoxnikStore().list(list).delete());
    return announceDeletedList();
  },

  async removeListFromApp({ app, list }: { app: App; list: List }): Promise<void> {
    await VoxnikConfirmService().confirmDelete({
      title: t('UNIVERSE.DISCONNECT_LIST'),
      text: t('UNIVERSE.DISCONNECT_LIST_CONFIRMATION', { list: list.name, app: nameOfApp(app) }),
      okButtonText: t('BUTTONS.DISCONNECT'),
    });
    requireConnection();
    await VoxnikStore().removeResourceTags(
      tagsOfApp(list, app).map(({ tag }) => ({ resourceType: resourceTypes.LIST, tag, listId: list.id })),
    );
  },

  /** Asks first: other people may gain or lose the list with its new workspace. */
  async moveListToWorkspace(move: { list: List; workspace: Workspace; beforeAnchorId?: number }): Promise<void> {
    const { list, workspace, beforeAnchorId } = move;
    const names = { list: list.name, workspace: WorkspacesAndListsLiveCache().titleOf(workspace) };
    await VoxnikConfirmService().confirm({
      title: t('WORKSPACES.MOVE_LIST_CONFIRM.TITLE', names),
      text: t('WORKSPACES.MOVE_LIST_CONFIRM.MESSAGE', names),
      okButtonText: t('WORKSPACES.MOVE_LIST_CONFIRM.MOVE'),
    });
    await dispatchAndExplain(VoxnikStore().list(list).moveToWorkspace({ workspaceId: workspace.id, beforeAnchorId }));
  },

  sendAsEmail: async (of: { list: List }) => (await loadExport()).sendAsEmail(of),
  print: async (of: { list: List }) => (await loadExport()).print(of),
};
