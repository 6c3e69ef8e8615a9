import { useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { Workspace } from '@/shared/records/list';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { useMayCreateFolder } from '@/ui/permissions/useMayCreateFolder';
import { CreateWorkspaceDialog } from './CreateWorkspaceDialog';

const icon = 'vx vx-folder-closed';

/**
 * Where a new list goes. It begins with the proposed workspace or, if the user may not make lists there, with the first
 * one where they may. Null proposes a new workspace.
 */
export function useWorkspaceChoice(proposedId: number | null | undefined) {
  const [chosen, choose] = useState<Workspace | null>(null);
  const mayCreateFolder = useMayCreateFolder();
  const offered = WorkspacesAndListsLiveCache().getWorkspacesWithPermissions({
    permissions: ['createListsInWorkspace'],
  });
  // A chosen workspace is not looked up in `offered`, because the user's role in a workspace that was just made may
  // arrive later than the workspace.
  const proposed =
    proposedId === null && mayCreateFolder ? undefined : (offered.find(({ id }) => id === proposedId) ?? offered[0]);
  const workspace = chosen ?? proposed;
  return { workspace, offered, choose, mayCreateFolder };
}

interface Props extends ReturnType<typeof useWorkspaceChoice> {
  header: string;
  disabled?: boolean;
  /** No choice stands for a new folder. */
  makesFolder?: boolean;
}

export function WorkspaceChoice({ header, workspace, offered, choose, mayCreateFolder, disabled, makesFolder }: Props) {
  const { titleOf } = WorkspacesAndListsLiveCache();
  const open = () =>
    VoxnikUiSelectDialog<Workspace>({
      title: t('WORKSPACE'),
      key: 'uuid',
      getTitleForOption: titleOf,
      options: offered,
      initialOption: workspace,
      getIconClassNamesForOption: () => icon,
      createButtonText: t('CLONE_LIST_DIALOG.NEW_WORKSPACE_OPTION'),
      createOption: mayCreateFolder ? () => CreateWorkspaceDialog().open() : undefined,
    });
  const title = workspace
    ? titleOf(workspace)
    : t(makesFolder && mayCreateFolder ? 'CLONE_LIST_DIALOG.NEW_WORKSPACE_OPTION' : 'NO_SELECTION');
  return (
    <VoxnikUiListSection header={header}>
      <DialogToggle mode="dropdown" open={open} onResult={choose} disabled={disabled}>
        {toggle => <VoxnikUiListRow {...toggle} {...{ icon, title, disabled }} disclosure />}
      </DialogToggle>
    </VoxnikUiListSection>
  );
}
