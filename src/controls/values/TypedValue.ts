import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { TextKey } from '@/shared/texts/TextKey';
import type { VoxnikUiInputProps } from '@/ui/fields/VoxnikUiInput';

/** A value that is typed into one line, in the details and over a cell alike. */
export interface TypedValue {
  placeholder: TextKey;
  input: Pick<VoxnikUiInputProps, 'inputMode' | 'maxLength'>;
  textOf(entry: Entry, element: Element): string;
  /** The text with which an edit begins when this character was typed on its cell. */
  withInitialInput(text: string, character: string): string;
  /** Undefined for a text that is no such value. */
  valuesOf(text: string, element: Element): EntryValues | undefined;
  problem?: TextKey;
}
