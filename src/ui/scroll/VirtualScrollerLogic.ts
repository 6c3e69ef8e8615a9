import { clamp, isEqual } from 'es-toolkit';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import type { AxisSizes } from './AxisSizes';
import { renderedRange, visibleBetween, type VirtualScrollerViewport } from './scrollGeometry';

type Number$ = ReadOnlyObservableValue<number>;

export interface VirtualScrollerInput {
  viewportWidth$: Number$;
  viewportHeight$: Number$;
  /** The width of every column that has none of its own. */
  columnWidth$: Number$;
  /** The height of every row that has none of its own. */
  rowHeight$: Number$;
  columnCount$: Number$;
  /** Rows that are not loaded yet count too. */
  rowCount$: Number$;
  /** An `AxisSizes` changes in place, so set it again after each change. */
  rowHeights$?: ReadOnlyObservableValue<AxisSizes | null>;
  columnWidths$?: ReadOnlyObservableValue<AxisSizes | null>;
  /** Empty room below the last row. */
  endRoom$?: Number$;
  preRenderRows?: number;
  preRenderRowsChunkSize?: number;
  preRenderColumns?: number;
  preRenderColumnsChunkSize?: number;
}

export interface RowTarget {
  rowIndex: number;
  /** Moves only as far as needed to show the row; otherwise it comes to the top. */
  minimalMovement?: boolean;
  /** Pixels of the row that lie above the view. */
  offset?: number;
}

/** The geometry of a list or grid that draws only what is visible. All of it is current when a write returns. */
export function VirtualScrollerLogic(scope: Scope, input: VirtualScrollerInput) {
  const { viewportWidth$, viewportHeight$, columnWidth$, rowHeight$, columnCount$, rowCount$ } = input;
  const { preRenderRows = 0, preRenderRowsChunkSize = 1, preRenderColumns = 0, preRenderColumnsChunkSize = 1 } = input;
  const rowHeights$ = input.rowHeights$ ?? new ObservableValue<AxisSizes | null>(null);
  const columnWidths$ = input.columnWidths$ ?? new ObservableValue<AxisSizes | null>(null);
  const endRoom$ = input.endRoom$ ?? new ObservableValue(0);
  const derive: Scope['ComputedObservableValue'] = (from, compute) => scope.ComputedObservableValue(from, compute);

  const topOf = (index: number) =>
    rowHeights$.getValue()?.startOf(index, rowHeight$.getValue()) ?? index * rowHeight$.getValue();
  const leftOf = (index: number) =>
    columnWidths$.getValue()?.startOf(index, columnWidth$.getValue()) ?? index * columnWidth$.getValue();

  function offsetUpTo(max$: Number$) {
    const offset$ = ObservableValue.normalized<number>(0, offset => clamp(offset, 0, max$.getValue()));
    scope.add(max$.onChange(() => offset$.setValue(offset$.getValue())));
    return offset$;
  }

  const canvasHeight$ = derive(
    [rowCount$, viewportHeight$, endRoom$, rowHeight$, rowHeights$],
    (count, viewportHeight, endRoom) => Math.max(topOf(count) + endRoom, viewportHeight),
  );
  const canvasWidth$ = derive([columnCount$, columnWidth$, columnWidths$], leftOf);
  const maxScrollTop$ = derive([canvasHeight$, viewportHeight$], (canvas, visible) => Math.max(canvas - visible, 0));
  const maxScrollLeft$ = derive([canvasWidth$, viewportWidth$], (canvas, visible) => Math.max(canvas - visible, 0));
  const scrollTop$ = offsetUpTo(maxScrollTop$);
  const scrollLeft$ = offsetUpTo(maxScrollLeft$);

  function findViewport(): VirtualScrollerViewport {
    const [heights, widths] = [rowHeights$.getValue(), columnWidths$.getValue()];
    const rowsAbove = (y: number) => heights?.countBefore(y, rowHeight$.getValue()) ?? y / rowHeight$.getValue();
    const columnsBefore = (x: number) =>
      x ? (widths?.countBefore(x, columnWidth$.getValue()) ?? x / columnWidth$.getValue()) : 0;
    const top = scrollTop$.getValue();
    const left = scrollLeft$.getValue();
    const rowBound = heights ? rowCount$.getValue() : Infinity;
    const columnBound = widths ? columnCount$.getValue() : Infinity;
    return {
      rows: visibleBetween(rowsAbove(top), rowsAbove(top + viewportHeight$.getValue()), rowBound),
      columns: visibleBetween(columnsBefore(left), columnsBefore(left + viewportWidth$.getValue()), columnBound),
    };
  }

  const viewport$ = new ObservableValue(findViewport());
  scope.add(
    ObservableValue.onChange(
      {
        viewportWidth$,
        viewportHeight$,
        scrollTop$,
        scrollLeft$,
        rowHeight$,
        rowHeights$,
        rowCount$,
        columnWidth$,
        columnWidths$,
        columnCount$,
      },
      () => {
        const viewport = findViewport();
        if (!isEqual(viewport, viewport$.getValue())) viewport$.setValue(viewport);
      },
    ),
  );

  const rows$ = derive([viewport$, rowCount$], ({ rows }, count) =>
    renderedRange(rows.partiallyVisible, count, preRenderRows, preRenderRowsChunkSize),
  );
  const columns$ = derive([viewport$, columnCount$], ({ columns }, count) =>
    renderedRange(columns.partiallyVisible, count, preRenderColumns, preRenderColumnsChunkSize),
  );
  const firstRenderedRowIndex$ = derive([rows$], rows => rows.firstIndex);

  return {
    viewport$: viewport$.readOnly(),
    firstRenderedRowIndex$,
    lastRenderedRowIndex$: derive([rows$], rows => rows.lastIndex),
    totalRenderedRows$: derive([rows$], rows => rows.total),
    firstRenderedColumnIndex$: derive([columns$], columns => columns.firstIndex),
    lastRenderedColumnIndex$: derive([columns$], columns => columns.lastIndex),
    totalRenderedColumns$: derive([columns$], columns => columns.total),
    canvasOffsetTop$: derive([firstRenderedRowIndex$, rowHeight$, rowHeights$], first => topOf(first)),
    canvasWidth$,
    canvasHeight$,
    maxScrollLeft$,
    maxScrollTop$,
    scrollLeft$,
    scrollTop$,

    /** Like `getScrollTopForRow`, always with minimal movement. */
    getScrollLeftForColumn(columnIndex: number): number {
      const end = leftOf(columnIndex + 1) - viewportWidth$.getValue();
      return Math.min(leftOf(columnIndex), Math.max(scrollLeft$.getValue(), end));
    },

    /** May lie outside the scrollable range. Setting the scroll position corrects that. */
    getScrollTopForRow({ rowIndex, minimalMovement, offset = 0 }: RowTarget): number {
      const top = topOf(rowIndex);
      if (!minimalMovement) return top + offset;
      return Math.min(top, Math.max(scrollTop$.getValue(), topOf(rowIndex + 1) - viewportHeight$.getValue()));
    },
  };
}
