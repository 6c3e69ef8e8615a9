import type { ComponentChildren, ComponentType } from 'preact';
import { t } from '@/localization/t';
import { FormattedText } from '@/platform/FormattedText';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { WorkspacesAndListsLiveCache } from '@/shell/services';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { chooseMenuRow, hasMenuRow } from '@/ui/menus/menuRows';
import type { NavigationWorkspace } from '../data/arrangeWorkspaces';
import { mayInWorkspace } from '../workspaces/mayInWorkspace';
import { FoldingSection, HeaderButton, HeaderButtons } from './FoldingSection';
import { ListRows, type ListDragGroup } from './ListRows';
import type { ListRowProps } from './NavigationRow';

interface Props {
  folders: readonly NavigationWorkspace[];
  listGroup: ListDragGroup;
  /** The flavour's row of a list. */
  Row: ComponentType<ListRowProps>;
  /** The flavour's way to a new list. */
  CreateToggle: ComponentType<{ workspace: WorkspaceWithLists; children(toggle: ToggleProps): ComponentChildren }>;
  /** What the folders were narrowed by. While there is one, all of them are open and nothing can be dragged. */
  query?: string;
  onOrder(folders: readonly NavigationWorkspace[]): Promise<unknown>;
}

function FolderButtons({ workspace, CreateToggle }: Pick<Props, 'CreateToggle'> & { workspace: WorkspaceWithLists }) {
  const mayCreate = mayInWorkspace(workspace, 'createListsInWorkspace');
  const hasSettings = hasMenuRow('workspaceSettings', { workspace });
  if (!mayCreate && !hasSettings) return null;

  return (
    <HeaderButtons>
      {mayCreate && (
        <CreateToggle workspace={workspace}>
          {toggle => <HeaderButton icon="vx vx-add" label={t('WORKSPACES.NEW_LIST')} {...toggle} />}
        </CreateToggle>
      )}
      {hasSettings && (
        <DialogToggle open={() => chooseMenuRow('workspaceSettings', { workspace })} useAsMaster>
          {toggle => <HeaderButton icon="vx vx-options3" label={t('BUTTONS.SETTINGS')} {...toggle} />}
        </DialogToggle>
      )}
    </HeaderButtons>
  );
}

/** The folders with their lists. A folder is dragged by its header. */
export function FolderSections({ folders, listGroup, Row, CreateToggle, query, onOrder }: Props) {
  const { titleOf } = WorkspacesAndListsLiveCache();
  const group = useDragGroup<NavigationWorkspace>({
    name: 'voxnik-navigation-workspace-dnd',
    inProgressClass: 'voxnik-navigation-workspace-dnd-in-progress',
    keyOf: folder => folder.id,
    axis: 'y',
    hasHandles: true,
    onDrop: move => onOrder(move.getOrder()),
  });
  const isSearching = !!query;
  const zone = useDragContainer(group, { id: undefined, items: folders, disabled: isSearching });
  const isListDragged = !!listGroup.displacement$.getValue();

  return (
    <div ref={zone.ref} class="voxnik-navigation__folders">
      {zone.map(folder => (
        <FoldingSection
          key={folder.id}
          sectionId={folder.id}
          staysOpen={isSearching}
          header={
            query ? (
              <span>
                <FormattedText text={titleOf(folder)} searchWords={query} />
              </span>
            ) : (
              titleOf(folder)
            )
          }
          headerAttributes={group.handle}
          headerRight={
            !folder.isSharedListsWorkspace && <FolderButtons workspace={folder} CreateToggle={CreateToggle} />
          }
          {...zone.item(folder)}
        >
          <ListRows group={listGroup} folderId={folder.id} lists={folder.lists} Row={Row} isFixed={isSearching} />
          {folder.lists.length === 0 && !isListDragged && (
            <VoxnikUiListRow class="voxnik-navigation__no-lists" kind="information" title={t('NO_LISTS_YET')} />
          )}
        </FoldingSection>
      ))}
    </div>
  );
}
