import type { Entry } from '../records/entry';

/** A list's entries, those in the trash included. Entries are never changed, only replaced by copies. */
export interface EntryTable {
  get(uuid: string): Entry | undefined;
  /** In any order. The rules read it to its end before they call `set`. */
  values(): Iterable<Entry>;
  /** One write may set an entry several times; the last one holds. */
  set(entry: Entry): void;
  /** The lowest and highest `sortOrder`, null in an empty list. A table that knows them spares a walk over `values`. */
  sortOrderBounds?(): { lowest: number; highest: number } | null;
}

export const isLive = (entry: Entry | undefined): entry is Entry => entry !== undefined && !entry.deprecated_at;
