import type { ComponentChildren, ComponentType } from 'preact';
import type { Condition, TermElement } from '@/collection/filter/ListFilterTerm';
import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { TextKey } from '@/shared/texts/TextKey';
import type { Loader } from '@/shell/loader';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

/** All that the screens know about one type of field. A face that the type lacks is not offered. */
export interface FieldType {
  /** Part of a list's first frame, so it stays small; a large one is a `lazyComponent`. */
  CardValue?: ComponentType<CardValueProps>;
  /** Its value stands at the card's end, where it lines up down the column. */
  endsCard?: boolean;
  /** On a card, the fields of this type are told apart by their backgrounds. With "fromSecond" the first has none. */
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
  /** For a type whose control cannot show "no value": a term without one gets these, and applies at once. */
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

/** For one read-only line, of which there are hundreds: it loads nothing, and may be given another entry. */
export interface CellProps extends ValueProps {
  /** What the filter looks for in this field, to be marked: `highlightedFilterStrings`, asked once for each column. */
  searchWords?: readonly string[];
  /** In place of the store, while the entry is only begun: for a cell that changes its value by itself. */
  save?(values: EntryValues): Promise<unknown>;
  /** Only a Subentries cell reads it. Without it the cell shows its number alone. */
  outline?: CellOutline;
}

/** How the view around the cells draws its tree. Asked in markup. */
export interface CellOutline {
  insetPerLevel: number;
  maxVisualDepth: number;
  /** For the entry that is being dragged, the depth at which it would land. */
  depthOf(entry: Entry): number;
  isCollapsed(uuid: string): boolean;
}

/** Only for a value that is not empty. */
export interface CardValueProps extends ValueProps {
  /** For the face's outermost element. */
  class: string;
  showOnlyTime?: boolean;
}

/** Rows of a list section. They save by themselves, and learn the new value from `listEntry$`. */
export interface DetailProps extends FieldInList {
  listEntry$: ReadOnlyObservableValue<Entry>;
  canEdit: boolean;
  showElementIcon?: boolean;
  showElementName?: boolean;
  /** With it, pickers become pages of the dialog around the control. */
  containerKey?: string;
}

export interface EditRequest extends ValueProps {
  /** The cell. */
  domElement: HTMLElement;
  /** The typed character that began the edit. */
  initialInput?: string;
  /** The edit begins with `initialInput` alone, not with the value. */
  replaces?: boolean;
  /** In place of the editor's own title. */
  title?: string;
}

/** How a type's cell answers the keyboard in a grid that is edited in place. Whatever is absent goes through `edit`. */
export interface InGrid {
  /** An editor that stands in the cell. Null for a value that only `edit` can edit, such as a text of several lines. */
  openEditor?(scope: Scope, request: CellRequest): CellEditor | null;
  /**
   * Input to a selected cell that nobody edits yet. True when that was all: the value is saved, or the input means
   * nothing here. Otherwise an edit begins with it. By default a paste is saved where it fits the field, and all other
   * input begins an edit.
   */
  takeInput?(request: CellRequest & { input: CellInput }): boolean | Promise<boolean>;
  /** Of the dialog that `edit` opens; by default that names the field. */
  dialogTitle?: TextKey;
  /** The text for the clipboard; by default that of `copiedTextOf`. */
  copy?(cell: ValueProps): string;
  /** Stand at the end of the cell under the pointer. A button prevents the default of its click, which would begin an edit. */
  Buttons?: ComponentType<ValueProps>;
}

/** Backspace clears. */
export type CellInput =
  | { kind: 'typed'; text: string }
  /** With the values that the text stands for in this field; none when it does not fit. */
  | { kind: 'pasted'; text: string; values: EntryValues }
  | { kind: 'cleared' };

export interface CellRequest extends ValueProps {
  input?: CellInput;
  /** The entry is not saved yet: the row was only begun. */
  isNewRow: boolean;
  /** Saves values of this field, unless the entry has them. The first save in a new row creates its entry. */
  save(values: EntryValues): Promise<void>;
}

/** One edit in a cell. It outlives its elements, and ends with the scope that it was made with. */
export interface CellEditor {
  /** Fills the cell, and takes the focus as it comes. Called in markup. */
  draw(): ComponentChildren;
  /** Saves. False when that failed: the editor then stays, with what was typed. */
  accept(): Promise<boolean>;
  /** Gives up what was typed. */
  reset(): void;
  /** Adds text that was typed while the keyboard was still busy. */
  type?(text: string): void;
  /** Keys that the editor keeps from the grid, in place of all but the up and down arrows and Enter. Tab and Esc never reach it. */
  keepsKey?(event: KeyboardEvent): boolean;
  /** Settles when the editor has ended by itself, as a dialog does. */
  ended?: Promise<unknown>;
}

export interface FilterControlProps {
  listId: number;
  element: TermElement;
  modus: Condition['modus'];
  /** By the filter keys of the field's type. Those of a saved filter may come from any writer. */
  values: Condition['values'];
  /** Takes all values of the term. */
  onChange(values: Condition['values']): void;
  autofocus: boolean;
}

/** The editor of a value that many entries are to get. It reads no entry and saves nothing. */
export interface SetValueControl<Value = unknown> {
  // As a method, the editor of any kind of value fits the table.
  Editor: { draw(props: SetValueProps<Value>): ComponentChildren }['draw'];
  empty: Value;
  /** False keeps the change from being confirmed. */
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

/** `listElement` is the working copy of the dialog around the editor, which alone saves. */
export interface SettingsProps extends FieldInList {
  modus: 'add' | 'change';
  /** The field had another type until now. */
  needsMigration: boolean;
  /** Takes the changed keys alone. */
  onChange(changes: { businessData?: Element['businessData']; elementData?: Partial<Element['elementData']> }): void;
  /** An error keeps the dialog from saving, until null is reported. */
  onError(error: Error | null): void;
}
