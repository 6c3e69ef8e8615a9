import { useEffect, useRef } from 'preact/hooks';
import { t } from '@/localization/t';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { RouterService, VoxnikRecentListsService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { classNames } from '@/ui/classNames';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { Icon } from '@/ui/icons/Icon';
import { Spinner } from '@/ui/icons/Spinner';
import { ContentPlaceholder } from '@/ui/lists/ContentPlaceholder';
import { LoadFailure } from '@/ui/lists/LoadFailure';
import { chooseMenuRow, hasMenuRow } from '@/ui/menus/menuRows';
import { useKeptPlace } from '@/ui/scroll/useKeptPlace';
import { VoxnikUiScrollpane } from '@/ui/scroll/VoxnikUiScrollpane';
import { RoomForToasts } from '@/ui/toasts/RoomForToasts';
import { mayDragList, mayPlaceList } from '../actions/mayPlaceList';
import { placeList } from '../actions/placeList';
import { ChooseListToggle } from '../create/ChooseListToggle';
import type { NavigationWorkspace } from '../data/arrangeWorkspaces';
import { areRecentListsVisibleOnHomeScreen } from '../data/recentListsSettings';
import { mayInWorkspace } from '../workspaces/mayInWorkspace';
import { OnboardingVideo } from './OnboardingVideo';
import { VoxnikListBadge } from './VoxnikListBadge';
import './HomeScreen.css';

const CreateListTile = ({ workspace }: { workspace: WorkspaceWithLists }) => (
  <ChooseListToggle workspace={workspace}>
    {toggle => (
      <button
        type="button"
        class="voxnik-list-badge voxnik-list-badge--create"
        title={t('WORKSPACES.NEW_LIST')}
        {...toggle}
      >
        <span class="voxnik-list-icon">
          <Icon name="vx vx-add" />
        </span>
        {t('WORKSPACES.NEW_LIST')}
      </button>
    )}
  </ChooseListToggle>
);

function RecentLists() {
  const title = t('USER_ADD_ONS.RECENT_LISTS.NAME');
  const lists = VoxnikRecentListsService().getRecentLists();
  if (lists.length === 0) return null;
  return (
    <section aria-label={title}>
      <header>
        <DialogToggle mode="dropdown" open={() => chooseMenuRow('recentListsSettings', {})}>
          {toggle => (
            <h2>
              <button type="button" {...toggle}>
                {title}
              </button>
            </h2>
          )}
        </DialogToggle>
      </header>
      <div class="voxnik-workspaces__recent-lists">
        {lists.map(list => (
          <VoxnikListBadge key={list.uuid} list={list} />
        ))}
      </div>
    </section>
  );
}

function WorkspaceHeading({ workspace }: { workspace: WorkspaceWithLists }) {
  const title = WorkspacesAndListsLiveCache().titleOf(workspace);
  const toSettings = (
    <DialogToggle useAsMaster open={() => chooseMenuRow('workspaceSettings', { workspace })}>
      {toggle => (
        <button type="button" {...toggle}>
          {title}
        </button>
      )}
    </DialogToggle>
  );
  return (
    <>
      <h2>{hasMenuRow('workspaceSettings', { workspace }) ? toSettings : title}</h2>
      {workspace.description && <p>{workspace.description}</p>}
    </>
  );
}

function WorkspaceSection({ workspace, group }: { workspace: NavigationWorkspace; group: DragGroup<List, number> }) {
  const mayCreate = !workspace.isSharedListsWorkspace && mayInWorkspace(workspace, 'createListsInWorkspace');
  const zone = useDragContainer(group, { id: workspace.id, items: workspace.lists });
  const section = useRef<HTMLElement>(null);
  const isWanted = RouterService().params().scrollDownToWorkspaceById === workspace.id;
  useEffect(() => void (isWanted && section.current?.scrollIntoView({ block: 'nearest' })), [isWanted]);
  return (
    <section ref={section} aria-label={WorkspacesAndListsLiveCache().titleOf(workspace)}>
      <header>
        {workspace.isSharedListsWorkspace ? <h2>{workspace.name}</h2> : <WorkspaceHeading workspace={workspace} />}
      </header>
      <div
        ref={zone.ref}
        class={classNames(
          'voxnik-workspaces__dropzone',
          mayInWorkspace(workspace, 'reorderListsInWorkspace') && 'voxnik-workspaces__dropzone--dragable',
        )}
        workspace-id={workspace.id}
      >
        {zone.map(list => (
          <div key={list.uuid} {...zone.item(list)}>
            <VoxnikListBadge list={list} />
          </div>
        ))}
        {mayCreate && (
          <div>
            <CreateListTile workspace={workspace} />
          </div>
        )}
      </div>
    </section>
  );
}

/** Every workspace with its lists as tiles. */
export function HomeScreen() {
  const cache = WorkspacesAndListsLiveCache();
  const group = useDragGroup<List, number>({
    name: 'list-tiles',
    direction: 'grid',
    keyOf: list => list.uuid,
    moves: (list, source) => !voxnikIsOnMobile && mayDragList(list, source),
    accepts: ({ item, target }) => mayPlaceList(item, target),
    onDrop: ({ item, target, previous }) => placeList({ list: item, folderId: target, previous }),
  });
  const scrollTop$ = useKeptPlace('home', 0);
  const workspaces = cache.workspacesWithSharedLists$.getValue();
  const error = cache.loadError$.getValue();

  if (error) return <LoadFailure error={error} onRetry={cache.retry} />;
  if (cache.isLoading$.getValue()) return <Spinner block />;
  return (
    <VoxnikUiScrollpane class="voxnik-workspaces" scrollTop$={scrollTop$}>
      {workspaces.length === 0 && <ContentPlaceholder icon="vx vx-folder-open" title={t('USER_HAS_NO_WORKSPACES')} />}
      {areRecentListsVisibleOnHomeScreen() && <RecentLists />}
      {workspaces.map(workspace => (
        <WorkspaceSection key={workspace.id} workspace={workspace} group={group} />
      ))}
      <OnboardingVideo />
      <RoomForToasts />
    </VoxnikUiScrollpane>
  );
}
