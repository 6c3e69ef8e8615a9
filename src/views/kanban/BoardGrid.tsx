import { computed, untracked } from '@preact/signals';
import { useCallback, useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import { followCardSettings } from '@/collection/entries/followCardSettings';
import { useEntryDrag } from '@/collection/entries/useEntryDrag';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { itemAttribute } from '@/ui/drag/drawnItems';
import { useDragContainer } from '@/ui/drag/useDragContainer';
import { useDragGroup } from '@/ui/drag/useDragGroup';
import { toArray } from '@/ui/drag/rearrange';
import { mayInList } from '@/ui/permissions/mayInList';
import { ROW_INDEX } from '@/ui/scroll/scrollGeometry';
import { useDragScrollable } from '@/ui/scroll/useDragScrollable';
import { AddCombination, mayAddTo } from './AddCombination';
import { ChangePositionRow } from './ChangePositionDialog';
import { indexOfCombination, isSame, pathOf, pathOfPlace, type Combination, type Place } from './combinations';
import type { Axis } from './createAxis';
import type { Board } from './createBoard';
import type { BoardScreen } from './createBoardScreen';
import type { BoardSettings } from './createBoardSettings';
import { KanbanCell, type CellProps } from './KanbanCell';

interface Props {
  board: Board;
  settings: BoardSettings;
  screen: BoardScreen;
}

const block = 'voxnik-kanban-view';

/** Columns or swimlanes, which are dragged by the names in their headers. */
function useCombinationDrag(name: 'x' | 'y', board: Board, axis: Axis | undefined) {
  return useDragGroup<Combination>({
    name: `voxnik-kanban-${name}`,
    keyOf: pathOf,
    direction: name === 'x' ? 'horizontal' : 'vertical',
    axis: board.y ? name : undefined,
    hasHandles: true,
    // Moving by Alt and the arrows is done by the focused header itself.
    keyboard: false,
    // The first swimlane cannot be moved, since dragging its headers moves the columns.
    moves: ids =>
      mayInList(board.list$.getValue(), 'updateCategoriesSortOrder') &&
      (name === 'x' || !isSame(ids, axis!.combinations$.getValue()[0]!)),
    onDrop: ({ item, previous }) => board.moveCombination(axis!, item, previous).catch(reportDialogFailure),
  });
}

interface TrayProps extends CellProps {
  style: string;
  /**
   * Only in the first lane: the props that the drag container of the columns gives for this one. They are passed one by
   * one, so that unchanged ones compare as equal.
   */
  item?: string;
  itemClass?: string;
  index?: number;
}

const Cell = ({ style, item, itemClass, index, ...props }: TrayProps) => {
  const { board, cell, drag, screen } = props;
  // Computed, so that a cell is drawn again only when it becomes the target of the drag or ceases to be. In a sorted
  // board the whole column is marked, since the place within it is not the person's choice.
  const isTarget = computed(() => {
    const displacement = drag.displacement$.getValue();
    return displacement?.isDropped === false && displacement.to.container.state.current.id === cell.place;
  }).value;
  const isFocused = computed(() => screen.focusedCell$.getValue() === cell).value;
  return (
    <section
      class={classNames(
        `${block}__column`,
        isTarget && board.isSorted() && `${block}__column--drag-and-drop-hovered`,
        isFocused && `${block}__column--focused-or-non-empty-add-item-control`,
        itemClass,
      )}
      style={style}
      {...{ [ROW_INDEX]: index, [itemAttribute('voxnik-kanban-x')]: item }}
    >
      <KanbanCell {...props} />
    </section>
  );
};

export function BoardGrid({ board, settings, screen }: Props) {
  const pane = useRef<HTMLDivElement>(null);
  const list = board.list$.getValue();
  const { x, y } = board;
  useLayoutEffect(() => screen.attach(pane.current!), []);

  const groupingIds = [x, y].map(axis => axis?.field$.getValue().id);
  const cardSettings = useController(scope =>
    followCardSettings(scope, {
      view: settings.view,
      badgeConfig: { oneLine: false },
      splitElementsFilter: ({ listElement }) => !groupingIds.includes(listElement.id),
    }),
  ).getValue();
  const card = useCallback(
    (listEntry: Entry) => ({
      ...cardSettings,
      list,
      actionRows: (close: () => Promise<boolean>) => <ChangePositionRow {...{ board, listEntry, close }} />,
    }),
    [cardSettings, list],
  );

  const mayMoveCards = mayInList(list, 'updateListEntries');
  const drag = useEntryDrag<Entry, Place>({
    keyOf: entry => entry.uuid,
    listOf: () => list,
    inProgressClass: 'voxnik-drag-in-progress--kanban-view',
    // The view's own shortcuts move the selected card.
    keyboard: false,
    onDrop: ({ item, target, previous }) =>
      board.move(item, target, board.isSorted() ? undefined : previous).catch(reportDialogFailure),
    onEnd: ({ target }) => screen.showPlace(target),
  });
  const columnDrag = useCombinationDrag('x', board, x);
  const laneDrag = useCombinationDrag('y', board, y);
  const handles = useMemo(() => ({ column: columnDrag.handle, lane: laneDrag.handle }), []);
  const columnZone = useDragContainer(columnDrag, { id: undefined, items: x.combinations$.getValue() });
  const laneZone = useDragContainer(laneDrag, { id: undefined, items: y?.combinations$.getValue() ?? [] });
  useDragScrollable(pane, {
    ignoreSelector: `button, a, input, [contenteditable], .voxnik-kanban-view-column-header-content${mayMoveCards ? ', .voxnik-badge' : ''}`,
  });

  const columns = toArray(columnZone.shown);
  const lanes: (Combination | undefined)[] = y ? toArray(laneZone.shown) : [undefined];
  const { logic } = screen;
  const [firstColumn, lastColumn] = [
    logic.firstRenderedColumnIndex$.getValue(),
    logic.lastRenderedColumnIndex$.getValue(),
  ];
  const [firstLane, lastLane] = [logic.firstRenderedRowIndex$.getValue(), logic.lastRenderedRowIndex$.getValue()];
  const dragged = drag.dragged$.getValue();
  // The cell of the dragged card and the one in which somebody types are always drawn, even when they are scrolled out
  // of view.
  const kept = [dragged && pathOfPlace(board.placeOf(dragged)), screen.focusedCell$.getValue()].map(each =>
    each && typeof each === 'object' ? pathOfPlace(each.place) : each,
  );
  const heights = screen.laneHeights$.getValue();
  const heightOf = (lane: Combination | undefined) =>
    heights[lane ? indexOfCombination(y!.combinations$.getValue(), lane) : 0] ?? 0;
  const width = screen.columnWidth$.getValue();
  const mayAddColumns = mayAddTo(list, x);

  function drawLane(lane: Combination | undefined, laneIndex: number) {
    const isNear = laneIndex >= firstLane && laneIndex <= lastLane;
    const cells = columns.map((column, index) => {
      const place = { x: column, y: lane };
      const path = pathOfPlace(place);
      if (!kept.includes(path) && !(isNear && index >= firstColumn && index <= lastColumn)) return null;
      return (
        <Cell
          key={path}
          {...{ board, settings, screen, drag, card }}
          cell={untracked(() => board.cellAt(place))}
          handle={laneIndex === 0 ? handles.column : handles.lane}
          style={`grid-column:${index + 1}`}
          {...(laneIndex === 0 && { index, item: pathOf(column), itemClass: columnZone.item(column).class })}
        />
      );
    });
    return (
      <div
        key={lane ? pathOf(lane) : ''}
        ref={laneIndex === 0 ? columnZone.ref : undefined}
        {...(lane ? laneZone.item(lane, `${block}__row`) : { class: `${block}__row` })}
        style={{
          height: `${heightOf(lane)}px`,
          gridTemplateColumns: `repeat(${columns.length + 1}, ${width}px)`,
        }}
      >
        {cells}
        {laneIndex === 0 && mayAddColumns && (
          <div class={`${block}__column ${block}__column--add`} style={`grid-column:${columns.length + 1}`}>
            <AddCombination
              board={board}
              axis={x}
              onAdded={id => screen.focusAddLine({ x: [id], y: board.lanes()[0] })}
            />
          </div>
        )}
      </div>
    );
  }

  return (
    <div
      ref={pane}
      class={classNames(
        `${block}__scroll-container`,
        voxnikIsOnMobilePhone && `${block}__scroll-container--snaps`,
        y && `${block}__scroll-container--lanes`,
      )}
      {...{ 'kanban-view-scroll-container': '', 'voxnik-ui-drag-and-drop-scroll': y ? '' : 'x' }}
    >
      <div ref={laneZone.ref} class={`${block}__canvas`} style={`--end-room:${screen.endRoom$.getValue()}px`}>
        {voxnikIsOnMobilePhone && (
          // A phone snaps to one column at a time. Columns far from the view are not drawn, so these empty elements are
          // what a jump can snap to.
          <div class={`${block}__snap-places`} aria-hidden="true">
            {Array.from({ length: columns.length + (mayAddColumns ? 1 : 0) }, (_, index) => (
              <i key={index} style={`width:${width}px`} />
            ))}
          </div>
        )}
        {/* Not drawn before the width of a column is known, since a phone would snap to a wrong place. */}
        {width > 0 && lanes.map(drawLane)}
        {width > 0 && y && mayAddTo(list, y) && (
          <div class={`${block}__row ${block}__row--add`} style={{ gridTemplateColumns: `${width}px` }}>
            <div class={`${block}__column ${block}__column--add`}>
              <AddCombination
                board={board}
                axis={y}
                onAdded={id => screen.focusAddLine({ x: x.combinations$.getValue()[0]!, y: [id] })}
              />
            </div>
          </div>
        )}
      </div>
    </div>
  );
}
