import type { RowDrag } from './createRowDrag';
import type { Copied } from '@/collection/cells/cellClipboard';
import type { CellEditor } from '@/controls/FieldType';
import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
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
  /** How far Page Down goes. */
  rowsPerPage(): number;
  /** Scrolls no further than needed. The new row stands behind the last one. */
  scrollTo(cell: { row: number; fieldUuid: string }): void;
  /** An entry that passes the filter and is not saved yet. Without it there is no new row. */
  makeNewEntry?(): Promise<Entry>;
  /** Tab stops at the ends of a row, and does not go on to the next one. */
  tabStaysInRow?: boolean;
}

/** What one row shows of the cursor. */
export interface RowMarks {
  isSelected: boolean;
  /** The selected columns; none in a row that is not selected. */
  fieldUuids: readonly string[];
  /** The cursor stands in this cell of the row. */
  cursorFieldUuid?: string;
  /** The pointer stands over this cell of the row. */
  hoveredFieldUuid?: string;
  /** Of the cursor's cell, while it is edited. */
  editor?: CellEditor;
  /** Of the new row: creates its entry. */
  save?(values: EntryValues): Promise<unknown>;
}

export interface CellCursor {
  /** Null while no cell is selected. */
  cell$: ReadOnlyObservableValue<CellName | null>;
  /** The one cell that is being edited. Its row and column stay mounted, wherever the view is scrolled. */
  editing$: ReadOnlyObservableValue<(CellName & { editor: CellEditor }) | null>;
  /** The unconfirmed row behind the last one, shown unless the view's own rows hold its uuid already. */
  newEntry$: ReadOnlyObservableValue<Entry | null>;
  /** Called in the markup of a row. Undefined for rows that the cursor does not concern, so that no key draws them again. */
  marksOf(entryUuid: string): RowMarks | undefined;

  /** Null clears the selection. With `extend`, all rows from the last cell that was selected without it. */
  select(cell: CellName | null, options?: { extend?: boolean }): Promise<void>;
  /** Selects the cell and edits it, if the person may. */
  edit(cell: CellName): Promise<void>;
  /** Saves the edit that is open. False when that failed, and the editor is still there. */
  endEdit(): Promise<boolean>;
  /** The saved entry of a row. For the new row, this creates it. */
  confirmed(entry: Entry): Promise<Entry>;

  /**
   * To be given every key press, except those in a text field outside the cells. Keys are handled one after another.
   */
  press(event: KeyboardEvent): void;
  /** Whether `press` would take the key. */
  takes(event: KeyboardEvent): boolean;
  /** A typed character, for the selected cell. */
  type(character: string): void;
  /** The selected value; null while a cell is edited. A promise while earlier keys are still being handled. */
  copy(): Copied | null | Promise<Copied | null>;
  /** False leaves the paste to the cell's editor. */
  paste(copied: Copied | Promise<Copied | null>): boolean;
  /** A press outside the cells ends the edit; it also clears the selection of a single row, unless it lands on a control. */
  pressOutside(options: { keepsSelection: boolean }): void;
  hover(cell: CellName | null): void;
  drag: RowDrag;
}
