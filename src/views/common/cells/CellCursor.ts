import type { RowDrag } from './createRowDrag';
import type { Copied } from '@/collection/cells/cellClipboard';
import type { CellEditor } from '@/controls/FieldType';
import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Sequence } from '@/ui/scroll/Sequence';

/** Names a cell by uuids, so that the name stays right when rows and columns are moved. */
export interface CellName {
  entryUuid: string;
  fieldUuid: string;
}

/** What the cursor needs from the view that contains the cells. */
export interface CellHost {
  list$: ReadOnlyObservableValue<List>;
  /** All fields of the list. */
  listElements$: ReadOnlyObservableValue<readonly Element[]>;
  /** The shown columns, in their order. */
  columns$: ReadOnlyObservableValue<readonly Element[]>;
  /** The rows with entries, undefined where one is not loaded. The new row is not among them. */
  rows$: ReadOnlyObservableValue<Sequence<Entry>>;
  /**
   * The entries of the rows from `first` to `last`, both included. No promise if they are loaded, so that a key takes
   * effect in the same frame.
   */
  entriesAt(first: number, last: number): readonly Entry[] | Promise<readonly Entry[]>;
  /** -1 for an entry that is not held. */
  rowOf(entryUuid: string): number;
  /** The number of rows that Page Down moves the cursor. */
  rowsPerPage(): number;
  /** Scrolls no further than needed. The new row stands behind the last one. */
  scrollTo(cell: { row: number; fieldUuid: string }): void;
  /** An entry that passes the filter and is not saved yet. Without it there is no new row. */
  makeNewEntry?(): Promise<Entry>;
  /** Whether Tab stops at the end of a row instead of going on to the next one. */
  tabStaysInRow?: boolean;
  /** Whether a dialog over a cell is called after the field, and not after its type. */
  titlesNameField?: boolean;
}

/** The parts of the cursor and the selection that one row shows. */
export interface RowMarks {
  isSelected: boolean;
  /** The selected columns; none in a row that is not selected. */
  fieldUuids: readonly string[];
  /** The cursor stands in this cell of the row. */
  cursorFieldUuid?: string;
  /** The pointer stands over this cell of the row. */
  hoveredFieldUuid?: string;
  /** The editor, if the cursor's cell is being edited. */
  editor?: CellEditor;
  /** Only for the new row: saving creates its entry. */
  save?(values: EntryValues): Promise<unknown>;
}

export interface CellCursor {
  /** Null while no cell is selected. */
  cell$: ReadOnlyObservableValue<CellName | null>;
  /** The cell that is being edited. Its row and column must stay drawn when the view is scrolled. */
  editing$: ReadOnlyObservableValue<(CellName & { editor: CellEditor }) | null>;
  /**
   * The unsaved entry of the new row. The view must show it after the last row, unless its own rows contain it already.
   */
  newEntry$: ReadOnlyObservableValue<Entry | null>;
  /**
   * To be called in the markup of a row. Undefined for rows without any marks, which are then not drawn again at a key
   * press.
   */
  marksOf(entryUuid: string): RowMarks | undefined;

  /**
   * Null clears the selection. With `extend`, it reaches from the cell that was last selected without `extend` to this
   * one.
   */
  select(cell: CellName | null, options?: { extend?: boolean }): Promise<void>;
  /**
   * Creates an entry, after that of an unsaved new row, and selects its cell that `create` returns. What is typed
   * meanwhile goes there.
   */
  add(create: () => Promise<CellName | null>): Promise<void>;
  /** Until the added entry's cell is selected. Keys that are pressed meanwhile are meant for it. */
  isAdding(): boolean;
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
  /** False when the cell's editor should handle the paste. */
  paste(copied: Copied | Promise<Copied | null>): boolean;
  /**
   * To be called for a press outside the cells. It ends the edit and, unless `keepsSelection` is set, the selection of
   * a single row.
   */
  pressOutside(options: { keepsSelection: boolean }): void;
  hover(cell: CellName | null): void;
  drag: RowDrag;
}
