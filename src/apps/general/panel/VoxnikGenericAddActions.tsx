import { followOrganizationFound } from '@/access/organizations/followOrganizationFound';
import { openNewList } from '@/lists/create/openNewList';
import { CreateListDialog } from '@/lists/listDialogs';
import { WorkspaceService } from '@/lists/WorkspaceService';
import { t } from '@/localization/t';
import {
  GlobalAddEntryService,
  RouterService,
  VoxnikOrganizationService,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import { useController } from '@/shell/useController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';

const createList = () => CreateListDialog({ showWorkspaces: true }).open().then(openNewList);

/** The rows of the add sheet. Only an organization can forbid its people to make folders. */
export function VoxnikGenericAddActions() {
  const workspaces = WorkspacesAndListsLiveCache().workspaces$.getValue();
  const organization = useController(scope =>
    followOrganizationFound(scope, VoxnikOrganizationService().getOrganizationOfCurrentUser),
  ).getValue();
  const mayCreateFolder =
    !organization ||
    hasPermissions({ organizationId: organization.id, permissions: ['createWorkspaceInOrganization'] });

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
