import type { ComponentType } from 'preact';
import type { List } from '@/shared/records/list';
import type { DragGroup } from '@/ui/drag/DragGroup';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { mayDragList, mayPlaceList } from '../actions/mayPlaceList';
import { MOVE_TARGET } from './moveTarget';
import type { ListRowProps } from './NavigationRow';

export type ListDragGroup = DragGroup<List, number>;

export interface ListMove {
  list: List;
  folderId: number;
  /** The list that it now follows. */
  previous: List | undefined;
}

/** Lets lists be dragged within and between the folders of one panel. Shared lists stay where they are. */
export const useListDragGroup = (moveList: (move: ListMove) => Promise<unknown>): ListDragGroup =>
  useDragGroup<List, number>({
    name: 'voxnik-navigation-list-dnd',
    keyOf: list => list.uuid,
    axis: 'y',
    moves: mayDragList,
    accepts: ({ item: list, target }) => mayPlaceList(list, target),
    onDrop: ({ item, target, previous }) => moveList({ list: item, folderId: target, previous }),
  });

interface Props {
  group: ListDragGroup;
  folderId: number;
  lists: readonly (List & { workspaceName?: string })[];
  /** The flavour's own. */
  Row: ComponentType<ListRowProps>;
  isFixed?: boolean;
}

/** The lists of one folder. They can be dragged, and take dragged entries. */
export function ListRows({ group, folderId, lists, Row, isFixed }: Props) {
  const zone = useDragContainer(group, { id: folderId, items: lists, disabled: isFixed });
  return (
    <div ref={zone.ref} class="voxnik-navigation__lists" workspace-id={folderId}>
      {zone.map((list: Props['lists'][number]) => (
        <Row
          key={list.uuid}
          list={list}
          subTitle={list.workspaceName}
          list-uuid={list.isBuilding ? undefined : list.uuid}
          {...zone.item(list, list.isBuilding ? undefined : MOVE_TARGET)}
        />
      ))}
    </div>
  );
}
