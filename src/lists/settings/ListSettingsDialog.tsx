import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { getListHref, goToListState } from '@/platform/url/routeTargets';
import type { List, Workspace } from '@/shared/records/list';
import type { ListChanges } from '@/shared/requests/listRequests';
import { appConfig } from '@/shell/appConfig';
import { openInNewTab } from '@/shell/dom/openInNewTab';
import {
  AuthenticationService,
  BulkOperationService,
  CollectionDialogs,
  CollectionService,
  RouterService,
  VoxnikStore,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import { createDialog } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useLiveList } from '../data/useLiveRecord';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { MenuRow } from '@/ui/menus/MenuRow';
import { chooseMenuRow } from '@/ui/menus/menuRows';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';
import { mayChangeInBulk } from '@/ui/permissions/mayChangeInBulk';
import { mayInList } from '@/ui/permissions/mayInList';
import { shareLink } from '@/ui/shareLink';
import { isOwnedByCurrentApp } from '../actions/currentApp';
import { ListActionsService } from '../actions/ListActionsService';
import { CloneListDialog } from '../create/CloneListDialog';
import { SavedInput } from '../SavedInput';
import { MAX_LENGTH_LONG } from '../textLimits';
import { DefaultViewSection, ItemNameSection } from './ListDefaultsSections';
import { ListIconSection } from './ListIconSection';

type OfList = { list: List };

function shareListLink({ shortId, name }: List) {
  const link = getListHref({ listShortId: shortId, listName: name, includeView: false, absolute: true });
  shareLink({ link, text: name }).catch(reportDialogFailure);
}

/** Going to the copy closes these settings. */
function CloneRow({ list }: OfList) {
  return (
    <DialogToggle
      open={() => CloneListDialog({ list })}
      onResult={copy => goToListState({ listShortId: copy.shortId, listName: copy.name })}
    >
      {toggle => <VoxnikUiListRow {...toggle} icon="vx vx-copy" title={t('LIST_SETTINGS_DIALOG.ACTIONS.CLONE')} />}
    </DialogToggle>
  );
}

function MoveToWorkspaceRow({ list }: OfList) {
  const title = t('LIST_SETTINGS_DIALOG.ACTIONS.MOVE_TO_WORKSPACE');
  const { getWorkspacesWithPermissions, titleOf: getTitleForOption } = WorkspacesAndListsLiveCache();
  const options = getWorkspacesWithPermissions({ permissions: ['createListsInWorkspace'] }).filter(
    ({ id }) => id !== list.workspaceId,
  );
  const disabled = options.length === 0;
  const getIconClassNamesForOption = () => 'vx vx-folder-closed';
  return (
    <DialogToggle
      mode="dropdown"
      disabled={disabled}
      open={() =>
        VoxnikUiSelectDialog<Workspace>({ title, key: 'id', getTitleForOption, options, getIconClassNamesForOption })
      }
      onResult={workspace => workspace && ListActionsService.moveListToWorkspace({ list, workspace })}
    >
      {toggle => <VoxnikUiListRow {...toggle} icon="vx vx-move" title={title} disabled={disabled} />}
    </DialogToggle>
  );
}

/** The current filter, if it belongs to this list: these settings also open for lists that are not on the screen. */
function filterOf(list: List) {
  const shown = CollectionService().getFilter();
  return shown?.listId === list.id ? shown : null;
}

const exportLooks = {
  PDF: ['vx vx-print', 'LIST_SETTINGS_DIALOG.ACTIONS.PRINT'],
  CSV: ['vx vx-export', 'LIST_SETTINGS_DIALOG.ACTIONS.EXPORT_AS_CSV'],
} as const;

/** Exports what the filter on the screen lets through, for members. A guest is offered an account instead. */
function ExportRow({ list, mode, containerKey }: OfList & { mode: keyof typeof exportLooks; containerKey: string }) {
  const isGuest = AuthenticationService().isGuest();
  if (!appConfig.get('supportsTableExport') || !(isGuest || mayInList(list, 'getListEntries'))) return null;
  const [icon, text] = exportLooks[mode];

  function open() {
    if (isGuest) {
      openInNewTab(RouterService().href('register'));
      return null;
    }
    const shown = filterOf(list);
    const filter = shown?.getActiveTerms().length ? shown.buildFilterCriteria() : null;
    return chooseMenuRow('listExport', { list, mode, filter });
  }

  return (
    <DialogToggle containerKey={containerKey} open={open}>
      {toggle => <VoxnikUiListRow {...toggle} icon={icon} title={t(text)} disclosure />}
    </DialogToggle>
  );
}

const setValues = (list: List) =>
  BulkOperationService()
    .openModalAndSetValues({ list, filter: filterOf(list) })
    .catch(reportDialogFailure);

function MoveEntriesRow({ list, copyEntries }: OfList & { copyEntries: boolean }) {
  const workspaces = WorkspacesAndListsLiveCache().workspaces$.getValue();
  const disabled = !workspaces.some(({ lists }) => lists.some(({ id }) => id !== list.id));
  const text = copyEntries ? 'LIST_ENTRIES.COPY_ENTRIES_TO_LIST' : 'LIST_ENTRIES.MOVE_ENTRIES_TO_LIST';
  const title = t(text, { entryNamePlural: entryNameOf({ list, plural: true }) });

  function open() {
    const filter = filterOf(list)?.buildFilterCriteria();
    return CollectionDialogs().MoveEntriesDialog({
      list,
      filter,
      shouldMoveAll: true,
      listEntryUuids: [],
      copyEntries,
    });
  }

  return (
    <DialogToggle open={open} disabled={disabled}>
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          icon={copyEntries ? 'vx vx-copy' : 'vx vx-move'}
          title={title}
          disabled={disabled}
        />
      )}
    </DialogToggle>
  );
}

function RemovalSection({ list }: OfList) {
  const [mayArchive, mayDelete] = [mayInList(list, 'deprecateList'), mayInList(list, 'deleteList')];
  const isRemovable = appConfig.get('canListBeDeprecated')({ list }) && isOwnedByCurrentApp(list);
  if (!isRemovable || !(mayArchive || mayDelete)) return null;
  return (
    <VoxnikUiListSection>
      {mayArchive && (
        <VoxnikUiListRow
          kind="destructive-action"
          icon="vx vx-archive"
          title={t('LIST_SETTINGS_DIALOG.ACTIONS.DEPRECATE')}
          onClick={() => void ListActionsService.deprecateList(list).catch(reportDialogFailure)}
        />
      )}
      {mayDelete && (
        <VoxnikUiListRow
          kind="destructive-action"
          icon="vx vx-delete"
          title={t('LIST_SETTINGS_DIALOG.ACTIONS.DELETE')}
          onClick={() => void ListActionsService.deleteList(list).catch(reportDialogFailure)}
        />
      )}
    </VoxnikUiListSection>
  );
}

function ListSettings({ dialog, initial }: { dialog: DialogHandle; initial: List }) {
  const list = useLiveList(dialog, initial);
  const mayUpdate = mayInList(list, 'updateList');
  const update = (changes: Omit<ListChanges, 'settings'>) =>
    dispatchAndExplain(VoxnikStore().list(list).update(changes));
  const descriptionLabel = t('WORKSPACE_SETTINGS_DIALOG.SETTINGS.DESCRIPTION');

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection header={descriptionLabel}>
          <SavedInput
            label={descriptionLabel}
            value={list.description ?? ''}
            maxLength={MAX_LENGTH_LONG}
            disabled={!mayUpdate}
            onSave={description => update({ description })}
          />
        </VoxnikUiListSection>
        {mayUpdate && appConfig.get('canListHaveCustomIcon')({ list }) && (
          <ListIconSection list={list} update={update} containerKey={dialog.containerKey} />
        )}
        {mayUpdate && appConfig.get('supportsCustomEntryNames') && <ItemNameSection list={list} update={update} />}
        {mayUpdate && appConfig.get('supportsDefaultListView') && <DefaultViewSection list={list} update={update} />}
        <VoxnikUiListSection header={t('LIST_SETTINGS_DIALOG.SECTIONS.ACTIONS')}>
          <ExportRow list={list} mode="PDF" containerKey={dialog.containerKey} />
          <ExportRow list={list} mode="CSV" containerKey={dialog.containerKey} />
          <MenuRow name="emailList" context={{ list }} />
          <MenuRow name="printList" context={{ list }} />
          {appConfig.get('canListBeShared')({ list }) && (
            <VoxnikUiListRow
              icon="vx vx-link"
              title={t('LIST_ADD_ONS.PUBLISH.SHARE_LINK')}
              onClick={() => shareListLink(list)}
            />
          )}
          {appConfig.get('canListBeCloned')({ list }) && mayUpdate && <CloneRow list={list} />}
          {appConfig.get('canListBeMoved')({ list }) && mayInList(list, 'moveListToAnotherWorkspace') && (
            <MoveToWorkspaceRow list={list} />
          )}
        </VoxnikUiListSection>
        {mayChangeInBulk(list) && (
          <VoxnikUiListSection header={t('LIST_SETTINGS_DIALOG.SECTIONS.MULTIPLE_ITEMS_HEADING')}>
            <VoxnikUiListRow
              icon="vx vx-bulk"
              title={t('LIST_SETTINGS_DIALOG.ACTIONS.BULK_ACTION')}
              onClick={() => void setValues(list)}
            />
            <MoveEntriesRow list={list} copyEntries={false} />
            <MoveEntriesRow list={list} copyEntries />
          </VoxnikUiListSection>
        )}
        <RemovalSection list={list} />
      </VoxnikUiList>
    </DialogContent>
  );
}

/** Every setting is saved by itself, as soon as it is made. */
export const ListSettingsDialog = ({ list }: OfList) =>
  createDialog({
    title: t('BUTTONS.SETTINGS'),
    body: ({ dialog }) => <ListSettings dialog={dialog} initial={list} />,
  });
