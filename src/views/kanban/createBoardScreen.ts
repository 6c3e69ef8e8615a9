import { isEqual } from 'es-toolkit';
import { isTicking$ } from '@/collection/entries/ticking';
import { VoxnikBadgeUtils } from '@/entries/card/VoxnikBadgeUtils';
import { voxnikIsOnMobile, voxnikIsOnMobilePhone } from '@/shell/device/device';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { turnPagesBySwipe } from '@/ui/scroll/turnPagesBySwipe';
import { AxisSizes } from '@/ui/scroll/AxisSizes';
import type { VirtualListApi } from '@/ui/scroll/VirtualList';
import { VirtualScrollerLogic } from '@/ui/scroll/VirtualScrollerLogic';
import { createRoomForToasts } from '@/ui/toasts/createRoomForToasts';
import { indexOfCombination, pathOfPlace, type Place } from './combinations';
import type { Board } from './createBoard';
import type { Cell } from './createCell';

export type BoardScreen = ReturnType<typeof createBoardScreen>;

const COLUMN_WIDTH = 308;
const MOST_LANE_HEIGHT = 400;
/** In px: the height of a lane without its cards, which is its header, its add line and the gap below. */
const AROUND_CARDS = 98;
/** Every lane is high enough for so many cards, so that a card can be dropped into an empty one. */
const LEAST_CARDS = 2;
/**
 * In px: the space between the edge of the pane and the first column or lane. On a phone, a column is as wide as the
 * screen.
 */
const boardInset = () => (voxnikIsOnMobilePhone ? 0 : 12);

/**
 * The geometry of a board on the screen: the places of columns and lanes, which cells are drawn, and which add line has
 * the focus.
 */
export function createBoardScreen(scope: Scope, board: Board) {
  const { x, y } = board;
  const paneHeight$ = new ObservableValue(0);
  const paneWidth$ = new ObservableValue(0);
  const laneHeights$ = new ObservableValue<readonly number[]>([]);
  const contentHeights = new Map<string, number>();
  const lists = new Map<string, VirtualListApi>();
  /** The cell whose add line has the focus. It is drawn wherever the board is scrolled. */
  const focusedCell$ = new ObservableValue<Cell | null>(null);
  /** The path of a cell that is not drawn yet. Its add line takes the focus when it appears. */
  const awaitedPath$ = new ObservableValue<string | null>(null);
  let pane: HTMLElement | undefined;

  const columnWidth$ = scope.ComputedObservableValue([paneWidth$], width =>
    voxnikIsOnMobilePhone ? width : COLUMN_WIDTH,
  );

  /** As high as the longest column of the lane needs. Touch devices have fixed heights. */
  function heightOfLane(lane: Place['y']): number {
    if (!y || voxnikIsOnMobilePhone) return paneHeight$.getValue();
    if (voxnikIsOnMobile) return MOST_LANE_HEIGHT;
    const cardHeight = VoxnikBadgeUtils.getMinHeightForWrapper();
    const figures = board.figures$.getValue();
    const heights = x.combinations$.getValue().map(column => {
      const place = { x: column, y: lane };
      return contentHeights.get(pathOfPlace(place)) ?? (figures?.of(place).filteredTotal ?? 0) * cardHeight;
    });
    return Math.min(MOST_LANE_HEIGHT, Math.max(LEAST_CARDS * cardHeight, ...heights) + AROUND_CARDS);
  }
  function arrangeLanes() {
    const heights = board.lanes().map(heightOfLane);
    // The cards of the lanes below must not move either while the person ticks.
    if (isTicking$.getValue() && heights.length === laneHeights$.getValue().length) return;
    if (!isEqual(heights, laneHeights$.getValue())) laneHeights$.setValue(heights);
  }
  scope.add(
    ObservableValue.stream(
      [paneHeight$, board.figures$, x.combinations$, isTicking$, ...(y ? [y.combinations$] : [])],
      arrangeLanes,
    ),
  );

  const roomForToasts = createRoomForToasts(scope);
  const logic = VirtualScrollerLogic(scope, {
    viewportWidth$: paneWidth$,
    viewportHeight$: paneHeight$,
    columnWidth$,
    rowHeight$: new ObservableValue(MOST_LANE_HEIGHT),
    rowHeights$: scope.ComputedObservableValue([laneHeights$], heights => {
      const sizes = new AxisSizes();
      heights.forEach((height, index) => sizes.set(index, height));
      return sizes;
    }),
    // One more than the columns, for the field that adds another.
    columnCount$: scope.ComputedObservableValue([x.combinations$], columns => columns.length + 1),
    rowCount$: scope.ComputedObservableValue([laneHeights$], heights => heights.length),
    endRoom$: roomForToasts.room$,
    preRenderRows: 1,
    preRenderColumns: 1,
  });

  function indexesOf(place: Place) {
    const columnIndex = indexOfCombination(x.combinations$.getValue(), place.x);
    const rowIndex = y && place.y ? indexOfCombination(y.combinations$.getValue(), place.y) : 0;
    return { columnIndex, rowIndex: Math.max(0, rowIndex) };
  }

  /** Scrolls the board to a cell, and only as far as needed. Without a lane, to that column in the lane in view. */
  function showPlace(place: Place): void {
    const { columnIndex, rowIndex } = indexesOf(place);
    if (!pane || columnIndex < 0) return;
    const left = logic.getScrollLeftForColumn(columnIndex);
    const top = place.y ? logic.getScrollTopForRow({ rowIndex, minimalMovement: true }) : pane.scrollTop;
    if (Math.abs(pane.scrollLeft - left) + Math.abs(pane.scrollTop - top) < 1) return;
    const calm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    pane.scrollTo({ left, top, behavior: calm ? 'instant' : 'smooth' });
  }

  return {
    logic,
    columnWidth$,
    laneHeights$: laneHeights$.readOnly(),
    focusedCell$,
    awaitedPath$,
    endRoom$: roomForToasts.room$,
    showPlace,

    attach(element: HTMLElement): () => void {
      pane = element;
      const attachment = scope.child();
      function measure() {
        paneWidth$.setValue(element.clientWidth - boardInset());
        paneHeight$.setValue(element.clientHeight - boardInset());
      }
      function follow() {
        logic.scrollLeft$.setValue(element.scrollLeft);
        logic.scrollTop$.setValue(element.scrollTop);
      }
      roomForToasts.attach(element);
      measure();
      const observer = new ResizeObserver(measure);
      observer.observe(element);
      attachment.add(() => observer.disconnect());
      attachment.add(listen(element, 'scroll', follow, { passive: true }));
      if (voxnikIsOnMobilePhone) attachment.add(turnPagesBySwipe(element));
      return () => attachment.destroy();
    },

    /** Called by a drawn cell with its list of cards. The returned function detaches it. */
    attachCards(cell: Cell, list: VirtualListApi): () => void {
      const path = pathOfPlace(cell.place);
      const attachment = scope.child();
      lists.set(path, list);
      attachment.add(() => lists.get(path) === list && lists.delete(path));
      attachment.add(
        list.contentHeight$.stream(height => {
          if (contentHeights.get(path) === height) return;
          contentHeights.set(path, height);
          arrangeLanes();
        }),
      );
      return () => attachment.destroy();
    },

    countVisibleCards: (place: Place): number =>
      lists.get(pathOfPlace(place))?.viewport$.getValue().rows.partiallyVisible.total ?? 1,

    /** Scrolls to a card and gives it the focus, so that a screen reader says it and Tab reaches its tick. */
    showCard(place: Place, rowIndex: number, uuid: string): void {
      showPlace(place);
      const list = lists.get(pathOfPlace(place));
      const target = { rowIndex, minimalMovement: true };
      if (list) list.scrollToRow(target);
      else board.cellAt(place).scrollPlace$().setValue(target);
      const focusCard = () =>
        pane
          ?.querySelector<HTMLElement>(`.voxnik-badge[list-entry-uuid="${CSS.escape(uuid)}"] a`)
          ?.focus({ preventScroll: true });
      // Called after the current render, which may only now draw the card.
      queueMicrotask(() => document.activeElement?.matches(':read-write') || focusCard());
    },

    /** Scrolls to a card that was just added at the top or at the end of a cell. */
    showNewCard(cell: Cell, where: 'top' | 'bottom'): void {
      const rowIndex = where === 'top' ? 0 : cell.count() - 1;
      lists.get(pathOfPlace(cell.place))?.scrollToRow({ rowIndex, minimalMovement: true });
    },

    focusAddLine(place: Place): void {
      showPlace(place);
      awaitedPath$.setValue(pathOfPlace(place));
    },

    leaveAddLine(): void {
      awaitedPath$.setValue(null);
      if (focusedCell$.getValue()) (document.activeElement as HTMLElement | null)?.blur();
    },
  };
}
