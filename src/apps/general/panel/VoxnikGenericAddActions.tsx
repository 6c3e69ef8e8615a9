import { openNewList } from '@/lists/create/openNewList';
import { CreateListDialog } from '@/lists/listDialogs';
import { WorkspaceService } from '@/lists/WorkspaceService';
import { t } from '@/localization/t';
import { GlobalAddEntryService, RouterService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { useMayCreateFolder } from '@/ui/permissions/useMayCreateFolder';

const createList = () => CreateListDialog({ showWorkspaces: true }).open().then(openNewList);

/** The rows of the add sheet. */
export function VoxnikGenericAddActions() {
  const workspaces = WorkspacesAndListsLiveCache().workspaces$.getValue();
  const mayCreateFolder = useMayCreateFolder();

  return (
    <VoxnikUiListSection class="voxnik-generic-add-actions">
      {workspaces.some(({ lists }) => lists.length > 0) && (
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-add"
          title={t('USER_ASSIGNMENTS_VIEW.LISTS.ADD_ENTRY')}
          subTitle={t('ENTRIES_EXPLANATION')}
          onClick={() => void GlobalAddEntryService().openDialog()}
        />
      )}
      {workspaces.length > 0 && (
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-collection-two"
          title={t('WORKSPACES.NEW_LIST')}
          subTitle={t('LIST_EXPLANATION')}
          onClick={() => createList().catch(reportDialogFailure)}
        />
      )}
      {mayCreateFolder && (
        <VoxnikUiListRow
          kind="action"
          icon="vx vx-folder-open"
          title={t('CREATE_WORKSPACE_DIALOG.CREATE_WORKSPACE')}
          subTitle={t('WORKSPACE_EXPLANATION')}
          onClick={() => WorkspaceService.openCreateWorkspaceModal().catch(reportDialogFailure)}
        />
      )}
      <VoxnikUiListRow
        kind="action"
        icon="vx vx-copy"
        title={t('USER_NAVIGATION_DROPDOWN.TEMPLATES')}
        subTitle={t('CREATE_LIST_DIALOG.TEMPLATES')}
        href={RouterService().href('templates', {}, { inherit: false })}
      />
    </VoxnikUiListSection>
  );
}
