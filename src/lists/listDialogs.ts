import { loader } from '@/shell/loader';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';

export const loadCreateListDialog = loader(() => import('./create/CreateListDialog'));
export const CreateListDialog = lazyDialog(loadCreateListDialog, module => module.CreateListDialog);

export const ChooseHowToCreateListDialog = lazyDialog(
  loader(() => import('./create/ChooseHowToCreateListDialog')),
  module => module.ChooseHowToCreateListDialog,
);

export const CreateWorkspaceDialog = lazyDialog(
  loader(() => import('./create/CreateWorkspaceDialog')),
  module => module.CreateWorkspaceDialog,
);

export const ListImportInProgressDialog = lazyDialog(
  loader(() => import('./create/ListImportInProgressDialog')),
  module => module.ListImportInProgressDialog,
);

export const VoxnikSelectListDialog = lazyDialog(
  loader(() => import('./navigation/VoxnikSelectListDialog')),
  module => module.VoxnikSelectListDialog,
);

export const ListDialog = lazyDialog(
  loader(() => import('./settings/ListDialog')),
  module => module.ListDialog,
);

export const ListExportDialog = lazyDialog(
  loader(() => import('./export/ListExportDialog')),
  module => module.ListExportDialog,
);

export const WorkspaceDialog = lazyDialog(
  loader(() => import('./workspaces/WorkspaceDialog')),
  module => module.WorkspaceDialog,
);

export const WorkspaceListsDialog = lazyDialog(
  loader(() => import('./workspaces/WorkspaceListsDialog')),
  module => module.WorkspaceListsDialog,
);

export const ListContextMenu = lazyDialog(
  loader(() => import('./home/ListContextMenu')),
  module => module.ListContextMenu,
);
