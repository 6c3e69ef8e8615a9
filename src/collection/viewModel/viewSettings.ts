import type { TextType } from '@/shared/constants/formats';
import type { SortObject } from '@/shared/records/view';

// The format in which settings are stored. Other clients write it too: any key may be missing, and a field that it
// names may have been deleted.

/** Stored in the settings under the uuid of the field. */
export interface ElementConfig {
  isHidden?: boolean;
  /** Such as "120px". */
  width?: string;
  aggregationId?: string;
}

/** Settings of every type of view. */
export interface ViewSettings {
  /** Uuids of fields. */
  elementOrder?: string[];
  /** The id of the saved filter that is attached to the view. */
  filterId?: number;
  maxNumberOfElementsInBadge?: number | 'MAX';
  badgeImagePosition?: 'none' | 'left' | 'right' | 'top';
}

type ElementShortId = string;

export interface ListViewSettings extends ViewSettings {
  doneTasksAreVisible?: boolean;
}

export interface TableViewSettings extends ViewSettings {
  sortBy?: ElementShortId;
  sortDirection?: 'asc' | 'desc';
}

export interface KanbanViewSettings extends ViewSettings {
  /** The field that forms the columns. */
  sortByX?: ElementShortId;
  /** The field that forms the swimlanes. */
  sortByY?: ElementShortId;
  orderBy?: SortObject[];
  /** "COUNT", or the field to sum. */
  aggregateBy?: ElementShortId;
}

export interface CalendarViewSettings extends ViewSettings {
  view?: 'week' | 'month';
  /** The date field. */
  start?: ElementShortId;
}

export interface HierarchyViewSettings extends ViewSettings {
  subentriesElementShortId?: ElementShortId;
}

export interface MindmapViewSettings extends ViewSettings {
  /** The field that holds the map. */
  selectedHierarchyListElementId?: number;
  zoomFactor?: number;
}

export interface MindmapViewSettingsV2 extends HierarchyViewSettings {
  /** By entry uuid, relative to the parent node, at a zoom of 1. */
  nodePositions?: Record<string, { x: number; y: number }>;
  /** By entry uuid: the parent beside which that place was chosen, or "center". Older places lack it. */
  nodeParents?: Record<string, string>;
  /** By the uuid of a branch's first entry. */
  branchColors?: Record<string, string>;
  /**
   * Colours that begin further out in a branch, by the uuid of the entry. Maps that were converted from the older kind
   * have them.
   */
  innerBranchColors?: Record<string, string>;
  zoomFactor?: number;
  maxCanvasWidth?: number;
  maxCanvasHeight?: number;
}

export interface GanttViewSettings extends HierarchyViewSettings {
  zoomFactor?: number;
  unit?: 'day' | 'week' | 'month' | 'quarter' | 'year';
  dateElementShortId?: ElementShortId;
  secondaryDateElementShortId?: ElementShortId;
  orderBy?: SortObject | SortObject[];
  showCriticalPaths?: boolean;
}

export interface GraphViewSettings extends ViewSettings {
  x?: ElementShortId;
  /** The field of each series. The same field may occur several times. */
  y?: ElementShortId[];
  /** The name of each series' aggregation, in the same order. */
  aggregations?: string[];
  type?: string;
  interval?: string;
}

export interface WikiViewSettings extends ViewSettings {
  mainTextData?: { text: string; textType: TextType };
  showNavigation?: boolean;
  /** Such as "800px", or "100%". */
  mainContentWidth?: string;
  groupByElementShortId?: ElementShortId;
  textElementShortId?: ElementShortId;
}

export interface PersonalViewSettings extends ViewSettings {
  /** The latest first, at most five. */
  recentUserIds?: number[];
  recentListIds?: number[];
  /** By the id of the person whose assignments were shown. */
  recentListIdsPerUserMap?: Record<number, number[]>;
  /** Set while the view shows only that person's tasks. */
  filterByUserId?: number;
}

export interface PersonalCalendarSettings extends PersonalViewSettings {
  sources?: { listId: number; dateElementId: number; color: string; visible: boolean }[];
  /** The word for "Week" or "Month", in the language in which it was chosen. */
  viewMode?: string;
}
