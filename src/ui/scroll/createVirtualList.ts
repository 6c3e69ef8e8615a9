import { listen } from '@/shell/dom/listen';
import { nextFrame } from '@/shell/timing/nextFrame';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { createRoomForToasts, FITS } from '../toasts/createRoomForToasts';
import { createDrawnRange, isJump } from './createDrawnRange';
import { AxisSizes } from './AxisSizes';
import { ROW_INDEX } from './scrollGeometry';
import { VirtualScrollerLogic, type RowTarget } from './VirtualScrollerLogic';

interface Parts {
  pane: HTMLElement;
  canvas: HTMLElement;
  rows: HTMLElement;
}

/**
 * Keeps a natively scrolling pane and the scroller's geometry in step.
 *
 * Heights are stored by row index, and measured again whenever a row is drawn. When rows are added or removed, heights
 * far from the view may thus belong to a neighbouring row. Nobody sees that, and correcting them would mean going
 * through all rows at every change.
 */
export function createVirtualList(scope: Scope, input: { rowHeight: number; preRenderRows: number }) {
  const heights = new AxisSizes();
  const rowHeights$ = new ObservableValue<AxisSizes | null>(heights);
  const rowCount$ = new ObservableValue(0);
  const viewportHeight$ = new ObservableValue(0);
  const roomForToasts = createRoomForToasts(scope);
  const one$ = new ObservableValue(1);
  const logic = VirtualScrollerLogic(scope, {
    viewportHeight$,
    rowHeight$: new ObservableValue(input.rowHeight),
    rowHeights$,
    rowCount$,
    endRoom$: roomForToasts.room$,
    preRenderRows: input.preRenderRows,
    viewportWidth$: one$,
    columnWidth$: one$,
    columnCount$: one$,
  });
  let parts: Parts | undefined;
  /**
   * The row that was last jumped to. It is kept until the next frame, because the rows around it are still being
   * measured.
   */
  let target: RowTarget | undefined;
  let forgetTarget: (() => void) | undefined;

  const firstVisible = () => logic.viewport$.getValue().rows.partiallyVisible.firstIndex;
  const topOf = (rowIndex: number) => logic.getScrollTopForRow({ rowIndex });

  const drawn = createDrawnRange(scope, {
    count: () => rowCount$.getValue(),
    visible() {
      const { firstIndex, lastIndex } = logic.viewport$.getValue().rows.partiallyVisible;
      return { first: firstIndex, end: lastIndex + 1 };
    },
    wanted: () => ({ first: logic.firstRenderedRowIndex$.getValue(), end: logic.lastRenderedRowIndex$.getValue() + 1 }),
  });
  scope.add(logic.viewport$.onChange(() => drawn.keep()));

  /**
   * Browsers scroll before the page can draw. So each scroll draws as many further rows as it has moved by, unless it
   * jumps.
   */
  function followPane({ scrollTop }: HTMLElement) {
    const [from, before] = [firstVisible(), drawn.range$.getValue()];
    logic.scrollTop$.setValue(scrollTop);
    const moved = Math.abs(firstVisible() - from);
    if (moved > 0 && !isJump(before, drawn.range$.getValue())) drawn.catchUp(moved);
  }

  function scrollTo(top: number) {
    if (!parts) return;
    // An idle write would end a running fling.
    if (Math.abs(parts.pane.scrollTop - top) >= 0.5) parts.pane.scrollTop = top;
    logic.scrollTop$.setValue(parts.pane.scrollTop);
  }

  /** Notes the heights of the drawn rows while the visible ones stand still. True when one has changed. */
  function measure(): boolean {
    if (!parts) return false;
    const { scrollTop } = parts.pane;
    followPane(parts.pane);
    const anchor = firstVisible();
    const offset = scrollTop - topOf(anchor);
    const hasJumpedToEnd =
      scrollTop > 0 &&
      scrollTop >= logic.maxScrollTop$.getValue() - 1 &&
      heights.get(rowCount$.getValue() - 1) === undefined;

    let hasChanged = false;
    for (const row of parts.rows.children) {
      // Unlike the bounding box, this is not scaled by a dialog that is still opening. NaN while hidden.
      const height = Number.parseFloat(getComputedStyle(row).height);
      if (height > 0 && heights.set(Number(row.getAttribute(ROW_INDEX)), height)) hasChanged = true;
    }
    if (hasChanged) {
      rowHeights$.setValue(heights);
      scrollTo(hasJumpedToEnd ? logic.maxScrollTop$.getValue() : topOf(anchor) + offset);
    }
    if (target) scrollTo(logic.getScrollTopForRow(target));
    return hasChanged;
  }

  function attach({ pane, canvas, rows }: Parts) {
    parts = { pane, canvas, rows };
    // Written directly: a corrected offset needs the new height at once, not after the next render.
    scope.add(logic.canvasHeight$.stream(height => (canvas.style.height = `${height}px`)));
    scope.add(
      ObservableValue.stream(
        [drawn.range$, rowHeights$],
        ({ first }) => (canvas.style.paddingTop = `${topOf(first)}px`),
      ),
    );
    scope.add(
      ObservableValue.stream([contentHeight$, viewportHeight$], (content, visible) =>
        pane.toggleAttribute(FITS, content <= visible),
      ),
    );
    scope.add(listen(pane, 'scroll', () => followPane(pane), { passive: true }));
    viewportHeight$.setValue(pane.clientHeight);
    roomForToasts.attach(pane);

    const observer = new ResizeObserver(() => {
      const hasViewChanged =
        pane.clientHeight !== viewportHeight$.getValue() || pane.scrollTop !== logic.scrollTop$.getValue();
      viewportHeight$.setValue(pane.clientHeight);
      if (!measure() && !hasViewChanged) return;
      // Measuring may draw other rows. Observing pauses until the next frame, because the browser reports an error when
      // an observed element changes its size within this callback.
      observer.disconnect();
      nextFrame(observe);
    });
    const observe = () => scope.isDestroyed || [pane, rows].forEach(element => observer.observe(element));
    observe();
    scope.add(() => observer.disconnect());
  }

  /** Takes a new number of rows. `shiftOf` tells how far the first visible row was pushed; the view follows it. */
  function setRows(count: number, shiftOf: (index: number) => number) {
    const anchor = firstVisible();
    // At the very top the view does not follow, so that new rows can be seen. Read from `logic`, since asking the pane
    // would force a layout.
    const shift = logic.scrollTop$.getValue() > 0 ? shiftOf(anchor) : 0;
    const { first, end } = drawn.range$.getValue();
    if (parts && shift) {
      const offset = parts.pane.scrollTop - topOf(anchor);
      const noted = Array.from({ length: end - first }, (_, at) => heights.get(first + at));
      noted.forEach((height, at) => heights.set(first + at + shift, height ?? input.rowHeight));
      rowCount$.setValue(count);
      rowHeights$.setValue(heights);
      scrollTo(topOf(anchor + shift) + offset);
    } else rowCount$.setValue(count);
    drawn.keep({ first: first + shift, end: end + shiftOf(end - 1) });
  }

  function scrollToRow(row: RowTarget) {
    forgetTarget?.();
    target = row;
    forgetTarget = nextFrame(() => (target = undefined));
    scrollTo(logic.getScrollTopForRow(row));
  }

  /** Given as a row and not in pixels, because the heights above it are not known when somebody returns. */
  const place = (): RowTarget => ({
    rowIndex: firstVisible(),
    offset: logic.scrollTop$.getValue() - topOf(firstVisible()),
  });

  /** The height of all rows together, as far as they have been measured. */
  const contentHeight$ = scope.ComputedObservableValue([rowCount$, rowHeights$], topOf);

  return { logic, contentHeight$, drawn$: drawn.range$, attach, measure, setRows, scrollToRow, place };
}
