import type { IsoTime } from '@/shared/records/base';

export interface TaskStatistic {
  total: number;
  overdue: number;
  /** The tasks of others that a smart list's assignee filter hides, if there are any. */
  hidden?: number;
}

/** The page's own day and zone, so that it is given the counts of the very tasks that it would show. */
export interface ReadersDay {
  /** "YYYY-MM-DD". */
  today: string;
  timezone: string;
}

/** The counts of the navigation: open tasks of each list, and the tasks of each smart list. */
export interface TodosStatistics {
  byListId: Record<number, TaskStatistic>;
  byViewType: Record<number, TaskStatistic>;
}

export interface WidgetTask {
  id?: number;
  uuid: string;
  listId: number;
  listName: string;
  displayString: string;
  sortOrder: number;
  isOverdue: boolean;
  isStarred: boolean;
  dueDate: { startDate?: IsoTime | null; endDate?: IsoTime | null; duration?: string | null; hasTime?: boolean | null };
}

/** A task list has a `name`, a smart list a `viewType`. */
export interface WidgetList {
  key: string;
  name?: string;
  viewType?: number;
  isInbox?: boolean;
  tasks: WidgetTask[];
}
