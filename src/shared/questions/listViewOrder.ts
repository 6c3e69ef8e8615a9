import type { SortObject } from '../records/view';
import type { OrderBy } from '../requests/entryRequests';

/** The list view's order: the manual one unless another is asked for, and open tasks before done ones. */
export const listViewOrder = (sort: OrderBy | undefined, taskStyle: boolean): SortObject[] => [
  ...(taskStyle ? [{ column: 'taskIsDone' }] : []),
  ...[sort ?? { column: 'sortOrder' }].flat(),
];
