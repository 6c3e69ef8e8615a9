import type { ComponentType } from 'preact';
import type { DateEditResult } from '@/controls/dates/DateEditResult';
import type { SelectListParams } from '@/lists/navigation/VoxnikSelectListDialog';
import type { Element } from '@/shared/records/element';
import type { EntryValues } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { FilterTree } from '@/shared/records/view';
import type { Loader } from '@/shell/loader';
import type { ObservableValue } from '@/shell/ObservableValue';
import type { ListFilter } from '../filter/ListFilter';
import type { QuickAdd } from './createQuickAdd';

export type EntryDate = Omit<DateEditResult, 'reminder'>;

/** A file on the phone. */
export interface PickedFile {
  uri: string;
  fileName: string;
  mimetype: string;
}

/**
 * Flags that are left out count as true. An observable stays connected: its owner can change the value while the dialog
 * is open.
 */
export interface QuickAddOptions extends SelectListParams {
  showListSelection?: boolean;
  closeOnEscape?: boolean;
  closeOnClickOutside?: boolean;
  /** By default, the text that was typed last time, if it was neither created nor cancelled. */
  text$?: string | ObservableValue<string>;
  date$?: EntryDate | ObservableValue<EntryDate>;
  files$?: PickedFile[] | ObservableValue<PickedFile[]>;
  /** The new entry gets values that pass this filter, if possible. */
  getFilterForList?(list: { listId: number }): ListFilter | FilterTree | null | undefined;
  /** Values for keys that the text says nothing about. */
  getListEntryDefaults?(context: { list: List }): EntryValues | Promise<EntryValues>;
  /** The field for the chosen date. If there is none, the entry gets no date. */
  getDateElementForList?(list: List): Element | null | undefined | Promise<Element | null | undefined>;
}

export interface QuickAddScreenProps {
  c: QuickAdd;
  /** Creates the entry, as the header's button does. */
  submit(): void;
}

declare module '@/shell/appConfig' {
  interface AppFlags {
    /** Loads the app's own screen for quick add. */
    'GlobalAddEntryDialog.templateUrl'?: Loader<{ QuickAddScreen: ComponentType<QuickAddScreenProps> }>;
  }
}
