import type { SortObject } from '../records/view';
import { compileOrder } from '../sorting/compileOrder';
import { sortOrderOf } from './entryOrder';
import { putEntry, type WriteContext } from './WriteContext';

/** Makes the order of a view the manual order. Entries in the trash keep their number, but use up their position. */
export function storeOrder(context: WriteContext, orderBy: SortObject | readonly SortObject[]): void {
  const { elements, taskData } = context.schema;
  compileOrder(orderBy, { listElements: elements, taskData })
    .sort(context.entries.values())
    .forEach((entry, index) => {
      if (!entry.deprecated_at && sortOrderOf(entry) !== index + 1)
        putEntry(context, entry, { sortOrder: String(index + 1) });
    });
}
