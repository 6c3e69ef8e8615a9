import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List, Workspace } from '@/shared/records/list';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { CreateWorkspaceDialog } from './CreateWorkspaceDialog';
import { NameForm } from './NameForm';

export interface CreateListParams {
  /** Without it, or where the user may not make lists in it, the first workspace in which they may. */
  workspace?: Pick<Workspace, 'id'> | null;
  initialListName?: string;
  showWorkspaces?: boolean;
}

function NewList({ dialog, ...params }: CreateListParams & { dialog: DialogHandle<List> }) {
  const [chosen, choose] = useState<Workspace | null>(null);
  const offered = WorkspacesAndListsLiveCache().getWorkspacesWithPermissions({
    permissions: ['createListsInWorkspace'],
  });
  // The role in a workspace that was just made may arrive after the workspace, so a choice is not looked up.
  const workspace = chosen ?? offered.find(({ id }) => id === params.workspace?.id) ?? offered[0];

  const chooseWorkspace = () =>
    VoxnikUiSelectDialog<Workspace>({
      title: t('WORKSPACE'),
      key: 'uuid',
      displayKey: 'name',
      options: offered,
      initialOption: workspace,
      getIconClassNamesForOption: () => 'vx vx-folder-closed',
      createButtonText: t('CLONE_LIST_DIALOG.NEW_WORKSPACE_OPTION'),
      createOption: () => CreateWorkspaceDialog().open(),
    });

  return (
    <NameForm
      dialog={dialog}
      label={t('NAME')}
      placeholder={t('CREATE_LIST_DIALOG.LIST_NAME_EXPLANATION')}
      offlineText="LISTS.ERRORS.CREATION_FAILED_OFFLINE"
      initialName={params.initialListName}
      create={workspace && (name => dispatchAndExplain(VoxnikStore().workspace(workspace).createList({ name })))}
    >
      {(params.showWorkspaces || offered.length === 0) && (
        <VoxnikUiListSection header={t('WORKSPACE')}>
          <DialogToggle mode="dropdown" open={chooseWorkspace} onResult={choose}>
            {toggle => (
              <VoxnikUiListRow
                {...toggle}
                icon="vx vx-folder-closed"
                title={workspace?.name ?? t('NO_SELECTION')}
                disclosure
              />
            )}
          </DialogToggle>
        </VoxnikUiListSection>
      )}
    </NameForm>
  );
}

export const CreateListDialog = (params: CreateListParams = {}) =>
  createDialog<List>({
    title: t('CREATE_LIST_DIALOG.HEADING'),
    body: ({ dialog }) => <NewList dialog={dialog} {...params} />,
  });
