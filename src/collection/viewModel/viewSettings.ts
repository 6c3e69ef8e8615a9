import type { TextType } from '@/shared/constants/formats';
import type { SortObject } from '@/shared/records/view';

// A stored format that other clients write too: any key may be absent, and a field that it names may be gone.

/** Stands in the settings under the field's uuid. */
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
  /** The saved filter that the view carries. */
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
  /** The field of the columns. */
  sortByX?: ElementShortId;
  /** The field of the swimlanes. */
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
  /** By entry uuid: where a branch changes its colour further out, as in maps that began as the older kind. */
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
  /** One for each series, so a field may stand here twice. */
  y?: ElementShortId[];
  /** Names of aggregations, each for the series at its place. */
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
