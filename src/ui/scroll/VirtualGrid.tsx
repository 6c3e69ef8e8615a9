import { Component, type ComponentChildren, type Ref } from 'preact';
import { useImperativeHandle, useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import { useController } from '@/shell/useController';
import { useLatest } from '@/shell/components/useLatest';
import { classNames } from '../classNames';
import { compareRows } from './compareRows';
import { createVirtualGrid } from './createVirtualGrid';
import { placeColumns, type CellPlace, type GridColumn, type PlacedColumn, type PlacedColumns } from './placeColumns';
import { ROW_INDEX, type VirtualScrollerViewport } from './scrollGeometry';
import type { Sequence } from './Sequence';
import { VoxnikUiScrollpane, type ScrollpaneProps } from './VoxnikUiScrollpane';
import './VirtualGrid.css';

export interface GridCell {
  rowIndex: number;
  columnKey: string;
}

export interface VirtualGridApi {
  pane: HTMLElement;
  /** The rows and the free columns that show beside header, footer and fixed columns. */
  viewport$: ReadOnlyObservableValue<VirtualScrollerViewport>;
  /** Moves only as far as needed to show the cell, row or column beside what is fixed. */
  scrollTo(cell: Partial<GridCell>): void;
}

export interface GridRowDrawing<Column> {
  class?: string;
  attributes?: Record<string, unknown>;
  /** The cell's one element, with `key={column.key}` and with `place` spread on it. */
  cell(column: Column, place: CellPlace): ComponentChildren;
}

export interface VirtualGridProps<Row, Column extends GridColumn> extends Omit<
  ScrollpaneProps,
  'children' | 'axis' | 'ref' | 'rows' | 'role'
> {
  /** With an undefined row for each that is not loaded yet. Replaced, never changed in place. */
  rows: Sequence<Row>;
  keyOf(row: Row): string | number;
  /** The height of every row and of the footer. */
  rowHeight: number;
  headerHeight?: number;
  /** Replaced, never changed in place. */
  columns: readonly Column[];
  /** So many columns at the start stay in view. */
  fixedColumns?: number;
  /**
   * Pass the same function again while it draws the same. An observable that it reads, also in a cell, draws only the
   * rows that have read it.
   */
  drawRow(row: Row | undefined, rowIndex: number): GridRowDrawing<Column>;
  /** Like a row's cells. All are drawn, also those out of view. */
  headerCell(column: Column, place: CellPlace): ComponentChildren;
  /** Stays mounted however far away: the cell that is being edited. */
  keptCell?: GridCell | null;
  /** The content of one more row below all others. */
  footer?: ComponentChildren;
  /** The footer stays in view. */
  hasFixedFooter?: boolean;
  /**
   * Drawn behind and in front of the cells of the free columns. Their origin is the corner of the first of these cells.
   */
  background?: ComponentChildren;
  foreground?: ComponentChildren;
  apiRef?: Ref<VirtualGridApi>;
  /** The elements around all rows and around all header cells: for the `ref` of a drag container. */
  rowsRef?: Ref<HTMLDivElement>;
  headerRef?: Ref<HTMLDivElement>;
}

interface RowProps<Row, Column extends GridColumn> extends Pick<
  VirtualGridProps<Row, Column>,
  'rowHeight' | 'drawRow'
> {
  row: Row | undefined;
  rowIndex: number;
  placed: PlacedColumns<Column>;
  firstColumn: number;
  endColumn: number;
  /** -1 for none. */
  keptColumn: number;
}

/** Indexes from `first` to `end`, which is not included, and one more that is kept. */
function indexesOf(first: number, end: number, kept: number) {
  const indexes = Array.from({ length: Math.max(end - first, 0) }, (_, at) => first + at);
  if (kept >= 0 && kept < first) indexes.unshift(kept);
  else if (kept >= end) indexes.push(kept);
  return indexes;
}

const differ = <Props extends object>(next: Props, last: Props) =>
  Object.keys(next).some(name => next[name as keyof Props] !== last[name as keyof Props]);

class GridRow<Row, Column extends GridColumn> extends Component<RowProps<Row, Column>> {
  override shouldComponentUpdate(next: this['props'], state: object) {
    // When an observable that was read while drawing changes, the component gets a new state object.
    return state !== this.state || differ(next, this.props);
  }

  render() {
    const { row, rowIndex, rowHeight, placed, firstColumn, endColumn, keptColumn, drawRow } = this.props;
    const { class: className, attributes, cell } = drawRow(row, rowIndex);
    const draw = ({ column, cell: place }: PlacedColumn<Column>) => cell(column, place);
    return (
      <div
        role="row"
        aria-rowindex={rowIndex + 2}
        class={classNames('voxnik-virtual-grid__row', className)}
        style={`top:${rowIndex * rowHeight}px;height:${rowHeight}px`}
        {...{ [ROW_INDEX]: rowIndex }}
        {...attributes}
      >
        <div class="voxnik-virtual-grid__fixed" style={`width:${placed.fixedWidth}px`}>
          {placed.fixed.map(draw)}
        </div>
        {indexesOf(firstColumn, endColumn, keptColumn).map(index => draw(placed.free[index]!))}
      </div>
    );
  }
}

interface RowsProps<Row, Column extends GridColumn> extends Pick<
  VirtualGridProps<Row, Column>,
  'rows' | 'keyOf' | 'rowHeight' | 'drawRow' | 'keptCell'
> {
  logic: ReturnType<typeof createVirtualGrid>['logic'];
  placed: PlacedColumns<Column>;
}

function GridRows<Row, Column extends GridColumn>(props: RowsProps<Row, Column>) {
  const { rows, keyOf, rowHeight, drawRow, keptCell, logic, placed } = props;
  // When rows or columns were removed, `logic` still has the old numbers during this render.
  const end = Math.min(logic.lastRenderedRowIndex$.getValue() + 1, rows.length);
  const endColumn = Math.min(logic.lastRenderedColumnIndex$.getValue() + 1, placed.free.length);
  const firstColumn = logic.firstRenderedColumnIndex$.getValue();
  const keptRow = keptCell && keptCell.rowIndex < rows.length ? keptCell.rowIndex : -1;
  const keptColumn = placed.free.findIndex(({ column }) => column.key === keptCell?.columnKey);
  return indexesOf(logic.firstRenderedRowIndex$.getValue(), end, keptRow).map(rowIndex => {
    const row = rows.at(rowIndex);
    return (
      <GridRow
        key={row === undefined ? `missing ${rowIndex}` : keyOf(row)}
        keptColumn={rowIndex === keptRow ? keptColumn : -1}
        {...{ row, rowIndex, rowHeight, placed, firstColumn, endColumn, drawRow }}
      />
    );
  });
}

/**
 * A grid that draws only the cells near its view. Its owner gives it a height. What is visible stands still when rows
 * above it come or go.
 */
export function VirtualGrid<Row, Column extends GridColumn>(props: VirtualGridProps<Row, Column>) {
  const { rows, keyOf, rowHeight, headerHeight = rowHeight, columns, fixedColumns = 0, ...others } = props;
  const { drawRow, headerCell, keptCell, footer, hasFixedFooter, background, foreground, ...more } = others;
  const { apiRef, rowsRef, headerRef, class: className, ...paneProps } = more;
  const { logic, endRoom$, attach, update, scrollTo } = useController(createVirtualGrid);
  const pane = useRef<HTMLDivElement>(null);
  const placed = useMemo(() => placeColumns(columns, fixedColumns), [columns, fixedColumns]);
  const { fixed, free, fixedWidth, width } = placed;
  const latest = useLatest(placed);

  useImperativeHandle(
    apiRef ?? null,
    () => ({
      pane: pane.current!,
      viewport$: logic.viewport$,
      scrollTo({ rowIndex, columnKey }) {
        const columnIndex = latest.current.free.findIndex(({ column }) => column.key === columnKey);
        scrollTo({ rowIndex, columnIndex: columnIndex < 0 ? undefined : columnIndex });
      },
    }),
    [],
  );
  useLayoutEffect(() => attach(pane.current!), []);

  const drawnRows = useRef(rows);
  useLayoutEffect(() => {
    const { pushOf } = compareRows(drawnRows.current, rows, keyOf);
    drawnRows.current = rows;
    const footerHeight = hasFixedFooter ? rowHeight : 0;
    update(
      {
        rowHeight,
        // A footer that scrolls counts as one more row.
        rowCount: rows.length + (footer && !hasFixedFooter ? 1 : 0),
        columnCount: free.length,
        columnWidths: placed.widths,
        coveredHeight: headerHeight + footerHeight,
        coveredWidth: fixedWidth,
      },
      pushOf,
    );
  }, [rows, placed, rowHeight, headerHeight, !footer, hasFixedFooter]);

  return (
    <VoxnikUiScrollpane
      ref={pane}
      axis="both"
      role="grid"
      aria-rowcount={rows.length + (footer ? 2 : 1)}
      aria-colcount={columns.length}
      class={classNames('voxnik-virtual-grid', className)}
      {...paneProps}
    >
      <div class="voxnik-virtual-grid__canvas" style={`width:${width}px;padding-bottom:${endRoom$.getValue()}px`}>
        <div
          ref={headerRef}
          role="row"
          aria-rowindex={1}
          class="voxnik-virtual-grid__header"
          style={`height:${headerHeight}px`}
        >
          <div class="voxnik-virtual-grid__fixed" style={`width:${fixedWidth}px`}>
            {fixed.map(({ column, header }) => headerCell(column, header))}
          </div>
          <div class="voxnik-virtual-grid__header-cells">
            {free.map(({ column, header }) => headerCell(column, header))}
          </div>
        </div>
        <div
          ref={rowsRef}
          role="rowgroup"
          class="voxnik-virtual-grid__rows"
          style={`height:${rows.length * rowHeight}px`}
        >
          {background && (
            <div class="voxnik-virtual-grid__layer" style={`left:${fixedWidth}px`}>
              {background}
            </div>
          )}
          <GridRows {...{ rows, keyOf, rowHeight, drawRow, keptCell, logic, placed }} />
          {foreground && (
            <div class="voxnik-virtual-grid__layer voxnik-virtual-grid__layer--front" style={`left:${fixedWidth}px`}>
              {foreground}
            </div>
          )}
        </div>
        {footer && (
          <div
            role="row"
            aria-rowindex={rows.length + 2}
            class={classNames('voxnik-virtual-grid__footer', hasFixedFooter && 'voxnik-virtual-grid__footer--fixed')}
            style={`height:${rowHeight}px`}
          >
            <div role="gridcell" aria-colindex={1} aria-colspan={columns.length} style={`width:${width}px`}>
              {footer}
            </div>
          </div>
        )}
      </div>
    </VoxnikUiScrollpane>
  );
}
