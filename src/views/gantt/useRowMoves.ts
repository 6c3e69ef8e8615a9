import { useLayoutEffect, useMemo } from 'preact/hooks';
import { useEntryDrag } from '@/collection/entries/useEntryDrag';
import { createOutlineDrag } from '@/controls/subentries/createOutlineDrag';
import { maxVisualDepth } from '@/controls/subentries/outlineDragGeometry';
import type { Entry } from '@/shared/records/entry';
import { useController } from '@/shell/useController';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import type { Gantt } from './createGantt';

const indentation = { insetPerLevel: 10, minRowWidth: 70 };

/**
 * Rows are dragged by their fixed columns, up and down to a place and sideways to a depth, while they stand in the order
 * of the outline and none is left out.
 */
export function useRowMoves(gantt: Gantt, outlineColumnWidth: number | undefined) {
  const { outline } = gantt;
  const field = outline.field$.getValue();
  const drag = useController(
    scope =>
      createOutlineDrag(scope, {
        ...indentation,
        field,
        isCollapsed: outline.isEntryCollapsed,
        open: uuid => outline.setEntryCollapsed(uuid, false),
        onFailure: reportDialogFailure,
      }),
    undefined,
    field.uuid,
  );
  const group = useEntryDrag<Entry>({
    ...drag.options,
    hasHandles: true,
    keyboard: false,
    listOf: () => gantt.list$.getValue(),
    moves: () => !!outlineColumnWidth && gantt.mayMoveRows() && drag.options.moves(),
  });

  // A dragged entry takes its whole branch along, so that is hidden as if it were collapsed.
  const dragged = drag.dragged$.getValue();
  const [tree, rows] = [outline.tree$.getValue(), gantt.rows$.getValue()];
  const items = useMemo(
    () => (dragged ? tree.unfolded(uuid => uuid === dragged || outline.isEntryCollapsed(uuid)) : rows),
    [dragged, rows],
  );
  const zone = useDragContainer(group, { id: undefined, items });

  // The floating copy of a row lies outside the scrolled pane. The style sheet needs the pane's offset to show its
  // fixed columns.
  useLayoutEffect(
    () =>
      drag.dragged$.onChange(() => {
        const { pane } = gantt.grid$.getValue()!;
        pane.parentElement!.style.setProperty('--scroll-left', `${pane.scrollLeft}px`);
      }),
    [drag],
  );

  return {
    zone,
    handle: group.handle,
    /** For the cells of the Subentries field. */
    cellOutline: useMemo(
      () => ({
        insetPerLevel: indentation.insetPerLevel,
        maxVisualDepth: maxVisualDepth(outlineColumnWidth ?? 0, indentation),
        isCollapsed: outline.isEntryCollapsed,
        depthOf: (entry: Entry) =>
          (drag.dragged$.getValue() === entry.uuid ? drag.targetDepth$.getValue() : null) ?? drag.depthOf(entry),
      }),
      [drag, outlineColumnWidth],
    ),
  };
}
