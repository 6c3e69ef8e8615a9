import type { ListWithFields } from '@/collection/entries/EntrySource';
import type { Element } from '@/shared/records/element';
import type { FilterTree } from '@/shared/records/view';

/** One list on a calendar. */
export interface CalendarSource extends ListWithFields {
  /** The date field that decides on which days the list's entries stand. */
  dateElement: Element;
  filter: FilterTree | null;
  /** The colour of the list's entries, in a calendar with several lists. */
  color?: string;
}
