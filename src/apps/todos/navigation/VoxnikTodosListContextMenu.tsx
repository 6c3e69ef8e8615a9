import { WorkspaceService } from '@/lists/WorkspaceService';
import { ListActionsService } from '@/lists/actions/ListActionsService';
import { tellOfFailedCopy } from '@/lists/create/tellOfFailedCopy';
import { ListModelService } from '@/lists/data/ListModelService';
import { stringifyConnection } from '@/localization/stringifyConnection';
import { t } from '@/localization/t';
import { apps } from '@/shared/constants/apps';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import { isOwnedByTodos } from '@/shared/todoTags';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ToastService, WorkspacesAndListsLiveCache, VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { VoxnikUiActionSheet, type VoxnikUiActionSheetProps } from '@/ui/menus/VoxnikUiActionSheet';
import { newUuid } from '@/shared/uuid';
import { mayInList } from '@/ui/permissions/mayInList';
import { useMayCreateFolder } from '@/ui/permissions/useMayCreateFolder';
import { VoxnikRequiredPermissions } from '@/ui/permissions/VoxnikRequiredPermissions';

async function moveToNewFolder(list: List) {
  const voxnik = VoxnikStore();
  const folder = await WorkspaceService.openCreateWorkspaceModal();
  await dispatchAndExplain(voxnik.list(list).moveToWorkspace({ workspaceId: folder.id, beforeAnchorId: -1 }));
}

/** By the id of the copied list: the uuid of its copy, which the server may have made although no answer came. */
const unansweredCopies = new Map<number, string>();

async function duplicate(list: List) {
  const former = unansweredCopies.get(list.id);
  const uuid = former && !WorkspacesAndListsLiveCache().peekList({ uuid: former }) ? former : newUuid();
  unansweredCopies.set(list.id, uuid);
  const isOnline = VoxnikStore().isOnline();
  try {
    await ListModelService.cloneList(list.id, list.workspaceId, {
      name: `${list.name} ${t('FILTERS.FILTERS_POPUP.DUPLICATED_FILTER_NAME_EXTENSION')}`,
      uuid,
    });
    unansweredCopies.delete(list.id);
  } catch (error) {
    if (isOnline) return tellOfFailedCopy(error, 'CLONE_LIST_DIALOG.ERROR_MESSAGES.CLONE_LIST_FAILED');
    console.warn(error);
    ToastService().create({
      type: 'error',
      title: stringifyConnection(VoxnikStore().getConnection()) || undefined,
      message: t('CLONE_LIST_DIALOG.ERROR_MESSAGES.CLONE_LIST_FAILED'),
      showOkayButton: true,
    });
  }
}

/** A list of the app's own can be archived or deleted; one that was connected from elsewhere only disconnected. */
function RemovingRows({ list }: { list: List }) {
  const actions = ListActionsService;
  const isOwned = isOwnedByTodos(list);
  const row = (icon: string, text: TextKey, remove: () => Promise<unknown>) => (
    <VoxnikUiListRow
      kind="destructive-action"
      icon={icon}
      title={t(text)}
      onClick={() => remove().catch(reportDialogFailure)}
    />
  );

  return (
    <>
      {isOwned &&
        mayInList(list, 'deprecateList') &&
        row('vx vx-archive', 'BUTTONS.DEPRECATE', () => actions.deprecateList(list))}
      {isOwned &&
        mayInList(list, 'deleteList') &&
        row('vx vx-delete', 'BUTTONS.DELETE', () => actions.deleteList(list))}
      {!isOwned &&
        mayInList(list, 'updateList') &&
        row('vx vx-close', 'BUTTONS.DISCONNECT', () => actions.removeListFromApp({ app: apps.todos, list }))}
    </>
  );
}

function Rows({ list }: { list: List }) {
  const mayCreateFolder = useMayCreateFolder();
  return (
    <>
      <VoxnikUiListSection header={voxnikIsOnMobilePhone && list.name}>
        {mayCreateFolder && mayInList(list, 'moveListToAnotherWorkspace') && (
          <VoxnikUiListRow
            icon="vx vx-add-workspace"
            title={t('MOVE_TO_NEW_WORKPACE')}
            onClick={() => moveToNewFolder(list).catch(reportDialogFailure)}
          />
        )}
        <MenuRow name="listSettings" context={{ list }} toggle={{ useAsMaster: true }} />
        <MenuRow name="emailList" context={{ list }} />
        <MenuRow name="printList" context={{ list }} />
        <VoxnikRequiredPermissions workspaceId={list.workspaceId} permissions={['createListsInWorkspace']}>
          <VoxnikUiListRow
            icon="vx vx-copy"
            title={t('LIST_SETTINGS_DIALOG.ACTIONS.CLONE')}
            onClick={() => duplicate(list)}
          />
        </VoxnikRequiredPermissions>
      </VoxnikUiListSection>
      <VoxnikUiListSection>
        <RemovingRows list={list} />
      </VoxnikUiListSection>
    </>
  );
}

export function VoxnikTodosListContextMenu({
  list,
  ...sheet
}: Omit<VoxnikUiActionSheetProps, 'rows' | 'title'> & { list: List }) {
  return <VoxnikUiActionSheet title={list.name} {...sheet} rows={() => <Rows list={list} />} />;
}
