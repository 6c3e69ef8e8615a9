import { range } from 'es-toolkit';
import type { ValueProps } from '@/controls/FieldType';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { itemAt, type Sequence } from '@/ui/scroll/Sequence';
import type { CellHost, CellName } from './CellCursor';
import type { NewRow } from './createNewRow';
import { leadsTo, type Place, type Step } from './leadsTo';

/** Where a key leads. */
export interface Aim extends Place {
  /** Undefined for a row that is not loaded. Then the place counts. */
  entryUuid?: string;
  beginsRow?: boolean;
}

/**
 * The cursor's cell, its place and the places of others. Cells are named by uuids, so they stay the same when rows come,
 * go or move. If its row goes, the cursor stays in it unseen until a key leads to another: then what is typed goes
 * nowhere, and not into a neighbour.
 */
export function createCellPlaces(scope: Scope, host: CellHost, newRow: NewRow) {
  const cell$ = new ObservableValue<CellName | null>(null);
  /** Where the cursor stands, or stood last. The entry there tells where that is after rows have come or gone. */
  let last: Place & { entryUuid?: string } = { row: 0, column: 0 };
  /** The entry that the person has added, as long as the cursor stands in it. */
  let addedUuid: string | undefined;

  const rows = () => host.rows$.getValue();
  const columns = () => host.columns$.getValue();
  const indexOfColumn = (fieldUuid: string) => columns().findIndex(({ uuid }) => uuid === fieldUuid);
  const uuidAt = (row: number) => itemAt(rows(), row)?.uuid;

  /**
   * -1 for an entry that is not shown. Looks first where it probably is, because searching all rows takes longer in a
   * longer list.
   */
  function rowOf(entryUuid: string | undefined, probably = last.row): number {
    if (!entryUuid) return -1;
    const row = uuidAt(probably) === entryUuid ? probably : host.rowOf(entryUuid);
    return row < 0 && newRow.isNew(entryUuid) ? rows().length : row;
  }
  /** -1 for a row or column that is not there. */
  const placeOf = ({ entryUuid, fieldUuid }: CellName): Place => ({
    row: rowOf(entryUuid),
    column: indexOfColumn(fieldUuid),
  });

  /** The new row is shown after the others until its entry is among them. */
  const hasNewRow = () => rowOf(newRow.entry$.getValue()?.uuid) === rows().length;

  /** An entry that is not held may still stand in rows that are not loaded. */
  const hasGone = ({ entryUuid }: CellName) =>
    rowOf(entryUuid) < 0 && (last.row >= rows().length || uuidAt(last.row) !== undefined);

  const isJustAdded = ({ entryUuid }: CellName) => entryUuid === addedUuid;

  /** Where the cursor's row has gone, the next one that is left of those below it has moved up. */
  function rowInPlace(before: Sequence<Entry>): number {
    const left = new Map(range(rows().length).map(row => [uuidAt(row), row]));
    const below = range(last.row + 1, before.length).find(row => before.at(row) && left.has(before.at(row)!.uuid));
    return below === undefined ? rows().length : left.get(before.at(below)!.uuid)!;
  }
  scope.add(
    host.rows$.onChange(({ length }, before) => {
      if (!last.entryUuid) return;
      const row = rowOf(last.entryUuid);
      if (row >= 0) return void (last.row = row);
      const isLoaded = last.row >= length || uuidAt(last.row);
      if (!isLoaded) return;
      last.row = rowInPlace(before);
      last.entryUuid = uuidAt(last.row);
    }),
  );

  return {
    cell$: cell$.readOnly(),
    fieldAt: (column: number) => columns()[column],
    fieldOf: (uuid: string | undefined) => columns().find(field => field.uuid === uuid),
    countColumns: () => columns().length,
    rowOf,
    placeOf,
    aimAt: (cell: CellName): Aim => ({ ...placeOf(cell), entryUuid: cell.entryUuid }),
    hasNewRow,
    hasGone,

    /** With the row -1, the entry is not shown. Then the cursor keeps its place. */
    enter(cell: CellName, { row, column }: Place): void {
      last = row < 0 ? { ...last, column } : { row, column, entryUuid: cell.entryUuid };
      if (cell.entryUuid !== addedUuid) addedUuid = undefined;
      cell$.setValue(cell);
    },
    leave(): void {
      addedUuid = undefined;
      cell$.setValue(null);
    },
    /** The person has just added the entry in which the cursor stands. */
    markAsAdded: () => void (addedUuid = cell$.getValue()?.entryUuid),
    isJustAdded,

    /**
     * To be asked before the edit that is open is saved: that may hide the row or move it, and the key means the row
     * that the person saw beside it. Null if no row stands there.
     */
    aimOf(step: Step): Aim | null {
      const cell = cell$.getValue();
      const { row, column } = cell ? placeOf(cell) : last;
      const aim = leadsTo(
        {
          row: row < 0 ? last.row : row,
          column: column < 0 ? last.column : column,
          lastRow: rows().length - (hasNewRow() ? 0 : 1),
          columnCount: columns().length,
          isSelected: !!cell,
          hasGone: !!cell && hasGone(cell),
          isJustAdded: !!cell && isJustAdded(cell),
          mayBeginRow: newRow.mayPlace(),
        },
        step,
      );
      if (aim?.isInGoneRow) return { ...aim, entryUuid: cell!.entryUuid };
      const begun = hasNewRow() ? newRow.entry$.getValue()?.uuid : undefined;
      return aim && { ...aim, entryUuid: aim.row < rows().length ? uuidAt(aim.row) : begun };
    },

    entriesBetween(first: number, last: number) {
      const newEntry = newRow.entry$.getValue();
      if (first >= rows().length) return newEntry ? [newEntry] : [];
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
