import { t } from '@/localization/t';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';
import { track } from '@/shell/track';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogHeader } from '@/ui/dialogs/DialogHeader';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { useLiveWorkspace } from '../data/useLiveRecord';
import { Icon } from '@/ui/icons/Icon';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { AccessCount } from '../AccessCount';
import { SavedInput } from '../SavedInput';
import { MAX_LENGTH_MEDIUM } from '../textLimits';
import { DeprecatedListsDialog } from './DeprecatedListsDialog';
import { mayInWorkspace } from './mayInWorkspace';
import { WorkspaceSettingsDialog } from './WorkspaceSettingsDialog';
import '../masterPage.css';

export interface WorkspaceDialogParams {
  workspace: WorkspaceWithLists;
  /** The page to open at once. Without it the settings open, where there is room for them beside the menu. */
  initialTab?: 'settings' | 'members' | 'activities' | 'deprecatedLists' | null;
}

function WorkspaceMenu({ dialog, initialTab, ...params }: WorkspaceDialogParams & { dialog: DialogHandle }) {
  const workspace = useLiveWorkspace(dialog, params.workspace);
  const beside = { containerKey: dialog.containerKey };
  const settings = useDialogToggle({
    ...beside,
    isOpen: initialTab === 'settings',
    initialDetailsDialog: !initialTab,
    open: () => WorkspaceSettingsDialog({ workspace }),
  });
  const archive = useDialogToggle({
    ...beside,
    isOpen: initialTab === 'deprecatedLists',
    open: () => DeprecatedListsDialog({ workspaceId: workspace.id }),
  });
  const page = (tab: typeof initialTab) => ({
    context: { workspace },
    toggle: { ...beside, isOpen: initialTab === tab },
    disclosure: true,
  });
  const nameLabel = t('WORKSPACE_SETTINGS_DIALOG.SECTIONS.NAME');

  return (
    <DialogContent>
      <DialogHeader cancelButton={null} title={<h2 class="voxnik-one-line-ellipsis">{workspace.name}</h2>} />
      <div class="voxnik-master-page-icon">
        <Icon name="vx vx-folder-closed" />
      </div>
      <VoxnikUiList>
        <VoxnikUiListSection header={nameLabel}>
          <SavedInput
            icon="vx vx-edit"
            label={nameLabel}
            value={workspace.name}
            maxLength={MAX_LENGTH_MEDIUM}
            disabled={!mayInWorkspace(workspace, 'updateWorkspace')}
            onSave={name => !!name.trim() && dispatchAndExplain(VoxnikStore().workspace(workspace).update({ name }))}
          />
        </VoxnikUiListSection>
        <VoxnikUiListSection header={t('WORKSPACE_SETTINGS_DIALOG.SECTIONS.GENERAL')}>
          <VoxnikUiListRow
            {...settings.props}
            icon="vx vx-settings"
            title={t('WORKSPACE_SETTINGS_DIALOG.TABS.SETTINGS')}
            disclosure
          />
          <MenuRow
            name="workspaceAccess"
            {...page('members')}
            subTitle={<AccessCount of={VoxnikStore().workspaceAccesses({ workspaceId: workspace.id })} />}
          />
          <MenuRow name="workspaceActivities" {...page('activities')} />
          <VoxnikUiListRow
            {...archive.props}
            icon="vx vx-archive"
            title={t('WORKSPACE_SETTINGS_DIALOG.TABS.DEPRECATED_LISTS')}
            disclosure
          />
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}

/** The menu of one workspace. Its pages open beside it, where there is room. */
export function WorkspaceDialog(params: WorkspaceDialogParams) {
  track('openTeamPage');
  return createDialog({
    title: params.workspace.name,
    useAsMaster: true,
    body: ({ dialog }) => <WorkspaceMenu dialog={dialog} {...params} />,
  });
}
