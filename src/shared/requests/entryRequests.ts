/*
 * Types the requests on entries: reading them for list, board, table, graph and calendar, writing
 * and moving them singly or in bulk, and handling their files, recurrences, search and
 * synchronization. The types above the table are bodies and queries, several of them shared, so a
 * change to one reaches each request that is built on it. The requests below `entries/filter` and
 * the entry synchronization pass `orPublished` beside the right; no request that writes does.
 * Synchronization runs in rounds, in which the watermark of one answer goes into the next
 * question.
 */
import type { Edit } from '../edits/Edit';
import type { Activity } from '../records/activity';
import type { AllId, IsoTime } from '../records/base';
import type { Element } from '../records/element';
import type { Checklist, EntryValues, FileRecord, SavedEntry } from '../records/entry';
import type { List } from '../records/list';
import type { RecurrencePattern, RecurrenceRule } from '../records/schedule';
import type { FilterTree, SortObject } from '../records/view';
import type {
  CalendarCounts,
  CalendarData,
  Delta,
  EntryCounts,
  GraphData,
  KanbanAggregations,
  KanbanData,
  ListChangeTimes,
  ListViewData,
  SearchResults,
  TableAggregations,
  Watermark,
} from './entryAnswers';
import { orPublished, request, type Bytes, type NoAnswer, type Paging } from './request';

/**
 * Code that reads this has to cope with an array, a single sort object and null, and also with a
 * missing value where the property is optional. Saving a volatile order requires the key, though
 * it may hold null.
 */
export type OrderBy = SortObject[] | SortObject | null;

/** Live entries only, unless `allowDeprecated`; then all of them, or with `onlyDeprecated` those in the trash. */
export interface EntryQuestion {
  filter?: FilterTree | null;
  allowDeprecated?: boolean;
  /**
   * Asking for the trash alone takes both flags, since this one narrows what `allowDeprecated` has
   * let in.
   */
  onlyDeprecated?: boolean;
  /**
   * These are uuids, whereas `filter/listEntryIds` takes and answers with numeric ids; the two
   * can't be exchanged.
   */
  excludeListEntryUUIDs?: string[];
}

/**
 * One of these serves a board and an array of them the y axis of a graph. With all fields
 * optional, even `{}` passes the type check.
 */
export interface Aggregate {
  elementId?: number;
  aggregateModus?: number | string;
  identifier?: string;
}

/**
 * Both board requests take this question. `kanban` adds paging and order per category and answers
 * with the entries and the figures; `kanban-aggregations` answers with the figures alone, so they
 * can be refreshed without loading entries again.
 */
export interface KanbanQuestion {
  filter?: FilterTree | null;
  elementIdX: number;
  /**
   * Without a second axis the board has columns only, which is why `elementY` and
   * `kanbanSortedCategoryIdsY` in the answer can be null.
   */
  elementIdY?: number | null;
  aggregateParams?: Aggregate | null;
}

export interface CalendarQuestion {
  /**
   * Each source names the date field that places its entries, so a list with two date fields can
   * appear twice, once for each.
   */
  sources: { listId: number; dateElementId: number; filter?: FilterTree | null }[];
  /**
   * The bounds are moments, but the counts are kept per day, so the zone decides where an entry is
   * counted: one at 23:30 UTC belongs to the next day at UTC+1.
   */
  dateFrom: IsoTime;
  dateTo: IsoTime;
  /** The zone in which days are read and counted. Without it, that of the reader's account. */
  timezone?: string;
}

/** The named entries; with the request's "all" flag, those that match the filter except the named ones. */
export interface EntrySelection {
  /**
   * The "all" flag reverses what this means. If A, B and C match the filter and this holds B, then
   * B is chosen without the flag, and A and C with it. The flag has another name in each body:
   * `shouldDeleteAll`, `shouldRestoreAll`, `shouldCopyAll`, `shouldMoveAll` or `selectAll`.
   */
  listEntryUuids?: string[];
  filter?: FilterTree | null;
}

/**
 * The path names the entry that moves; this says where it goes, as a neighbour, a board cell or
 * both. The type makes no field required.
 */
export interface EntryPlacement {
  beforeAnchorUuid?: string | null;
  /**
   * Names the anchor by id instead of uuid. The type doesn't stop a caller from sending both.
   */
  beforeAnchorId?: number | null;
  elementIdX?: number | null;
  /**
   * An array, because a column can stand for several categories at once:
   * `kanbanSortedCategoryIdsX` likewise holds a group of ids per column.
   */
  valuesX?: number[] | null;
  elementIdY?: number | null;
  valuesY?: number[] | null;
  /**
   * For a place at the end of a group, where no following entry could serve as the anchor.
   */
  shouldBeLastInGroup?: boolean;
}

export interface OutlinePlacement {
  /**
   * Required though nullable: the caller has to say outright that there is no anchor, while
   * `EntryPlacement` also lets it be left out.
   */
  beforeAnchorAllId: AllId | null;
  elementAllId: AllId;
  /**
   * The anchor alone doesn't settle the parent. Right after a row at depth 2, the entry can become
   * its child at 3, its sibling at 2, or belong further out at 1.
   */
  targetDepth: number;
  connected?: boolean;
}

/**
 * The path names the source list first and the target second. The selection is read in the source.
 */
export interface EntryMove extends EntrySelection {
  shouldMoveAll?: boolean;
  /** From each source uuid to the uuid of the new entry. */
  listEntryUuidMap?: Record<string, string> | null;
  /** From each source field's uuid to its target's; null leaves the field behind. */
  suggestionsMap?: Record<string, string | null>;
  /**
   * Makes the difference between copying and moving. The right in the table covers only reading
   * the source, because the further right to archive depends on this value in the body.
   */
  deprecateSourceEntries?: boolean;
}

/**
 * Pages by the last record seen instead of an offset, so records that change between two requests
 * don't shift the pages. Start without a watermark, then send back each `nextWatermark` until it
 * is null. The id separates records of the same time: if 5, 6 and 7 share one `updated_at` and the
 * page ends at 6, the time alone couldn't tell that 7 is still to come.
 */
export interface SyncPage {
  watermark?: Watermark | null;
  /**
   * Spares a fresh copy the old trash, while records archived later still arrive, so that a copy
   * can drop them.
   */
  excludeDeprecatedBefore?: IsoTime | null;
  limit?: number;
}

/** A multipart form with the part "file", or pasted files. */
export type Upload =
  | FormData
  | { files: { clipboard: true; data: string; mimetype: string; size: number; fileName?: string }[] };

/**
 * This and `PictureSize` each serve two addresses of a file, with and without its list, which
 * keeps the queries of both alike.
 */
type Download = { dl?: boolean };
type PictureSize = { w?: number; h?: number };

/**
 * Some addresses overlap: `GET lists/:listAllId/entries/search` also fits `entries/:entryAllId`,
 * which stands before it, so matching by the order of keys alone would take "search" for an
 * entry's id. The requests `users/me/entries/tags` and `assigned-to` are declared again in
 * `hostedOnlyRequests`; change their types in both places.
 */
export const entryRequests = {
  'GET lists/:listAllId/entries/:entryAllId': request<SavedEntry>('getListEntries', orPublished),
  'GET lists/:listAllId/entriesViaUUIDs': request<
    SavedEntry[],
    undefined,
    { uuids: string[]; allowDeprecated?: boolean }
  >('getListEntries', orPublished),
  'GET lists/:listAllId/entries/search': request<
    SavedEntry[],
    undefined,
    { query?: string; limit?: number; elementId?: number }
  >('getListEntries', orPublished),
  'POST lists/:listAllId/filter/listEntryIds': request<
    number[],
    { listEntryIds: number[]; filter?: FilterTree | null }
  >('getListEntries', orPublished),
  'POST lists/:listAllId/entries/filter': request<SavedEntry[], EntryQuestion & Paging & { orderBy?: OrderBy }>(
    'getListEntries',
    orPublished,
  ),
  'POST lists/:listAllId/entries/filter/total': request<EntryCounts, EntryQuestion>('getListEntries', orPublished),
  'POST lists/:listAllId/entries/filter/list': request<
    ListViewData,
    EntryQuestion &
      Paging & { sort?: OrderBy; taskStyle?: boolean; groupByElementId?: number; exclude?: (string | number[])[] }
  >('getListEntries', orPublished),
  'POST lists/:listAllId/entries/filter/kanban': request<
    KanbanData,
    KanbanQuestion & { skipPerCategory?: number; limitPerCategory?: number; orderBy?: OrderBy }
  >('getListEntries', orPublished),
  'POST lists/:listAllId/entries/filter/kanban-aggregations': request<KanbanAggregations, KanbanQuestion>(
    'getListEntries',
    orPublished,
  ),
  'POST lists/:listAllId/entries/filter/table-aggregations': request<
    TableAggregations,
    EntryQuestion & { aggregate?: Record<string, number | string> }
  >('getListEntries', orPublished),
  'POST lists/:listAllId/entries/filter/graph': request<
    GraphData,
    {
      filter?: FilterTree | null;
      /**
       * Both axes are arrays, so a graph can group by several fields and show several figures. The
       * answer flattens them into the rows of `graphData`.
       */
      graphParameters: {
        xAxisElementParams: { elementId: number; aggregateInterval?: string }[];
        yAxisElementParams: Aggregate[];
      };
    }
  >('getListEntries', orPublished),

  'POST lists/:listAllId/entries': request<SavedEntry, EntryValues>('createListEntries'),
  'PUT lists/:listAllId/entries/:entryAllId': request<
    SavedEntry,
    Edit<EntryValues> & { updateAction?: 'replace' | 'append' | 'remove' }
  >('updateListEntries'),
  'PUT lists/:listAllId/entries/:entryAllId/elements/:elementAllId': request<SavedEntry, EntryValues>(
    'updateListEntries',
  ),
  'POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/subentries': request<
    { parentEntry: SavedEntry; subentry: SavedEntry },
    EntryValues
  >('createListEntries'),
  'DELETE lists/:listAllId/entries/:entryAllId': request<
    SavedEntry,
    { deprecated_at?: IsoTime; removeEntriesFromReferences?: boolean } | undefined
  >('deprecateListEntries'),
  /** Answers with the entry only when it has left the trash meanwhile, and so stays. */
  'DELETE lists/:listAllId/deprecated-entries/:entryAllId': request<SavedEntry | NoAnswer>('deprecateListEntries'),
  'PUT lists/:listAllId/entries/:entryAllId/restore': request<SavedEntry>('deprecateListEntries'),
  'PUT lists/:listAllId/entries/:entryAllId/reorder': request<SavedEntry, EntryPlacement>('updateListEntries'),
  'PUT lists/:listAllId/entries/save-volatile-sort-order': request<SavedEntry[], { orderBy: OrderBy }>(
    'updateListEntries',
  ),
  'PUT lists/:listAllId/entries/:entryAllId/path': request<SavedEntry, OutlinePlacement>('updateListEntries'),
  'PUT lists/:listAllId/entries/:entryAllId/checklists': request<SavedEntry, Edit<{ checklists: Checklist[] }>>(
    'updateListEntries',
  ),
  'PUT lists/:listAllId/entries/:entryAllId/checklists/:checklistUuid/convert-to-subentries/:elementAllId': request<{
    /**
     * Wrapped in an object, unlike the checklist request above, which answers with the bare entry.
     */
    listEntry: SavedEntry;
  }>('updateListEntries'),

  'POST lists/:listAllId/entries/delete/filter': request<
    SavedEntry[],
    EntrySelection & { shouldDeleteAll?: boolean; removeEntriesFromReferences?: boolean; deprecatedAt?: IsoTime }
  >('deprecateListEntries'),
  'POST lists/:listAllId/deprecated-entries/delete/filter': request<
    SavedEntry[],
    /** What was archived after `deprecatedUntil` stays. */
    EntrySelection & { shouldDeleteAll?: boolean; deprecatedUntil?: IsoTime }
  >('deprecateListEntries'),
  'POST lists/:listAllId/deprecated-entries/restore/filter': request<
    SavedEntry[],
    EntrySelection & { shouldRestoreAll?: boolean; deprecatedUntil?: IsoTime }
  >('deprecateListEntries'),
  'POST lists/:listAllId/entries/copy/filter': request<SavedEntry[], EntrySelection & { shouldCopyAll?: boolean }>(
    'createListEntries',
  ),
  'PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction': request<
    SavedEntry[],
    EntrySelection & { selectAll?: boolean; returnLimit?: number; value: unknown; replaceWith?: unknown }
  >('updateListEntries'),
  /** Moving also takes the right to archive here. */
  'PUT lists/:listAllId/moveToList/:targetListAllId': request<SavedEntry[], EntryMove>('getListEntries'),
  'GET lists/:listAllId/elementMappingSuggestions/:targetListAllId': request<{
    /**
     * Has the same type as `suggestionsMap` in `EntryMove`, so it can be adjusted and sent back
     * with the move.
     */
    suggestionsMap: Record<string, string | null>;
    suggestionsMap_updated_at?: IsoTime;
    /**
     * The map holds only uuids; these two arrays supply the fields behind them.
     */
    sourceListElements: Element[];
    targetListElements: Element[];
  }>('getListElements'),
  'GET lists/:listAllId/lastTargetList': request<List | null>('getList'),

  'POST files': request<FileRecord[], Upload>('signedIn'),
  'GET files/:fileAllId': request<Bytes, undefined, Download>('anyone'),
  'GET files/:fileAllId/convert': request<Bytes, undefined, PictureSize>('anyone'),
  'GET files/:fileAllId/blob': request<Bytes>('anyone'),
  // The list is where the file once lay. Texts name it so for good.
  'GET lists/:listAllId/files/:fileAllId': request<Bytes, undefined, Download>('anyone'),
  'GET lists/:listAllId/files/:fileAllId/convert': request<Bytes, undefined, PictureSize>('anyone'),
  'GET lists/:listAllId/files/:fileAllId/blob': request<Bytes>('anyone'),
  'POST lists/:listAllId/elements/:elementAllId/files': request<FileRecord[], Upload>('createListFiles'),
  'POST lists/:listAllId/elements/:elementAllId/fileLinks': request<
    FileRecord[],
    { files: { fileUrl: string; fileName?: string; size?: number; provider?: string; mimetype?: string }[] }
  >('createListFiles'),
  'POST lists/:listAllId/elements/:elementAllId/files/:fileAllId': request<
    FileRecord,
    { updateParams: { fileName: string } }
  >('updateListFiles'),
  'DELETE lists/:listAllId/listentries/:entryAllId/elements/:elementAllId/files/:fileAllId': request<
    SavedEntry,
    { elementUuid?: string; fileId?: number } | undefined
  >('deprecateListFiles'),
  'POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/files/copy': request<
    SavedEntry,
    { fileIds: number[] }
  >('createListFiles'),

  /** Lists that the caller has lost are left out. */
  'POST multiple-lists/updated-at': request<Record<number, ListChangeTimes>, { listIds: number[] }>('signedIn'),
  'GET lists/:listAllId/updated-at': request<ListChangeTimes>('getList', orPublished),
  'POST lists/:listAllId/entries/sync': request<
    { listEntries: SavedEntry[]; nextWatermark: Watermark | null },
    SyncPage
  >('getListEntries', orPublished),
  'POST lists/:listAllId/activities/sync': request<
    { activities: Activity[]; nextWatermark: Watermark | null },
    SyncPage & { filter: number }
  >('getListActivities'),
  /** A null delta was too large to send. */
  'GET lists/:listAllId/recently-changed-resources': request<
    {
      /**
       * Don't treat null as "nothing changed", which would be a delta with three empty arrays.
       * After null a caller has to load the entries another way, such as the paged
       * synchronization.
       */
      listEntriesDelta: Delta<SavedEntry> | null;
      /**
       * Unlike its neighbours never null, so it needs no such fallback.
       */
      listElementsDelta: Delta<Element>;
      listActivitiesDelta: Delta<Activity> | null;
    },
    undefined,
    { fromDate: IsoTime }
  >('getListEntries', orPublished),

  'GET lists/:listAllId/recurrence/rules': request<RecurrenceRule[]>('getListEntries', orPublished),
  'GET lists/:listAllId/recurrence/rules/:ruleId': request<RecurrenceRule>('getListEntries', orPublished),
  'POST lists/:listAllId/elements/:elementAllId/entries/:entryAllId/recurrence/rules': request<
    RecurrenceRule,
    RecurrencePattern
  >('createListEntries'),
  'DELETE lists/:listAllId/recurrence/rules/:ruleId': request<RecurrenceRule>('updateListEntries'),
  'POST lists/:listAllId/recurrence/rules/:ruleId/occurrences': request<SavedEntry, { sequence: number }>(
    'createListEntries',
  ),
  'DELETE lists/:listAllId/recurrence/rules/:ruleId/occurrences/:occurrenceId': request<NoAnswer>('updateListEntries'),

  'GET entries/search': request<
    SearchResults,
    undefined,
    Paging & {
      query?: string;
      listIds?: number[];
      /**
       * The spelling is part of the query, so the sender and the reader have to change it
       * together.
       */
      preferedListId?: number;
      searchInArchive?: boolean;
      excludeListEntryUUIDs?: string[];
      /**
       * The three flags don't change the shape of the answer: `lists`, `workspaces` and
       * `listElements` are required in `SearchResults`.
       */
      includeRelatedLists?: boolean;
      includeRelatedWorkspaces?: boolean;
      includeRelatedListElements?: boolean;
    }
  >('signedIn'),
  'POST users/me/entries': request<
    { filteredTotal: number; listEntries: SavedEntry[] },
    Paging & {
      /**
       * Filter, order and exclusions belong to each list, but paging stands outside, so one page
       * and one `filteredTotal` cover all sources together.
       */
      sources: {
        listId: number;
        filter?: FilterTree | null;
        orderBy?: OrderBy;
        excludeListEntryUUIDs?: string[];
      }[];
    }
  >('anyone'),
  'POST users/me/entries/tags': request<{ filteredTotal: number; listEntries: SavedEntry[] }, Paging>('signedIn'),
  'POST users/me/entries/assigned-to/:assignedToUserAllId': request<
    { filteredTotal: number; listEntries: SavedEntry[] },
    Paging
  >('signedIn'),
  'POST users/me/entries/calendar': request<
    CalendarData,
    CalendarQuestion & { limitPerDay?: number; skipPerDay?: number }
  >('anyone'),
  'POST users/me/entries/calendar-aggregations': request<CalendarCounts, CalendarQuestion>('anyone'),

  'POST oembed': request<{ html?: string }, { url: string }>('signedIn'),
};
