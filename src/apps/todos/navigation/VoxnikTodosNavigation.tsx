import { MOVE_TARGET } from '@/collection/entries/moveEntryToList';
import { t } from '@/localization/t';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import { GlobalSearchService, MobileStateTransitionService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { useBodyClass } from '@/shell/dom/useBodyClass';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { MenuButton } from '@/ui/menus/MenuButton';
import { MenuRow } from '@/ui/menus/MenuRow';
import { hasMenuRow } from '@/ui/menus/menuRows';
import { VoxnikUiActionSheet } from '@/ui/menus/VoxnikUiActionSheet';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { CreateListToggle } from './CreateListToggle';
import { createTodosNavigation, type TodosNavigation } from './createTodosNavigation';
import { FolderSections } from './FolderSections';
import { LinkToList, ListRows } from './ListRows';
import { SmartListRows } from './SmartListRows';
import './VoxnikTodosNavigation.css';

const content = 'voxnik-navigation__content';
const sharedListsId = -1;

/** Outlives the panel, which on a phone makes way for every list. */
const scrollTop$ = new ObservableValue(0);

/** The line that rows pass under. A component of its own, so that scrolling draws nothing else. */
const Edge = () => <div class="voxnik-navigation__edge" hidden={scrollTop$.getValue() <= 0} />;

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

interface Props {
  /** Of the dialog that holds the panel; the search opens there. */
  containerKey?: string;
}

function Content({ navigation, containerKey }: Props & { navigation: TodosNavigation }) {
  const { defaultFolder, inbox, defaultLists, folders } = navigation.arrangement$.getValue();
  const listGroup = useDragGroup<List, number>({
    name: 'voxnik-navigation-list-dnd',
    keyOf: list => list.uuid,
    axis: 'y',
    moves: (list, source) => source !== sharedListsId && !list.isBuilding && appConfig.get('canListBeMoved')({ list }),
    accepts: ({ target }) => target !== sharedListsId,
    onDrop: ({ item, target, previous }) => navigation.moveList({ list: item, folderId: target, previous }),
  });

  return (
    <VoxnikUiList
      look="plain"
      class={classNames(
        content,
        listGroup.dragged$.getValue() && `${content}--list-drag-and-drop-in-progress`,
        voxnikIsOnMobilePhone &&
          !MobileStateTransitionService().inProgress$.getValue() &&
          `${content}--mobile-transition-complete`,
      )}
    >
      <div class="voxnik-navigation__top">
        {inbox && (
          <LinkToList
            list={inbox}
            navigation={navigation}
            icon="vx vx-inbox"
            iconColor="var(--accent)"
            class={MOVE_TARGET}
            list-uuid={inbox.uuid}
          />
        )}
        <SmartListRows navigation={navigation} />
        {!voxnikIsOnMobilePhone && (
          <MenuRow name="search" context={{}} toggle={{ containerKey, isOpen: GlobalSearchService().isDialogOpen$ }} />
        )}
      </div>
      {defaultFolder && (
        <ListRows navigation={navigation} group={listGroup} folderId={defaultFolder.id} lists={defaultLists} />
      )}
      <FolderSections navigation={navigation} listGroup={listGroup} folders={folders} />
      <div class="voxnik-navigation__bottom">
        <CreateListToggle workspace={defaultFolder} showWorkspaces={folders.length > 0} opensNewList>
          {toggle => (
            <VoxnikUiListRow icon="vx vx-add" iconColor="var(--accent)" title={t('WORKSPACES.NEW_LIST')} {...toggle} />
          )}
        </CreateListToggle>
        {defaultFolder && <ImportRow workspace={defaultFolder} />}
      </div>
    </VoxnikUiList>
  );
}

/** The Inbox, the smart lists and all folders: the side panel, and the home screen of a phone. */
export function VoxnikTodosNavigation({ containerKey }: Props) {
  const navigation = useController(createTodosNavigation);
  const cache = WorkspacesAndListsLiveCache();
  const loadError = cache.loadError$.getValue();
  const isLoading = cache.isLoading$.getValue();
  const inInbox = { list: navigation.arrangement$.getValue().inbox };
  useBodyClass(voxnikIsOnMobilePhone && hasMenuRow('addEntry', inInbox) && 'voxnik-floating-button-is-visible');

  return (
    <nav class={classNames('voxnik-navigation', !containerKey && 'voxnik-panel')} aria-busy={isLoading}>
      <Edge />
      <VoxnikUiScrollpane scrollTop$={scrollTop$}>
        {isLoading ? null : loadError ? (
          <LoadFailure error={loadError} onRetry={cache.retry} />
        ) : (
          <Content navigation={navigation} containerKey={containerKey} />
        )}
      </VoxnikUiScrollpane>
      {voxnikIsOnMobilePhone && (
        <MenuButton name="addEntry" context={inInbox} kind="primary" class="voxnik-todos-navigation__floating-button" />
      )}
    </nav>
  );
}
