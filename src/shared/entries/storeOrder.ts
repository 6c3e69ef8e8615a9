import type { Entry } from '../records/entry';
import type { SortObject } from '../records/view';
import { compileOrder } from '../sorting/compileOrder';
import { sortOrderOf } from './entryOrder';
import { putEntry, type WriteContext } from './WriteContext';

type OrderBy = SortObject | readonly SortObject[];

/** A new place of an entry in the manual order. */
export interface Place {
  uuid: string;
  sortOrder: Entry['sortOrder'];
}

/** The new numbers that make the order of a view the manual one. Entries in the trash keep theirs, but use up a position. */
export function placesIn({ schema, entries }: WriteContext, orderBy: OrderBy): Place[] {
  return compileOrder(orderBy, { listElements: schema.elements, taskData: schema.taskData })
    .sort(entries.values())
    .flatMap((entry, index) =>
      entry.deprecated_at || sortOrderOf(entry) === index + 1 ? [] : { uuid: entry.uuid, sortOrder: String(index + 1) },
    );
}

export function storePlaces(context: WriteContext, places: Place[]): void {
  for (const { uuid, sortOrder } of places) {
    const entry = context.entries.get(uuid);
    if (entry) putEntry(context, entry, { sortOrder });
  }
}

export const storeOrder = (context: WriteContext, orderBy: OrderBy): void =>
  storePlaces(context, placesIn(context, orderBy));
