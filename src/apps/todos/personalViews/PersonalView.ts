import type { ListChoiceOptions } from '@/collection/addItem/ListChooser';
import type { GroupedEntriesBindings } from '@/collection/entries/createGroupedEntries';
import type { CardBindings } from '@/collection/entries/followCardSettings';
import type { ViewModel } from '@/collection/viewModel/ViewModel';
import type { PersonalViewSettings } from '@/collection/viewModel/viewSettings';

export type StoredPersonalView = ViewModel<PersonalViewSettings>;

/** What the controller of a personal view tells the column of tasks. */
export interface PersonalView {
  column: GroupedEntriesBindings & CardBindings & { allowDragAndDrop?: boolean };
  /** Without it there is no add line. */
  adding?: ListChoiceOptions;
}
