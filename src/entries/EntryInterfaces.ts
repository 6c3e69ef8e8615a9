import type { ComponentType } from 'preact';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import type { VoxnikBadgeProps } from './card/VoxnikBadgeProps';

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

export interface EntryParts {
  /** The card. The DOM event "voxnik-badge-go-into-title-edit-mode" on its element starts editing its title. */
  VoxnikBadge: ComponentType<VoxnikBadgeProps>;
  /** Stands beside the card, directly inside the row that slides. Desktops get nothing. */
  VoxnikUiBadgeSwipeMenu: ComponentType<EntryInList>;
  /** The wrapper is the card's row in a column: the class "voxnik-badge-wrapper" gives it the room around the card. */
  VoxnikBadgeUtils: { getMinHeightForBadge(): number; getMinHeightForWrapper(): number };
}

declare module '@/shell/appConfig' {
  interface ContextFactories {
    /** Undefined for a list that the flavour does not know. */
    EntryDetailsDialog?(entry: EntryInList): ((entry: EntryInList) => DialogOpener<unknown>) | undefined;
  }
}
