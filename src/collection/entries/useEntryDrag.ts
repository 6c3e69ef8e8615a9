import { useLayoutEffect, useRef } from 'preact/hooks';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { RouterService } from '@/shell/services';
import type { DragGroup } from '@/ui/drag/DragGroup';
import type { DragOptions } from '@/ui/drag/dragTypes';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { mayInList } from '@/ui/permissions/mayInList';

export interface EntryDragOptions<Item, Id> extends Omit<DragOptions<Item, Id>, 'name'> {
  /** The list of the entry that an item stands for. An item without one, such as a title, stays where it is. */
  listOf(item: Item): List | undefined;
  /** In px. Asked at the start of a drag: no container is lower until its end, so that an empty one can be hit. */
  getMinDropzoneHeightDuringDragAndDrop?(): number;
}

/**
 * A drag group under the rules of all views: an entry moves only for somebody who may change it, not while a card
 * among the group's is edited or another screen is on its way, and never to below a row that is not loaded.
 */
export function useEntryDrag<Item = Entry, Id = undefined>(options: EntryDragOptions<Item, Id>): DragGroup<Item, Id> {
  const editedUuid = useRef<string | null>(null);
  const minHeight = useRef<number | undefined>(undefined);
  useLayoutEffect(
    () =>
      eventBus.on('voxnik-badge-edit-status-changed', ({ isEdit, listEntry }) => {
        editedUuid.current = isEdit ? listEntry.uuid : null;
      }),
    [],
  );

  const elements = () => [...group.containers].map(({ element }) => element);
  const isEditing = () =>
    !!editedUuid.current && elements().some(each => each.querySelector(`[list-entry-uuid="${editedUuid.current}"]`));

  function setMinHeight(height: number | undefined) {
    if (height === undefined && minHeight.current === undefined) return;
    minHeight.current = height;
    for (const { style } of elements()) style.minHeight = height ? `${height}px` : '';
  }

  const group: DragGroup<Item, Id> = useDragGroup<Item, Id>({
    ...options,
    name: 'voxnik-list-entries-dnd',
    moves(item, source) {
      const list = options.listOf(item);
      if (!list || !mayInList(list, 'updateListEntries') || isEditing() || RouterService().isChanging()) return false;
      return options.moves?.(item, source) ?? true;
    },
    accepts: move => (move.targetIndex === 0 || move.previous !== undefined) && (options.accepts?.(move) ?? true),
    onMove(move, travel) {
      // In every frame, since scrolling brings further containers.
      setMinHeight(minHeight.current ?? options.getMinDropzoneHeightDuringDragAndDrop?.());
      options.onMove?.(move, travel);
    },
    onEnd(move, outcome) {
      setMinHeight(undefined);
      options.onEnd?.(move, outcome);
    },
  });
  return group;
}
