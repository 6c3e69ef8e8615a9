import { clamp } from 'es-toolkit';

export interface Place {
  row: number;
  column: number;
}

/** What a key asks for that leads to another cell. */
export interface Step {
  /** In columns and rows. */
  x: number;
  y: number;
  extend?: boolean;
  /** From the end of a row, Tab leads to the next one. */
  wraps?: boolean;
  /** Enter has ended the work on a cell. */
  isEnter?: boolean;
}

/** Where the cursor stands or, while no cell is selected, where it stood last. */
export interface Stand extends Place {
  /** The last row, a new one included; -1 without any. */
  lastRow: number;
  columnCount: number;
  isSelected: boolean;
  /** The selected cell's row has gone. The one below it has moved up to its place. */
  hasGone: boolean;
  /** The person has added the entry of this row, and has not left it since. */
  isJustAdded: boolean;
  mayBeginRow: boolean;
}

export interface Lead extends Place {
  beginsRow?: boolean;
  /** Along a row that has gone, a key never leads into the one that has moved up to its place. */
  isInGoneRow?: boolean;
}

/** The place to which a key leads. Null if no row stands there. */
export function leadsTo(stand: Stand, step: Step): Lead | null {
  const { lastRow, columnCount, hasGone } = stand;
  const inColumns = (column: number) => clamp(column, 0, Math.max(0, columnCount - 1));
  const mayBeginRow = stand.mayBeginRow && !step.extend;
  // While no cell is selected, the first key only shows where the cursor was last. Tab comes here only after an entry
  // could not be added, and what follows it belongs there.
  if (!stand.isSelected && step.wraps) return null;
  if (!stand.isSelected)
    return {
      row: clamp(stand.row, 0, Math.max(0, lastRow)),
      column: stand.column,
      beginsRow: mayBeginRow && lastRow < 0,
    };

  let [column, down] = [stand.column + step.x, step.y];
  const isOverEnd = !!step.wraps && column >= columnCount;
  if (isOverEnd) [column, down] = [0, 1];
  else if (step.wraps && column < 0) [column, down] = [columnCount - 1, -1];
  if (hasGone && down === 0) return { row: stand.row, column: inColumns(column), isInGoneRow: true };

  const row = stand.row + (hasGone && down > 0 ? down - 1 : down);
  // Others may have added rows below the new one. Whoever fills in one after the other still goes on to the next.
  const goesOn = stand.isJustAdded && (isOverEnd || step.isEnter);
  if (mayBeginRow && (goesOn || row > lastRow)) return { row: lastRow + 1, column: inColumns(column), beginsRow: true };
  if (hasGone && (down < 0 ? stand.row === 0 : stand.row > lastRow)) return null;
  return { row: clamp(row, 0, Math.max(0, lastRow)), column: inColumns(column) };
}
