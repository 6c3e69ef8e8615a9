import type { IsoTime } from '../records/base';
import type { Entry, EntryValues, FileRecord } from '../records/entry';
import type { PublicUser } from '../records/user';
import type { EntryTable } from './EntryTable';
import type { ListSchema } from './listSchema';

/** Everything that a write to one list may read. The same context and input give the same result, at every replay. */
export interface WriteContext {
  schema: ListSchema;
  entries: EntryTable;
  now: IsoTime;
  /**
   * The write is one of many that belong together: entries that only move up or down keep their numbers in outlines
   * until `numberOutlines` is called.
   */
  isPortion?: boolean;
  /** Who writes. Their zone decides what "today" is, their setting where new entries go. */
  writer?: {
    id: number;
    timezone?: string;
    settings?: { defaultSortOrderForNewEntries?: 'lowest' | 'highest' };
  } | null;
  getUser(id: number): PublicUser | undefined;
  /** An entry of the list that a References field points to. */
  getEntry(listId: number, uuid: string): Entry | undefined;
  /** Without it, files are known only from the entry and from the written values. */
  getFile?(id: number): FileRecord | undefined;
}

/** Stores and returns a frozen copy of the entry with these changes. */
export function putEntry(context: WriteContext, entry: Entry, changes: EntryValues): Entry {
  // To add keys to the copy of so large an object, `{ ...entry, ...changes }` would take up to forty times as long.
  const changed: Entry = Object.freeze(Object.assign({}, entry, changes, { updated_at: context.now }));
  context.entries.set(changed);
  return changed;
}
