import { sumBy } from 'es-toolkit';
import { AxisSizes } from './AxisSizes';

export interface GridColumn {
  /** Unique in its grid. */
  key: string;
  /** In px. */
  width: number;
}

/** What an element needs to stand in its column. */
export interface CellPlace {
  role: 'gridcell' | 'columnheader';
  'aria-colindex': number;
  style: string;
}

export interface PlacedColumn<Column> {
  column: Column;
  cell: CellPlace;
  header: CellPlace;
}

export type PlacedColumns<Column extends GridColumn> = ReturnType<typeof placeColumns<Column>>;

/** The widths count the free columns only: the view scrolls along these. */
export function placeColumns<Column extends GridColumn>(columns: readonly Column[], fixedColumns: number) {
  let left = 0;
  const placed = columns.map((column, index): PlacedColumn<Column> => {
    const place = { 'aria-colindex': index + 1, style: `left:${left}px;width:${column.width}px` };
    left += column.width;
    return { column, cell: { role: 'gridcell', ...place }, header: { role: 'columnheader', ...place } };
  });
  const [fixed, free] = [placed.slice(0, fixedColumns), placed.slice(fixedColumns)];
  const widths = new AxisSizes();
  free.forEach(({ column }, index) => widths.set(index, column.width));
  return { fixed, free, widths, width: left, fixedWidth: sumBy(fixed, ({ column }) => column.width) };
}
