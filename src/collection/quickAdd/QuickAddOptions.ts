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

/** Every flag is true unless it is given. An observable is shared with its owner, who may go on changing it. */
export interface QuickAddOptions extends SelectListParams {
  showListSelection?: boolean;
  closeOnEscape?: boolean;
  closeOnClickOutside?: boolean;
  /** Without it, the dialog shows what was last typed into it and neither created nor cancelled. */
  text$?: string | ObservableValue<string>;
  date$?: EntryDate | ObservableValue<EntryDate>;
  files$?: PickedFile[] | ObservableValue<PickedFile[]>;
  /** The new entry is made to pass it. */
  getFilterForList?(list: { listId: number }): ListFilter | FilterTree | null | undefined;
  /** Values for the keys that the text leaves open. */
  getListEntryDefaults?(context: { list: List }): EntryValues | Promise<EntryValues>;
  /** Without an answer, the entry gets no date. */
  getDateElementForList?(list: List): Element | null | undefined | Promise<Element | null | undefined>;
}

export interface QuickAddScreenProps {
  c: QuickAdd;
  /** Creates the entry, as the header's button does. */
  submit(): void;
}

declare module '@/shell/appConfig' {
  interface AppFlags {
    /** Fetches the flavour's own screen for quick add. */
    'GlobalAddEntryDialog.templateUrl'?: Loader<{ QuickAddScreen: ComponentType<QuickAddScreenProps> }>;
  }
}
