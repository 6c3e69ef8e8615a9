import type { CellEditor, CellInput, ValueProps } from '@/controls/FieldType';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { ShortcutAction } from '@/shell/input/matchShortcut';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';

/** A cell keeps its name while rows and columns move around it. */
export interface CellName {
  entryUuid: string;
  fieldUuid: string;
}

/** What the cursor asks the view whose cells it moves through. */
export interface CellHost {
  list$: ReadOnlyObservableValue<List>;
  /** All fields of the list. */
  listElements$: ReadOnlyObservableValue<readonly Element[]>;
  /** The shown columns, in their order. */
  columns$: ReadOnlyObservableValue<readonly Element[]>;
  /** The rows of entries, loaded or not, without the new row. */
  countRows(): number;
  /** The entries of these rows, both included. At once when they are there: a key should not wait for the next frame. */
  entriesAt(first: number, last: number): readonly Entry[] | Promise<readonly Entry[]>;
  /** -1 for an entry that is not held. */
  rowOf(entryUuid: string): number;
  /** The completely visible rows. */
  countVisibleRows(): number;
  /** Scrolls no further than needed. The new row stands behind the last one. */
  scrollTo(cell: { row: number; fieldUuid: string }): void;
  /** An entry that passes the filter and is not saved yet. Without it there is no new row. */
  makeNewEntry?(): Promise<Entry>;
}

/** What one row shows of the cursor. Undefined for all rows that it does not concern, so that they are not drawn again. */
export interface RowMarks {
  isSelected: boolean;
  /** The selected columns, in a selected row. */
  fieldUuids: ReadonlySet<string>;
  /** The cursor's own cell stands in this row. */
  cursorFieldUuid?: string;
  editing?: { fieldUuid: string; editor: CellEditor };
}

export interface CellCursor {
  /** Null while no cell is selected. */
  cell$: ReadOnlyObservableValue<CellName | null>;
  /** The one cell that is being edited. Its row and column stay mounted, wherever the view is scrolled. */
  editing$: ReadOnlyObservableValue<(CellName & { editor: CellEditor }) | null>;
  /** The unconfirmed row behind the last one, shown unless the view's own rows hold its uuid already. */
  newEntry$: ReadOnlyObservableValue<Entry | null>;
  /** Called in the markup of a row. */
  marksOf(entryUuid: string): RowMarks | undefined;

  /** Null clears the selection. With `extend`, the rows from the last cell selected without it. */
  select(cell: CellName | null, options?: { extend?: boolean }): Promise<void>;
  /** Selects the cell and edits it, if the person may. */
  edit(cell: CellName, input?: CellInput): Promise<void>;
  /** Saves the edit that is open. False when that failed, and the editor is still there. */
  endEdit(): Promise<boolean>;
  act(action: ShortcutAction<'tableViewShortcutScope' | 'ganttViewShortcutScope'>): Promise<void>;
  /** The entry of the new row, created; any other entry as it is. */
  confirmed(entry: Entry): Promise<Entry>;
  /** The selected cell, once its entry is there. */
  selectedValue(): ValueProps | null;
}
