import { FolderSections } from '@/lists/navigation/FolderSections';
import { ListRows, useListDragGroup } from '@/lists/navigation/ListRows';
import { MOVE_TARGET } from '@/lists/navigation/moveTarget';
import { NavigationPanel } from '@/lists/navigation/NavigationPanel';
import { t } from '@/localization/t';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { GlobalSearchService } from '@/shell/services';
import { useBodyClass } from '@/shell/dom/useBodyClass';
import { useController } from '@/shell/useController';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { MenuButton } from '@/ui/menus/MenuButton';
import { MenuRow } from '@/ui/menus/MenuRow';
import { hasMenuRow } from '@/ui/menus/menuRows';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { CreateListToggle } from './CreateListToggle';
import { createTodosNavigation } from './createTodosNavigation';
import { SmartListRows } from './SmartListRows';
import { CountedLinkToList, TodosListRow } from './TodosListRow';
import './VoxnikTodosNavigation.css';

function ImportRow({ workspace }: { workspace: WorkspaceWithLists }) {
  const sources = (['wunderlistImport', 'msTodoImport', 'asanaImport'] as const).filter(name =>
    hasMenuRow(name, { workspace }),
  );
  if (sources.length === 0) return null;
  return (
    <VoxnikUiActionSheet
      title={t('CREATE_LIST_DIALOG.IMPORT')}
      rows={() => sources.map(name => <MenuRow key={name} name={name} context={{ workspace }} />)}
    >
      {toggle => <VoxnikUiListRow icon="vx vx-move" title={t('CREATE_LIST_DIALOG.IMPORT')} {...toggle} />}
    </VoxnikUiActionSheet>
  );
}

/** The Inbox, the smart lists and all folders. The search opens in the dialog that holds the panel. */
export function VoxnikTodosNavigation({ containerKey }: { containerKey?: string }) {
  const navigation = useController(createTodosNavigation);
  const listGroup = useListDragGroup(navigation.moveList);
  const { defaultFolder, inbox, defaultLists, folders } = navigation.arrangement$.getValue();
  const inInbox = { list: inbox };
  useBodyClass(voxnikIsOnMobilePhone && hasMenuRow('addEntry', inInbox) && 'voxnik-floating-button-is-visible');
  const addButton = voxnikIsOnMobilePhone && (
    <MenuButton name="addEntry" context={inInbox} kind="primary" class="voxnik-todos-navigation__floating-button" />
  );

  return (
    <NavigationPanel containerKey={containerKey} listGroup={listGroup} floating={addButton}>
      <div class="voxnik-navigation__top">
        {inbox && (
          <CountedLinkToList
            list={inbox}
            icon="vx vx-inbox"
            iconColor="var(--accent)"
            class={MOVE_TARGET}
            list-uuid={inbox.uuid}
          />
        )}
        <SmartListRows />
        {!voxnikIsOnMobilePhone && (
          <MenuRow name="search" context={{}} toggle={{ containerKey, isOpen: GlobalSearchService().isDialogOpen$ }} />
        )}
      </div>
      {defaultFolder && (
        <ListRows group={listGroup} folderId={defaultFolder.id} lists={defaultLists} Row={TodosListRow} />
      )}
      <FolderSections
        folders={folders}
        listGroup={listGroup}
        Row={TodosListRow}
        CreateToggle={CreateListToggle}
        onOrder={navigation.orderFolders}
      />
      <div class="voxnik-navigation__bottom">
        <CreateListToggle workspace={defaultFolder} showWorkspaces={folders.length > 0} opensNewList>
          {toggle => (
            <VoxnikUiListRow icon="vx vx-add" iconColor="var(--accent)" title={t('WORKSPACES.NEW_LIST')} {...toggle} />
          )}
        </CreateListToggle>
        {defaultFolder && <ImportRow workspace={defaultFolder} />}
      </div>
    </NavigationPanel>
  );
}
