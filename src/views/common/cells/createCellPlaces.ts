import { clamp } from 'es-toolkit';
import type { ValueProps } from '@/controls/FieldType';
import type { Entry } from '@/shared/records/entry';
import type { CellHost, CellName } from './CellCursor';
import type { NewRow } from './createNewRow';

export interface Place {
  row: number;
  column: number;
}

/** Finds the row and column of a cell that is named by uuids, including cells of the new row. */
export function createCellPlaces(host: CellHost, newRow: NewRow) {
  /**
   * The last known place of the cursor. It returns there when its entry has disappeared, or after the selection was
   * cleared.
   */
  let lastPlace: Place = { row: 0, column: 0 };

  const columns = () => host.columns$.getValue();
  const indexOfColumn = (fieldUuid: string) => columns().findIndex(({ uuid }) => uuid === fieldUuid);

  function hasNewRow(): boolean {
    const entry = newRow.entry$.getValue();
    return !!entry && host.rowOf(entry.uuid) < 0;
  }

  /** Tries the cursor's last row first, because searching all rows takes longer in a longer list. */
  function rowOf(entryUuid: string): number {
    const { row } = lastPlace;
    const there = row < host.countRows() ? host.entriesAt(row, row) : [];
    if (!(there instanceof Promise) && there[0]?.uuid === entryUuid) return row;
    return host.rowOf(entryUuid);
  }

  /** -1 for a row or column that is not there. */
  function placeOf({ entryUuid, fieldUuid }: CellName): Place {
    const row = rowOf(entryUuid);
    return { row: row < 0 && newRow.isNew(entryUuid) ? host.countRows() : row, column: indexOfColumn(fieldUuid) };
  }

  const lastRow = () => Math.max(0, host.countRows() - (hasNewRow() ? 0 : 1));
  const inGrid = ({ row, column }: Place, end = lastRow()): Place => ({
    row: clamp(row, 0, end),
    column: clamp(column, 0, Math.max(0, columns().length - 1)),
  });

  return {
    fieldAt: (column: number) => columns()[column],
    fieldOf: (uuid: string | undefined) => columns().find(field => field.uuid === uuid),
    countColumns: () => columns().length,
    hasNewRow,
    rowOf,
    placeOf,
    lastRow,
    inGrid,
    remember: (place: Place) => void (lastPlace = place),

    placeOfCursor(cell: CellName | null): Place {
      const { row, column } = cell ? placeOf(cell) : lastPlace;
      return inGrid({ row: row < 0 ? lastPlace.row : row, column: column < 0 ? lastPlace.column : column });
    },

    entriesBetween(first: number, last: number) {
      const newEntry = newRow.entry$.getValue();
      if (first >= host.countRows()) return newEntry ? [newEntry] : [];
      return first < 0 ? [] : host.entriesAt(first, last);
    },

    entriesOfRow({ entryUuid }: CellName) {
      const row = rowOf(entryUuid);
      return row < 0 ? [] : host.entriesAt(row, row);
    },

    /** The cell's value, if its entry is among the given ones or is that of the new row. */
    valueOf({ entryUuid, fieldUuid }: CellName, entries: readonly Entry[]): ValueProps | undefined {
      const listEntry = [...entries, newRow.entry$.getValue()].find(entry => entry?.uuid === entryUuid);
      const listElement = columns()[indexOfColumn(fieldUuid)];
      if (!listEntry || !listElement) return;
      return { list: host.list$.getValue(), listElements: host.listElements$.getValue(), listElement, listEntry };
    },
  };
}
