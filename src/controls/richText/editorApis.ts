import type { TextType } from '@/shared/constants/formats';

/** The text lives with the editor's caller. It is read once, and hears of every change that the person makes. */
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

/** With a click, a command's dialog opens at the clicked button. */
export type InsertCommands = Record<InsertCommand, (event?: MouseEvent) => void>;

/** How the toolbar and the caller act on the current editor. What the editor cannot do is absent. */
export interface ButtonApi extends Partial<Record<FormatCommand, () => void>>, Partial<InsertCommands> {
  type?: TextType;
  focus(moveCaretToEnd?: boolean): void;
  isFocused(): boolean;
  /** Swaps the formatted view and the HTML source. */
  source?(): void;
  /** Runs a command of the Markdown editor by its name, such as "selectAll". */
  execCommand?(command?: string): void;
  forceMinHeight?(height: number | 'clear', paddings?: { paddingTop: number; paddingBottom: number }): void;
}

/** What the editor of each type gets. Opening a text reports nothing, so that looking at it never changes it. */
export interface EditorProps {
  initialValue: string;
  /** The spoken name. */
  label: string;
  onChange(value: string): void;
  initButtonApi(api: ButtonApi): void;
  insertContext?: InsertContext;
}

/** The entry whose pictures can be inserted. Without it, that of the current address. */
export interface InsertContext {
  listId: number;
  uuid: string;
}
