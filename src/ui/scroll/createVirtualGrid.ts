import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { createRoomForToasts } from '../toasts/createRoomForToasts';
import type { AxisSizes } from './AxisSizes';
import { VirtualScrollerLogic } from './VirtualScrollerLogic';

/** Every column has a width of its own, so this one only counts for the empty space behind the last column. */
const USUAL_COLUMN_WIDTH = 100;

export interface GridMeasures {
  rowCount: number;
  rowHeight: number;
  columnCount: number;
  columnWidths: AxisSizes;
  /** What lies over the pane: header and fixed footer, fixed columns. */
  coveredHeight: number;
  coveredWidth: number;
}

/** Keeps a natively scrolling pane and the geometry of a grid in step. All sizes are known, so nothing is measured. */
export function createVirtualGrid(scope: Scope) {
  const rowCount$ = new ObservableValue(0);
  const rowHeight$ = new ObservableValue(1);
  const columnCount$ = new ObservableValue(0);
  const columnWidths$ = new ObservableValue<AxisSizes | null>(null);
  const viewportWidth$ = new ObservableValue(0);
  const viewportHeight$ = new ObservableValue(0);
  const roomForToasts = createRoomForToasts(scope);
  const logic = VirtualScrollerLogic(scope, {
    rowCount$,
    rowHeight$,
    columnCount$,
    columnWidths$,
    viewportWidth$,
    viewportHeight$,
    endRoom$: roomForToasts.room$,
    columnWidth$: new ObservableValue(USUAL_COLUMN_WIDTH),
    preRenderRows: 5,
    preRenderColumns: 1,
    preRenderColumnsChunkSize: 4,
  });
  const covered = { width: 0, height: 0 };
  let pane: HTMLElement | undefined;

  function followPane() {
    if (!pane) return;
    logic.scrollTop$.setValue(pane.scrollTop);
    logic.scrollLeft$.setValue(pane.scrollLeft);
  }

  function measurePane() {
    if (!pane) return;
    viewportWidth$.setValue(Math.max(pane.clientWidth - covered.width, 0));
    viewportHeight$.setValue(Math.max(pane.clientHeight - covered.height, 0));
    followPane();
  }

  return {
    logic,
    endRoom$: roomForToasts.room$,

    attach(element: HTMLElement) {
      pane = element;
      scope.add(listen(pane, 'scroll', followPane, { passive: true }));
      const observer = new ResizeObserver(measurePane);
      observer.observe(pane);
      roomForToasts.attach(pane);
      scope.add(() => observer.disconnect());
    },

    /** `push` tells by how many rows the first visible one has moved; the view follows it. */
    update(measures: GridMeasures, pushOf: (index: number) => number) {
      const push =
        logic.scrollTop$.getValue() > 0 ? pushOf(logic.viewport$.getValue().rows.partiallyVisible.firstIndex) : 0;
      covered.width = measures.coveredWidth;
      covered.height = measures.coveredHeight;
      rowHeight$.setValue(measures.rowHeight);
      rowCount$.setValue(measures.rowCount);
      columnCount$.setValue(measures.columnCount);
      if (measures.columnWidths !== columnWidths$.getValue()) columnWidths$.setValue(measures.columnWidths);
      if (pane && push) pane.scrollTop += push * measures.rowHeight;
      measurePane();
    },

    /** Column indexes count the free columns only. */
    scrollTo({ rowIndex, columnIndex }: { rowIndex?: number; columnIndex?: number }) {
      if (!pane) return;
      followPane();
      if (rowIndex !== undefined) pane.scrollTop = logic.getScrollTopForRow({ rowIndex, minimalMovement: true });
      if (columnIndex !== undefined) pane.scrollLeft = logic.getScrollLeftForColumn(columnIndex);
      followPane();
    },
  };
}
