import type { Workspace } from '@/shared/records/list';
import { loader } from '@/shell/loader';
import {
  ListActionsService,
  ListCreationDialogs,
  ListElementGenerator,
  RouterService,
  WorkspaceService,
} from '@/shell/services';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import { registerMenuRow } from '@/ui/menus/menuRows';
import { listActions } from './actions/listActions';
import { createListElementGenerator } from './elements/createListElementGenerator';
import type { WorkspaceDialogParams } from './workspaces/WorkspaceDialog';

const CreateWorkspaceDialog = lazyDialog(
  loader(() => import('./create/CreateWorkspaceDialog')),
  module => module.CreateWorkspaceDialog,
);

const WorkspaceDialog = lazyDialog(
  loader(() => import('./workspaces/WorkspaceDialog')),
  module => module.WorkspaceDialog,
);

const ListDialog = lazyDialog(
  loader(() => import('./settings/ListDialog')),
  module => module.ListDialog,
);

export const listCreationDialogs = {
  CreateListDialog: lazyDialog(
    loader(() => import('./create/CreateListDialog')),
    module => module.CreateListDialog,
  ),
  ListImportInProgressDialog: lazyDialog(
    loader(() => import('./create/ListImportInProgressDialog')),
    module => module.ListImportInProgressDialog,
  ),
};

export const workspaceDialogs = {
  /** Goes home once the workspace exists, without waiting to get there. */
  async openCreateWorkspaceModal(): Promise<Workspace> {
    const workspace = await CreateWorkspaceDialog().open();
    void RouterService().go('index', { scrollDownToWorkspaceById: workspace.id });
    return workspace;
  },
  openWorkspaceSettingsDialogModal: (params: WorkspaceDialogParams): Promise<void> => WorkspaceDialog(params).open(),
};

export function provideListDialogs(): void {
  ListCreationDialogs.provide(() => listCreationDialogs);
  WorkspaceService.provide(() => workspaceDialogs);
  ListActionsService.provide(() => listActions);
  ListElementGenerator.provide(createListElementGenerator);

  registerMenuRow('workspaceSettings', WorkspaceDialog);
  registerMenuRow('listSettings', ListDialog);
  registerMenuRow('emailList', listActions.sendAsEmail);
  registerMenuRow('printList', listActions.print);
}
