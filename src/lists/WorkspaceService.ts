import type { Workspace } from '@/shared/records/list';
import { RouterService } from '@/shell/services';
import { CreateWorkspaceDialog, WorkspaceDialog } from './listDialogs';
import type { WorkspaceDialogParams } from './workspaces/WorkspaceDialog';

export const WorkspaceService = {
  /** Shows the new workspace on the home screen, without waiting for that screen. */
  async openCreateWorkspaceModal(): Promise<Workspace> {
    const workspace = await CreateWorkspaceDialog().open();
    void RouterService().go('index', { scrollDownToWorkspaceById: workspace.id });
    return workspace;
  },
  openWorkspaceSettingsDialogModal: (params: WorkspaceDialogParams): Promise<void> => WorkspaceDialog(params).open(),
};
