import { MOVE_TARGET } from '@/collection/entries/moveEntryToList';
import { t } from '@/localization/t';
import { getListHref } from '@/platform/url/routeTargets';
import type { List } from '@/shared/records/list';
import { isInbox } from '@/shared/todoTags';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { NavigationBarParameterService } from '@/shell/services';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { SwipeButton, VoxnikUiSwipeMenu } from '@/ui/drag/VoxnikUiSwipeMenu';
import { Spinner } from '@/ui/icons/Spinner';
import { VoxnikListIcon } from '@/ui/icons/VoxnikListIcon';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '@/ui/lists/VoxnikUiListRow';
import type { TodosNavigation } from './createTodosNavigation';
import { NavigationRow } from './NavigationRow';
import { VoxnikTodosListContextMenu } from './VoxnikTodosListContextMenu';

export type ListDragGroup = DragGroup<List, number>;

interface RowProps extends Omit<VoxnikUiListRowProps, 'list'> {
  list: List;
  navigation: TodosNavigation;
}

export function LinkToList({ list, navigation: { lastState }, ...row }: RowProps) {
  return (
    <NavigationRow
      title={list.name}
      href={getListHref({ listShortId: list.shortId, listName: list.name })}
      current={NavigationBarParameterService().getParams().selectedList?.id === list.id}
      wasLeft={/^list(\.|$)/.test(lastState.name) && lastState.params.listShortId === list.shortId}
      count={({ byListId }) => byListId[list.id]}
      {...row}
    />
  );
}

function ListRow({ list, navigation, ...row }: RowProps) {
  if (list.isBuilding) {
    // The stand-in of a list that is being imported has no address yet.
    return list.shortId ? (
      <LinkToList list={list} navigation={navigation} left={<Spinner />} {...row} />
    ) : (
      <VoxnikUiListRow title={list.name} left={<Spinner />} {...row} />
    );
  }

  const shown = { list, navigation, left: <VoxnikListIcon list={list} />, 'list-uuid': list.uuid, ...row };
  // Somebody else's Inbox comes along with their shared folder.
  if (isInbox(list)) return <LinkToList {...shown} />;
  if (!voxnikIsOnMobile) {
    return (
      <VoxnikTodosListContextMenu list={list} contextMenu>
        {toggle => <LinkToList {...shown} {...toggle} />}
      </VoxnikTodosListContextMenu>
    );
  }
  return (
    <LinkToList {...shown}>
      <VoxnikUiSwipeMenu
        right={
          <VoxnikTodosListContextMenu list={list}>
            {toggle => <SwipeButton icon="vx vx-options3" label={t('MORE')} {...toggle} />}
          </VoxnikTodosListContextMenu>
        }
      />
    </LinkToList>
  );
}

interface Props {
  navigation: TodosNavigation;
  group: ListDragGroup;
  folderId: number;
  lists: readonly (List & { workspaceName?: string })[];
}

/** The lists of one folder. They can be dragged, and take dragged tasks. */
export function ListRows({ navigation, group, folderId, lists }: Props) {
  const zone = useDragContainer(group, { id: folderId, items: lists });
  return (
    <div ref={zone.ref} class="voxnik-navigation__lists" workspace-id={folderId}>
      {zone.map((list: Props['lists'][number]) => (
        <ListRow
          key={list.uuid}
          list={list}
          navigation={navigation}
          subTitle={list.workspaceName}
          {...zone.item(list, list.isBuilding ? undefined : MOVE_TARGET)}
        />
      ))}
    </div>
  );
}
