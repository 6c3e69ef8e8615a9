import type { NavigationWorkspace } from '@/lists/data/arrangeWorkspaces';
import { workspaceVisibility } from '@/lists/navigation/workspaceVisibility';
import { t } from '@/localization/t';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { chooseMenuRow, hasMenuRow } from '@/ui/menus/menuRows';
import { hasPermissions } from '@/ui/permissions/hasPermissions';
import { CreateListToggle } from './CreateListToggle';
import type { TodosNavigation } from './createTodosNavigation';
import { ListRows, type ListDragGroup } from './ListRows';

/** Under the pointer they appear in the header; a finger swipes them out. */
function FolderButtons({ workspace }: { workspace: WorkspaceWithLists }) {
  const Control = voxnikIsOnMobile ? SwipeButton : Button;
  const mayCreate = hasPermissions({ workspaceId: workspace.id, permissions: ['createListsInWorkspace'] });
  const hasSettings = hasMenuRow('workspaceSettings', { workspace });
  if (!mayCreate && !hasSettings) return null;

  const buttons = (
    <>
      {mayCreate && (
        <CreateListToggle workspace={workspace}>
          {toggle => <Control icon="vx vx-add" label={t('WORKSPACES.NEW_LIST')} {...toggle} />}
        </CreateListToggle>
      )}
      {hasSettings && (
        <DialogToggle open={() => chooseMenuRow('workspaceSettings', { workspace })} useAsMaster>
          {toggle => <Control icon="vx vx-options3" label={t('BUTTONS.SETTINGS')} {...toggle} />}
        </DialogToggle>
      )}
    </>
  );
  return voxnikIsOnMobile ? (
    <VoxnikUiSwipeMenu right={buttons} />
  ) : (
    <div class="voxnik-navigation__folder-buttons">{buttons}</div>
  );
}

interface Props {
  navigation: TodosNavigation;
  listGroup: ListDragGroup;
  folders: readonly NavigationWorkspace[];
}

export function FolderSections({ navigation, listGroup, folders }: Props) {
  const group = useDragGroup<NavigationWorkspace>({
    name: 'voxnik-navigation-workspace-dnd',
    inProgressClass: 'voxnik-navigation-workspace-dnd-in-progress',
    keyOf: folder => folder.id,
    axis: 'y',
    hasHandles: true,
    onDrop: move => navigation.orderFolders(move.getOrder()),
  });
  const zone = useDragContainer(group, { id: undefined, items: folders });
  const isListDragged = !!listGroup.displacement$.getValue();

  return (
    <div ref={zone.ref} class="voxnik-navigation__folders">
      {zone.map(folder => {
        const isOpen = workspaceVisibility.get(folder.id);
        return (
          <VoxnikUiListSection
            key={folder.id}
            header={folder.name}
            headerAttributes={group.handle}
            headerRight={!folder.isSharedListsWorkspace && <FolderButtons workspace={folder} />}
            sticky
            isOpen={isOpen}
            onToggle={() => void workspaceVisibility.toggle(folder.id).catch(console.warn)}
            {...zone.item(folder, isOpen ? undefined : 'voxnik-navigation__section--is-collapsed')}
          >
            <ListRows navigation={navigation} group={listGroup} folderId={folder.id} lists={folder.lists} />
            {folder.lists.length === 0 && !isListDragged && (
              <VoxnikUiListRow class="voxnik-navigation__no-lists" kind="information" title={t('NO_LISTS_YET')} />
            )}
          </VoxnikUiListSection>
        );
      })}
    </div>
  );
}
