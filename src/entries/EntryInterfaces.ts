import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { DialogOpener } from '@/ui/dialogs/createDialog';

export interface EntryInList {
  list: List;
  listEntry: Entry;
}

/** The relation through which an entry was reached. */
export interface ParentData {
  parentList?: List;
  parentListElement?: Element;
  parentListEntry?: Entry;
}

export interface EntryDetailsRequest extends EntryInList {
  /** Must be set if the given entry is incomplete or may be outdated. It is then loaded again. */
  reloadListEntry?: boolean;
  /** Given, even as an empty object, the header says in which list the entry lies, with a link there. */
  parentData?: ParentData;
  closeOnStateChange?: boolean;
}

export interface Entries {
  /** The app's own dialog for an entry's details, or the general one. Its code is loaded when it is first opened. */
  EntryDetailsDialog(request: EntryDetailsRequest): DialogOpener<unknown>;
  /** Closing the details rejects with `DialogClosed`. */
  openEntryModal(entry: EntryInList & ParentData & { reloadListEntry?: boolean }): Promise<unknown>;
  /** Whether archived entries should also leave the references to them. Esc rejects with `DialogClosed`. */
  openDeprecationConfirmationForEntriesContainingReferences(question: {
    list: List;
    listEntriesTotal?: number;
    referencesTotal?: number;
  }): Promise<boolean>;
}

declare module '@/shell/appConfig' {
  interface ContextFactories {
    /** Undefined for a list for which the app has no details of its own. */
    EntryDetailsDialog?(entry: EntryInList): ((entry: EntryInList) => DialogOpener<unknown>) | undefined;
  }
}
