import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { TextKey } from '@/shared/texts/TextKey';
import type { VoxnikUiInputProps } from '@/ui/fields/VoxnikUiInput';

/** A type of value that is typed as one line of text, both in the details and in a cell. */
export interface TypedValue {
  placeholder: TextKey;
  input: Pick<VoxnikUiInputProps, 'inputMode' | 'maxLength'>;
  textOf(entry: Entry, element: Element): string;
  /** The text with which an edit begins when a character is typed on the selected cell. */
  withInitialInput(text: string, character: string): string;
  /** Undefined if the text is not a valid value. */
  valuesOf(text: string, element: Element): EntryValues | undefined;
  problem?: TextKey;
}
