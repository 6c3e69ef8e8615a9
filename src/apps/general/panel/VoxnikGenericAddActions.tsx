import { openNewList } from '@/lists/create/openNewList';
import { CreateListDialog } from '@/lists/listDialogs';
import { WorkspaceService } from '@/lists/WorkspaceService';
import { t } from '@/localization/t';
import type { Organization } from '@/shared/records/access';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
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

function followOwnOrganization(scope: Scope) {
  const organizations = VoxnikOrganizationService();
  const organization$ = new ObservableValue<Organization | null>(null);
  const read = async () => organization$.setValue(await organizations.getOrganizationOfCurrentUser());
  scope.add(organizations.onChange(read));
  void read();
  return organization$;
}

const createList = () => CreateListDialog({ showWorkspaces: true }).open().then(openNewList);

/** The rows of the add sheet. Only an organization can forbid its people to make folders. */
export function VoxnikGenericAddActions() {
  const workspaces = WorkspacesAndListsLiveCache().workspaces$.getValue();
  const organization = useController(followOwnOrganization).getValue();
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
