import type { Workspace } from '@/shared/records/list';
import { RouterService } from '@/shell/services';
import { CreateWorkspaceDialog, WorkspaceDialog } from './listDialogs';
import type { WorkspaceDialogParams } from './workspaces/WorkspaceDialog';

export const WorkspaceService = {
  /** Goes home once the workspace exists, without waiting to get there. */
  async openCreateWorkspaceModal(): Promise<Workspace> {
    const workspace = await CreateWorkspaceDialog().open();
    void RouterService().go('index', { scrollDownToWorkspaceById: workspace.id });
    return workspace;
  },
  openWorkspaceSettingsDialogModal: (params: WorkspaceDialogParams): Promise<void> => WorkspaceDialog(params).open(),
};
