import type { TextType } from '@/shared/constants/formats';

/**
 * Access to the text, which belongs to the editor's caller. The editor reads it once and then reports every change that
 * the person makes.
 */
export interface TextApi {
  getText(): string;
  setText(text: string): void;
  getTextType(): TextType;
  setTextType(type: TextType): void;
}

export type InsertCommand = 'insertLink' | 'insertImage' | 'embedExternalLink' | 'insertVoxnikInline';

export type FormatCommand =
  | 'bold'
  | 'italic'
  | 'underline'
  | 'unorderedList'
  | 'orderedList'
  | 'alignLeft'
  | 'alignCenter'
  | 'alignRight'
  | 'code'
  | 'table'
  | 'undo'
  | 'redo'
  | 'removeFormat';

/** When a command is called with a click, its dialog opens at the clicked button. */
export type InsertCommands = Record<InsertCommand, (event?: MouseEvent) => void>;

/** What the toolbar and the caller can do with the current editor. Commands that it does not support are missing. */
export interface ButtonApi extends Partial<Record<FormatCommand, () => void>>, Partial<InsertCommands> {
  type?: TextType;
  focus(moveCaretToEnd?: boolean): void;
  isFocused(): boolean;
  /** True while the person would type on behind the whole text. */
  isAtEnd(): boolean;
  /** Switches between the formatted text and its HTML source. */
  source?(): void;
  /** Runs a command of the Markdown editor by its name, such as "selectAll". */
  execCommand?(command?: string): void;
  forceMinHeight?(height: number | 'clear', paddings?: { paddingTop: number; paddingBottom: number }): void;
}

/**
 * The props of the editor for each type of text. `onChange` must be called only for changes by the person, and not when
 * the text is opened.
 */
export interface EditorProps {
  initialValue: string;
  /** The label for screen readers. */
  label: string;
  onChange(value: string): void;
  initButtonApi(api: ButtonApi): void;
  insertContext?: InsertContext;
}

/** The entry whose pictures can be inserted. By default that is the entry in the address. */
export interface InsertContext {
  listId: number;
  uuid: string;
}
