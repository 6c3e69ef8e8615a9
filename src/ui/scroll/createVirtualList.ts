import { afterFrame } from '@/shell/afterFrame';
import { listen } from '@/shell/listen';
import { nextFrame } from '@/shell/nextFrame';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { RowHeights } from './RowHeights';
import { ROW_INDEX } from './scrollGeometry';
import { VirtualScrollerLogic, type RowTarget } from './VirtualScrollerLogic';

/** At each edge. Ten cards take about 3 ms, which a key that comes meanwhile has to wait. */
const ROWS_AHEAD_A_FRAME = 5;

interface Parts {
  pane: HTMLElement;
  canvas: HTMLElement;
  rows: HTMLElement;
}

/**
 * Keeps a natively scrolling pane and the scroller's geometry in step.
 *
 * Heights are noted by place and measured anew whenever a row is drawn. After rows have come or gone, the notes far from
 * the view may belong to a neighbour; nobody can see that, and it spares a pass over all rows at every change.
 */
export function createVirtualList(scope: Scope, input: { rowHeight: number; preRenderRows: number }) {
  const heights = new RowHeights();
  const rowHeights$ = new ObservableValue<RowHeights | null>(heights);
  const rowCount$ = new ObservableValue(0);
  const viewportHeight$ = new ObservableValue(0);
  const rowsAhead$ = new ObservableValue(0);
  const one$ = new ObservableValue(1);
  const logic = VirtualScrollerLogic(scope, {
    viewportHeight$,
    rowHeight$: new ObservableValue(input.rowHeight),
    rowHeights$,
    rowCount$,
    preRenderRows: rowsAhead$,
    viewportWidth$: one$,
    columnWidth$: one$,
    columnCount$: one$,
  });
  let parts: Parts | undefined;
  /** Until the next frame: the rows around it are still being measured. */
  let target: RowTarget | undefined;
  let forgetTarget: (() => void) | undefined;
  let stopWidening: (() => void) | undefined;
  scope.add(() => stopWidening?.());

  const firstVisible = () => logic.viewport$.getValue().rows.partiallyVisible.firstIndex;
  const topOf = (rowIndex: number) => logic.getScrollTopForRow({ rowIndex });

  /** Where no drawn row is of any use, the first frame gets only the visible ones; those around them follow. */
  function widenFrom(rowsAhead: number) {
    stopWidening?.();
    rowsAhead$.setValue(Math.min(rowsAhead, input.preRenderRows));
    if (rowsAhead < input.preRenderRows) stopWidening = afterFrame(() => widenFrom(rowsAhead + ROWS_AHEAD_A_FRAME));
  }

  /** Not for corrections, after which the same rows are in view. */
  function takeScrollTop(top: number) {
    const reach = viewportHeight$.getValue() + input.preRenderRows * input.rowHeight;
    if (Math.abs(top - logic.scrollTop$.getValue()) > reach) widenFrom(0);
    logic.scrollTop$.setValue(top);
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
    takeScrollTop(scrollTop);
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
    scope.add(logic.canvasOffsetTop$.stream(top => (canvas.style.paddingTop = `${top}px`)));
    scope.add(listen(pane, 'scroll', () => takeScrollTop(pane.scrollTop), { passive: true }));
    viewportHeight$.setValue(pane.clientHeight);
    widenFrom(0);

    const observer = new ResizeObserver(() => {
      const hasViewChanged =
        pane.clientHeight !== viewportHeight$.getValue() || pane.scrollTop !== logic.scrollTop$.getValue();
      viewportHeight$.setValue(pane.clientHeight);
      if (!measure() && !hasViewChanged) return;
      // Other rows may be drawn now; resizing an observed element within this round is reported as an error.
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
    // At the very top, new rows are meant to be seen. Asking the pane for that would force a layout.
    const shift = logic.scrollTop$.getValue() > 0 ? shiftOf(anchor) : 0;
    if (!parts || !shift) return rowCount$.setValue(count);
    const offset = parts.pane.scrollTop - topOf(anchor);
    const first = logic.firstRenderedRowIndex$.getValue();
    const drawn = Array.from({ length: logic.totalRenderedRows$.getValue() }, (_, at) => heights.get(first + at));
    drawn.forEach((height, at) => heights.set(first + at + shift, height ?? input.rowHeight));
    rowCount$.setValue(count);
    rowHeights$.setValue(heights);
    scrollTo(topOf(anchor + shift) + offset);
  }

  function scrollToRow(row: RowTarget) {
    forgetTarget?.();
    target = row;
    forgetTarget = nextFrame(() => (target = undefined));
    const top = logic.getScrollTopForRow(row);
    takeScrollTop(top);
    scrollTo(top);
  }

  return { logic, attach, measure, setRows, scrollToRow };
}
