import { useEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import { goToListState } from '@/platform/url/routeTargets';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { appConfig } from '@/shell/appConfig';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { RouterService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { DragGroup } from '@/ui/drag/DragGroup';
import type { Move } from '@/ui/drag/dragTypes';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { chooseMenuRow, hasMenuRow } from '@/ui/menus/menuRows';
import { useKeptPlace } from '@/ui/scroll/useKeptPlace';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { ListActionsService } from '../actions/ListActionsService';
import type { NavigationWorkspace } from '../data/arrangeWorkspaces';
import { CreateListDialog } from '../listDialogs';
import { mayInWorkspace } from '../workspaces/mayInWorkspace';
import { VoxnikListBadge } from './VoxnikListBadge';
import './HomeScreen.css';

/** A workspace's lists end with the tile that makes one, behind which nothing can be dropped. */
type Tile = List | { createIn: NavigationWorkspace };

const isList = (tile: Tile | undefined): tile is List => !!tile && !('createIn' in tile);
const keyOf = (tile: Tile) => (isList(tile) ? tile.uuid : `new-list-button-${tile.createIn.id}`);
const mayArrange = (id: number) => mayInWorkspace({ id }, 'reorderListsInWorkspace');

function accepts({ item, source, target, previous }: Move<Tile, number>) {
  const mayLeave = source === target || appConfig.get('canListBeMoved')({ list: item as List });
  return mayLeave && mayArrange(target) && (!previous || isList(previous));
}

async function drop({ item, source, target, previous }: Move<Tile, number>) {
  const list = item as List;
  const beforeAnchorId = isList(previous) ? previous.id : -1;
  const workspace = (await WorkspacesAndListsLiveCache().getWorkspace({ id: target }))!;
  if (source !== target) return ListActionsService.moveListToWorkspace({ list, workspace, beforeAnchorId });
  await dispatchAndExplain(VoxnikStore().workspace(workspace).reorderLists({ toSortId: list.id, beforeAnchorId }));
}

function CreateListTile({ workspace }: { workspace: NavigationWorkspace }) {
  return (
    <DialogToggle
      open={() => CreateListDialog({ workspace })}
      onResult={list => list.isBuilding || goToListState({ listShortId: list.shortId, listName: list.name })}
    >
      {toggle => (
        <button type="button" class="voxnik-list-badge voxnik-list-badge--create voxnik-panel" {...toggle}>
          <Icon name="vx vx-add" />
          {t('WORKSPACES.NEW_LIST')}
        </button>
      )}
    </DialogToggle>
  );
}

function WorkspaceHeading({ workspace }: { workspace: WorkspaceWithLists }) {
  const toSettings = (
    <DialogToggle useAsMaster open={() => chooseMenuRow('workspaceSettings', { workspace })}>
      {toggle => (
        <button type="button" {...toggle}>
          {workspace.name}
        </button>
      )}
    </DialogToggle>
  );
  return (
    <>
      <h2>{hasMenuRow('workspaceSettings', { workspace }) ? toSettings : workspace.name}</h2>
      {workspace.description && <p>{workspace.description}</p>}
    </>
  );
}

function WorkspaceSection({ workspace, group }: { workspace: NavigationWorkspace; group: DragGroup<Tile, number> }) {
  const mayCreate = mayInWorkspace(workspace, 'createListsInWorkspace');
  const items: Tile[] = mayCreate ? [...workspace.lists, { createIn: workspace }] : workspace.lists;
  const zone = useDragContainer(group, { id: workspace.id, items });
  const section = useRef<HTMLElement>(null);
  const isWanted = RouterService().params().scrollDownToWorkspaceById === workspace.id;
  useEffect(() => void (isWanted && section.current?.scrollIntoView({ block: 'nearest' })), [isWanted]);
  return (
    <section ref={section} aria-label={workspace.name}>
      <header class="voxnik-panel">
        {workspace.isSharedListsWorkspace ? <h2>{workspace.name}</h2> : <WorkspaceHeading workspace={workspace} />}
      </header>
      <div ref={zone.ref} class="voxnik-workspaces__dropzone">
        {zone.map(tile => (
          <div key={keyOf(tile)} {...zone.item(tile)}>
            {isList(tile) ? <VoxnikListBadge list={tile} /> : <CreateListTile workspace={workspace} />}
          </div>
        ))}
      </div>
    </section>
  );
}

/** Every workspace with its lists as tiles. */
export function HomeScreen() {
  const cache = WorkspacesAndListsLiveCache();
  const group = useDragGroup<Tile, number>({
    name: 'list-tiles',
    direction: 'grid',
    keyOf,
    moves: (tile, source) => !voxnikIsOnMobile && isList(tile) && !tile.isBuilding && mayArrange(source),
    accepts,
    onDrop: move => drop(move).catch(reportDialogFailure),
  });
  const scrollTop$ = useKeptPlace('home', 0);
  const workspaces = cache.workspacesWithSharedLists$.getValue();
  const error = cache.loadError$.getValue();

  if (error) return <LoadFailure error={error} onRetry={cache.retry} />;
  if (cache.isLoading$.getValue()) return <Spinner block />;
  if (workspaces.length === 0)
    return <ContentPlaceholder icon="vx vx-folder-open" title={t('USER_HAS_NO_WORKSPACES')} />;
  return (
    <VoxnikUiScrollpane class="voxnik-workspaces" scrollTop$={scrollTop$}>
      {workspaces.map(workspace => (
        <WorkspaceSection key={workspace.id} workspace={workspace} group={group} />
      ))}
    </VoxnikUiScrollpane>
  );
}
