import { useLayoutEffect, useRef } from 'preact/hooks';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { RouterService } from '@/shell/services';
import type { DragGroup } from '@/ui/drag/DragGroup';
import type { DragOptions } from '@/ui/drag/dragTypes';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { mayInList } from '@/ui/permissions/mayInList';
import { endTicking } from './ticking';

export interface EntryDragOptions<Item, Id> extends Omit<DragOptions<Item, Id>, 'name'> {
  /** The list of an item's entry. An item without one, such as a title, cannot be dragged. */
  listOf(item: Item): List | undefined;
  /**
   * In px: the least height of every container during a drag, so that an empty one can be hit. Called at the start of
   * the drag.
   */
  getMinDropzoneHeightDuringDragAndDrop?(): number;
}

/**
 * A drag group with the rules that hold in all views. An entry can be moved only by somebody who may change it, and not
 * while a card of the group is edited or another screen is opening. It cannot be dropped below a row that is not
 * loaded.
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
    async onDrop(move) {
      await options.onDrop(move);
      // Held in their places after a tick, the rows would show the entry where it was.
      endTicking();
    },
    accepts: move => (move.targetIndex === 0 || move.previous !== undefined) && (options.accepts?.(move) ?? true),
    onMove(move, travel) {
      // Set in every frame, because scrolling during the drag adds further containers.
      setMinHeight(minHeight.current ?? options.getMinDropzoneHeightDuringDragAndDrop?.());
      options.onMove?.(move, travel);
    },
    onEnd(move, outcome) {
      setMinHeight(undefined);
      if (outcome === 'outside') endTicking();
      options.onEnd?.(move, outcome);
    },
  });
  return group;
}
