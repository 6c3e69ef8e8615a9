import type { Identified, Stamped } from './base';

export interface FilterTerm {
  elementId?: number | string;
  /** Set instead of `elementId` for a term on personal tags. */
  type?: 'userTags';
  modus?: string | null;
  negated?: boolean;
  /** The zone in which a date term reads days. Without it, that of the user's account. */
  timezone?: string;
  /**
   * Makes a date term mean the days on which a calendar shows an entry. Otherwise a span that ends at midnight touches
   * the next day as well.
   */
  byCalendarDays?: boolean;
  /** The filter keys of the field's type. */
  [filterKey: string]: unknown;
}

export interface FilterGroup extends FilterTree {
  TERMS?: FilterTerm[];
}

/** A tree without terms lets everything pass. */
export interface FilterTree {
  AND?: FilterGroup;
  OR?: FilterGroup;
}

/** One criterion of an order: a field or a column of the entry itself. */
export interface SortObject {
  elementId?: number;
  elementShortId?: string;
  column?: string;
  /** "asc" or "desc" in any letter case; ascending when absent. */
  direction?: string;
  /** With it, a date without a time sorts at its day's beginning in this zone, wherever it was written. */
  timezone?: string;
}

/** A saved filter. */
export interface Filter extends Identified, Stamped {
  listId: number;
  userId: number | null;
  name: string;
  description: string | null;
  isPublic: boolean;
  sortOrder: number;
  filterTree: FilterTree;
}

/** A personal view across lists. */
export interface UserView extends Identified, Stamped {
  userId: number | null;
  type: number;
  name: string;
  /** True for a team view; otherwise only its maker sees it. */
  isPublic: boolean;
  /** The server merges them by key. Of their meaning it knows only the text of a wiki's home page. */
  settings: Record<string, unknown>;
  sortOrder: number;
}

export interface View extends UserView {
  listId: number;
}
