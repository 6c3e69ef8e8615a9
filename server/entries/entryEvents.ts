import type { BulkChange } from '@/shared/entries/applyBulkAction';
import type { FieldMap } from '@/shared/entries/pairFields';
import type { Element } from '@/shared/records/element';
import type { SavedEntry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { event } from '../core/event';

/** How a write came about. */
export interface Occasion {
  /** No news in itself: a part of a move, a copy or a field's change, which has its own activity and event. */
  isQuiet?: boolean;
  bulkAction?: BulkChange['bulkAction'];
}

export interface EntryChange {
  entry: SavedEntry;
  /** Undefined for a new entry. */
  before: SavedEntry | undefined;
}

/** After every write, cascades, trashing and restoring included. The entries are stored; a reaction may write again. */
export const entriesChanged = event<Occasion & { list: List; changes: EntryChange[] }>();

interface Succession {
  /** As it was before. */
  from: SavedEntry;
  to: SavedEntry;
}

/** From one list to another: each `to` has taken over, and its `from` lies in the trash. */
export const entriesMoved = event<{ moves: Succession[]; fieldMap: FieldMap }>();

/** Within a list or into another. The copy names the same files as its original. */
export const entryCopied = event<Succession>();

/**
 * `to` is the next of a series, its date in `element` moved on. It names the same files as `from`, which may be gone.
 */
export const entryRepeated = event<Succession & { element: Element }>();

/** Just before entries are deleted for good, with all rows that refer to them by `ON DELETE CASCADE`. */
export const entriesDeleting = event<{ list: List; entries: SavedEntry[] }>();
