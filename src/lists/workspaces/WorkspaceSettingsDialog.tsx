import { useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { resourceTypes } from '@/shared/constants/resources';
import type { Workspace, WorkspaceWithLists } from '@/shared/records/list';
import { isDefaultFolder } from '@/shared/todoTags';
import { appConfig } from '@/shell/appConfig';
import { AuthenticationService, RouterService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { useLiveWorkspace } from '../data/useLiveRecord';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { currentApp, isOwnedByCurrentApp, nameOfApp, tagsOfApp } from '../actions/currentApp';
import { SavedInput } from '../SavedInput';
import { MAX_LENGTH_LONG } from '../textLimits';
import { mayInWorkspace } from './mayInWorkspace';

async function deleteWorkspace(workspace: Workspace) {
  await VoxnikConfirmService().confirmDeprecateWorkspace(workspace);
  await dispatchAndExplain(VoxnikStore().workspace(workspace).deprecate());
}

async function removeWorkspaceFromCurrentApp(workspace: Workspace) {
  const app = currentApp();
  await VoxnikConfirmService().confirmDelete({
    title: t('UNIVERSE.DISCONNECT_WORKSPACE'),
    text: t('UNIVERSE.DISCONNECT_WORKSPACE_CONFIRMATION', { workspace: workspace.name, app: nameOfApp(app) }),
    okButtonText: t('BUTTONS.DISCONNECT'),
  });
  requireConnection();
  const resource = { resourceType: resourceTypes.WORKSPACE, workspaceId: workspace.id };
  await VoxnikStore().removeResourceTags(tagsOfApp(workspace, app).map(({ tag }) => ({ ...resource, tag })));
}

function removalRowOf(workspace: Workspace, onRemoved: () => void) {
  const userId = AuthenticationService().requireUser().id;
  const row = (icon: string, title: string, remove: typeof deleteWorkspace) => (
    <VoxnikUiListRow
      kind="destructive-action"
      icon={icon}
      title={title}
      onClick={() => void remove(workspace).then(onRemoved).catch(reportDialogFailure)}
    />
  );

  if (!isOwnedByCurrentApp(workspace))
    return (
      appConfig.get('hidesUnconnectedFolders') &&
      mayInWorkspace(workspace, 'updateWorkspace') &&
      row('vx vx-close', t('BUTTONS.DISCONNECT'), removeWorkspaceFromCurrentApp)
    );
  // The Inbox is in this folder, and would be deleted with it.
  if (isDefaultFolder(workspace, userId)) return null;
  if (workspace.created_by === userId)
    return row('vx vx-delete', t('WORKSPACE_SETTINGS_DIALOG.SETTINGS.DELETE'), deleteWorkspace);
  const title = t('WORKSPACE_SETTINGS_DIALOG.ERROR_MESSAGES.NOT_OWNER');
  return <VoxnikUiListRow kind="information" icon="vx vx-info" multiline title={title} />;
}

function Settings({ dialog, initial }: { dialog: DialogHandle; initial: WorkspaceWithLists }) {
  const workspace = useLiveWorkspace(dialog, initial);
  const label = t('WORKSPACE_SETTINGS_DIALOG.SETTINGS.DESCRIPTION');
  const wasLeft = useRef(false);
  // With the folder, this closes by itself: without a reason, or because the folder's button goes too.
  dialog.setCloseHandler(({ isSubmit, reasonToClose, resolve, reject }) => {
    wasLeft.current = !!reasonToClose && reasonToClose !== 'toggleButtonDestroyed';
    return isSubmit ? resolve() : reject();
  });
  const removalRow = removalRowOf(workspace, () => void (wasLeft.current || RouterService().go('index')));
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection header={label}>
          <SavedInput
            label={label}
            value={workspace.description ?? ''}
            maxLength={MAX_LENGTH_LONG}
            disabled={!mayInWorkspace(workspace, 'updateWorkspace')}
            changedText={t('WORKSPACE_SETTINGS_DIALOG.SETTINGS.CHANGED')}
            onSave={description => dispatchAndExplain(VoxnikStore().workspace(workspace).update({ description }))}
          />
        </VoxnikUiListSection>
        {removalRow && <VoxnikUiListSection>{removalRow}</VoxnikUiListSection>}
      </VoxnikUiList>
    </DialogContent>
  );
}

export const WorkspaceSettingsDialog = ({ workspace }: { workspace: WorkspaceWithLists }) =>
  createDialog({
    title: t('WORKSPACE_SETTINGS_DIALOG.TABS.SETTINGS'),
    onlyAcceptSubmitMultilineShortcut: true,
    body: ({ dialog }) => <Settings dialog={dialog} initial={workspace} />,
  });
