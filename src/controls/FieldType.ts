import type { ComponentChildren, ComponentType } from 'preact';
import type { Condition, TermElement } from '@/collection/filter/ListFilterTerm';
import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import type { Loader } from '@/shell/loader';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

/**
 * Everything that the screens know about one type of field. Its "faces" are the components that show and edit a value
 * in the different places. A place whose face is missing does not offer the type.
 */
export interface FieldType {
  /**
   * Shows the value on a card. It is loaded with the first screen and must be small. A large one is a `lazyComponent`.
   */
  CardValue?: ComponentType<CardValueProps>;
  /** The value is shown at the end of the card, so that all values of a column stand below each other. */
  endsCard?: boolean;
  /**
   * On a card, the values of several fields of this type get different backgrounds. With "fromSecond", the first field
   * has none.
   */
  tint?: 'always' | 'fromSecond';
  loadFaces: Loader<{ faces: FieldFaces }>;
}

export interface FieldFaces {
  Cell?: ComponentType<CellProps>;
  Detail?: ComponentType<DetailProps>;
  /** Opens an editor over a cell, and saves what is accepted. A cancel rejects with `DialogClosed`. */
  edit?(request: EditRequest): Promise<unknown>;
  inGrid?: InGrid;
  Filter?: ComponentType<FilterControlProps>;
  /** For a type whose filter control cannot show "no value". A new term gets these values, and so applies at once. */
  filterDefaults?: Condition['values'];
  setValue?: SetValueControl;
  Settings?: ComponentType<SettingsProps>;
}

interface FieldInList {
  list: List;
  listElement: Element;
  /** All fields of the list. */
  listElements: readonly Element[];
}

export interface ValueProps extends FieldInList {
  listEntry: Entry;
}

/**
 * Props of a cell with one read-only line. A grid draws hundreds of them, so a cell loads nothing, and it may be reused
 * for another entry.
 */
export interface CellProps extends ValueProps {
  /** Words from the filter to highlight. The grid asks `highlightedFilterStrings` once for each column. */
  searchWords?: readonly string[];
  /** There, a click on a value does not begin to edit it. */
  isOutsideGrid?: boolean;
  /**
   * For cells that change their value by themselves: in a new row they must call this instead of saving to the store.
   */
  save?(values: EntryValues): Promise<unknown>;
  /**
   * For cells of a Subentries field in a view with a tree. Without it, the cell lists the entry's subtasks.
   */
  outline?: CellOutline;
}

/** How the view draws its tree. The methods are called in markup, and so followed. */
export interface CellOutline {
  insetPerLevel: number;
  maxVisualDepth: number;
  /** The depth at which the entry is shown. During a drag, this is where it would land. */
  depthOf(entry: Entry): number;
  isCollapsed(uuid: string): boolean;
}

/** Only values that are not empty are drawn. */
export interface CardValueProps extends ValueProps {
  /** Must be set on the outermost element. */
  class: string;
  showOnlyTime?: boolean;
}

/**
 * A control in the details: rows for a list section. It saves by itself, and gets the new value through `listEntry$`.
 */
export interface DetailProps extends FieldInList {
  listEntry$: ReadOnlyObservableValue<Entry>;
  canEdit: boolean;
  showElementIcon?: boolean;
  showElementName?: boolean;
  /** When it is given, pickers open as pages of the dialog around the control. */
  containerKey?: string;
}

export interface EditRequest extends ValueProps {
  /** The cell. */
  domElement: HTMLElement;
  /** The typed character that began the edit. */
  initialInput?: string;
  /** The edit begins with `initialInput` alone, and not with the stored value. */
  replaces?: boolean;
  /** In place of the editor's own title. */
  title?: string;
}

/** How a cell handles input in a grid that is edited in place. Whatever is left out is done by `edit`. */
export interface InGrid {
  /**
   * Returns an editor inside the cell, or null for a value that only `edit` can edit, such as a text of several lines.
   */
  openEditor?(scope: Scope, request: CellRequest): CellEditor | null;
  /**
   * Handles input to a selected cell that is not being edited. Returns true when nothing else is to happen, because the
   * value was saved or the input has no meaning here. Otherwise an edit begins with the input. By default, a paste is
   * saved if it fits the field, and all other input begins an edit.
   */
  takeInput?(request: CellRequest & { input: CellInput }): boolean | Promise<boolean>;
  /** The title of the dialog that `edit` opens. By default the name of the field. */
  dialogTitle?: TextKey;
  /** The text for the clipboard; by default that of `copiedTextOf`. */
  copy?(cell: ValueProps): string;
  /**
   * Buttons at the end of the cell under the pointer. They must prevent the default of their click, which would begin
   * an edit.
   */
  Buttons?: ComponentType<ValueProps>;
}

/** "cleared" is the Backspace key. */
export type CellInput =
  | { kind: 'typed'; text: string }
  /** `values` are what the text means in this field. They are empty when it does not fit. */
  | { kind: 'pasted'; text: string; values: EntryValues }
  | { kind: 'cleared' };

export interface CellRequest extends ValueProps {
  input?: CellInput;
  /** The cell is in the new row, whose entry is not saved yet. */
  isNewRow: boolean;
  /**
   * Saves values of this field if they differ from the stored ones. In the new row, the first save creates the entry.
   */
  save(values: EntryValues): Promise<void>;
}

/**
 * One edit in a cell. Its elements may be drawn anew while it goes on. It ends with the scope that `openEditor` was
 * given.
 */
export interface CellEditor {
  /** Draws the editor, which fills the cell and takes the focus when it appears. */
  draw(): ComponentChildren;
  /** Saves. False when that failed. The editor then stays open with what was typed. */
  accept(): Promise<boolean>;
  /** Drops what was typed. */
  reset(): void;
  /** Adds characters that were typed before the editor was ready. */
  type?(text: string): void;
  /**
   * True for keys that the editor handles itself. By default these are all except the up and down arrows and Enter. Tab
   * and Esc always go to the grid.
   */
  keepsKey?(event: KeyboardEvent): boolean;
  /** For an editor that can end by itself, such as a dialog: settles when it has ended. */
  ended?: Promise<unknown>;
}

export interface FilterControlProps {
  listId: number;
  element: TermElement;
  modus: Condition['modus'];
  /** By the filter keys of the field's type. They may come from a saved filter, so nothing about them is certain. */
  values: Condition['values'];
  /** Must be called with all values of the term, and not only with the changed ones. */
  onChange(values: Condition['values']): void;
  autofocus: boolean;
}

/**
 * The editor for a value that many entries are to get. It only reports the value, and neither reads nor saves an entry.
 */
export interface SetValueControl<Value = unknown> {
  // Declared as a method because their parameters are checked less strictly: otherwise editors of different values
  // would not fit into one table.
  Editor: { draw(props: SetValueProps<Value>): ComponentChildren }['draw'];
  empty: Value;
  /** While this is false, the change cannot be submitted. */
  isValid?(value: Value): boolean;
  warning?: TextKey;
}

export interface SetValueProps<Value> {
  listElement: Element;
  label: string;
  value: Value;
  onChange(value: Value): void;
  autofocus: boolean;
}

/** `listElement` is the unsaved copy that the dialog of the field's settings edits. Only the dialog saves it. */
export interface SettingsProps extends FieldInList {
  modus: 'add' | 'change';
  /** The person has just given the field another type, and its values must be converted. */
  needsMigration: boolean;
  /** Must be called with the changed keys only. */
  onChange(changes: { businessData?: Element['businessData']; elementData?: Partial<Element['elementData']> }): void;
  /** An error keeps the dialog from saving, until null is reported. */
  onError(error: Error | null): void;
}
