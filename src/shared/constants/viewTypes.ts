/** The kinds of view that one can choose for a list. */
export const listViewModi = {
  LIST: 5,
  KANBAN: 3,
  CALENDAR: 2,
  TABLE: 0,
  MINDMAP: 6,
  HIERARCHY: 10,
  MINDMAP_V2: 11,
  GANTT: 12,
  WIKI: 13,
} as const;

/** The personal views across lists. */
export const userViewModi = {
  USER_CALENDAR: 7,
  USER_TAGS: 8,
  USER_ASSIGNMENTS: 9,
  USER_AGENDA: 14,
  USER_TODAY: 15,
  USER_ALL: 16,
  USER_DONE: 17,
} as const;

/** Stored as a view's `type` and a list's `defaultViewModus`. */
export const viewTypes = {
  TABLE: listViewModi.TABLE,
  GRAPH: 1,
  CALENDAR: listViewModi.CALENDAR,
  KANBAN: listViewModi.KANBAN,
  BADGE: 4,
  LIST: listViewModi.LIST,
  MINDMAP: listViewModi.MINDMAP,
  HIERARCHY: listViewModi.HIERARCHY,
  MINDMAP_V2: listViewModi.MINDMAP_V2,
  GANTT: listViewModi.GANTT,
  WIKI: listViewModi.WIKI,
  ...userViewModi,
} as const;

export type ViewType = (typeof viewTypes)[keyof typeof viewTypes];
