import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import type { ReadOnlyObservableValue } from '@/shell/ObservableValue';

/** What every row or section of a task's details gets. One whose tagged field the list lacks draws nothing. */
export interface TaskSectionProps {
  list: List;
  listElements: Element[];
  listEntry$: ReadOnlyObservableValue<Entry>;
  /** The person may change entries of this list, and this one is not archived. */
  canEdit: boolean;
}
