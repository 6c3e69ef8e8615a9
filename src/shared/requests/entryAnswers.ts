import type { IsoTime } from '../records/base';
import type { Element } from '../records/element';
import type { Entry } from '../records/entry';
import type { List, Workspace } from '../records/list';

export interface EntryCounts {
  total: number;
  filteredTotal: number;
}

export interface ListViewData {
  listEntries: Entry[];
  countData: EntryCounts;
  /** Only where the trash was asked for too. */
  countDataNonDeprecated?: EntryCounts;
  countDataPerGroup?: { todo: EntryCounts; done: EntryCounts } | (EntryCounts & Record<string, unknown>)[];
}

/** Figures of one column, swimlane or cell, with its ids under the value key of each axis. */
export type BoardFigures = Record<string, unknown>;

export interface KanbanAggregations {
  kanbanCountData: EntryCounts & Record<'totalPerSection' | 'totalPerColumn' | 'totalPerCell', BoardFigures[]>;
  kanbanAggregationData: Record<
    'aggregationsPerSection' | 'aggregationsPerColumn' | 'aggregationsPerCell',
    BoardFigures[]
  >;
}

export interface KanbanData extends KanbanAggregations {
  kanbanData: Entry[];
  elementX: Element;
  elementY: Element | null;
  kanbanSortedCategoryIdsX: number[][];
  kanbanSortedCategoryIdsY: number[][] | null;
}

export interface TableAggregations extends EntryCounts {
  aggregateBefore: Record<string, number | null>;
  aggregateAfter: Record<string, number | null>;
  aggregatePercent: Record<string, number | null>;
}

export interface GraphData extends EntryCounts {
  list: List;
  graphData: Record<string, string | number | null>[];
  minAndMaxValues: { minimum: IsoTime | null; maximum: IsoTime | null };
}

export interface SearchResults {
  listEntries: Entry[];
  /** All fields of a list, or none of them. */
  listElements: Element[];
  lists: List[];
  workspaces: Workspace[];
  thereAreMoreResults: boolean;
}

export interface CalendarCounts {
  listEntriesTotalPerDay: Record<string, number>;
  listEntriesFilteredTotalPerDay: Record<string, number>;
}

export interface CalendarData extends CalendarCounts {
  listEntries: Entry[];
  virtualOccurrences: Entry[];
}

/** The last record of a synchronized page. */
export interface Watermark {
  id: number;
  updated_at: IsoTime;
}

/** When each kind of a list's records last changed; null when there never were any. */
export type ListChangeTimes = Record<
  | 'listEntries'
  | 'listElements'
  | 'categorySortOrders'
  | 'views'
  | 'filters'
  | 'recurrenceRules'
  | 'deletions'
  | 'comments'
  | 'listAccesses',
  IsoTime | null
>;

export type Delta<T> = Record<'created' | 'updated' | 'deprecated', T[]>;
