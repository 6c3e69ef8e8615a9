import { AccessCount } from '@/lists/AccessCount';
import { isVisibleInWorkspace } from '@/lists/workspaces/showsWorkspaceMembers';
import { Text } from '@/localization/Text';
import { t } from '@/localization/t';
import { listVisibilityTypes } from '@/shared/constants/resources';
import type { List } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { VoxnikUiSwitch } from '@/ui/controls/VoxnikUiSwitch';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import { mayInList } from '@/ui/permissions/mayInList';

/** Opens a list to everybody in its workspace, or closes it to them. Only offered to members of that workspace. */
export function WorkspaceVisibility({ list }: { list: List }) {
  const { id, workspaceId } = list;
  const workspace = WorkspacesAndListsLiveCache()
    .allWorkspaces$.getValue()
    .find(known => known.id === workspaceId);
  const isInside = hasPermissions({ workspaceId, permissions: ['getWorkspaceAccesses'] });
  if (!workspace || !isInside || !appConfig.get('supportsPrivateLists')) return null;
  const disabled = !mayInList(list, 'updateListVisibility');

  async function change(willBeVisible: boolean) {
    // Queued offline, the list would look closed while others can still read it.
    requireConnection();
    const { LIST_AND_WORKSPACE_MEMBERS, LIST_MEMBERS } = listVisibilityTypes;
    const visibility = willBeVisible ? LIST_AND_WORKSPACE_MEMBERS : LIST_MEMBERS;
    await dispatchAndExplain(VoxnikStore().list({ id }).updateVisibility({ visibility }));
  }

  const accesses = <AccessCount key={workspaceId} of={VoxnikStore().workspaceAccesses({ workspaceId })} />;
  return (
    <VoxnikUiListSection header={t('SHARE_DIALOG.WORKSPACE_VISIBILITY.HEADING')}>
      <VoxnikUiListRow
        tag="label"
        kind="selectable"
        multiline
        icon="vx vx-members"
        title={t('WORKSPACE_ACCESS')}
        subTitle={
          <Text
            id="SHARE_DIALOG.WORKSPACE_VISIBILITY.WORKSPACE_ACCESS_SUB_TITLE"
            values={{ workspace: workspace.name, accesses }}
          />
        }
        disabled={disabled}
        right={
          <VoxnikUiSwitch
            value={isVisibleInWorkspace(list)}
            disabled={disabled}
            onChange={willBeVisible => void change(willBeVisible).catch(reportDialogFailure)}
          />
        }
      />
    </VoxnikUiListSection>
  );
}
