import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { DialogOpener } from '@/ui/dialogs/createDialog';

export interface EntryInList {
  list: List;
  listEntry: Entry;
}

export interface Entries {
  /** The flavour's details of an entry; their code comes with the first opening. */
  EntryDetailsDialog(entry: EntryInList): DialogOpener<unknown>;
  /** Closing the details rejects with `DialogClosed`. */
  openEntryModal(entry: EntryInList): Promise<unknown>;
  /** Whether archived entries should also leave the references to them. Esc rejects with `DialogClosed`. */
  openDeprecationConfirmationForEntriesContainingReferences(question: {
    list: List;
    listEntriesTotal?: number;
    referencesTotal?: number;
  }): Promise<boolean>;
}

declare module '@/shell/appConfig' {
  interface ContextFactories {
    /** Undefined for a list that the flavour does not know. */
    EntryDetailsDialog?(entry: EntryInList): ((entry: EntryInList) => DialogOpener<unknown>) | undefined;
  }
}
