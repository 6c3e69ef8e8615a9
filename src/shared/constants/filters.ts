/** A term's `modus`. */
export const filterTermModi = {
  EQUALS: 'equals',
  /**
   * Exactly these labels, persons or linked entries, in whatever order they were chosen. Only queries hold it: a filter
   * is shown and saved with "equals".
   */
  SAME_ITEMS: 'sameItems',
  CONTAINS: 'contains',
  STARTS_WITH: 'startsWith',
  ENDS_WITH: 'endsWith',
  GREATER_OR_EQUAL: 'greaterOrEqual',
  LESS_OR_EQUAL: 'lessOrEqual',
  IN_RANGE: 'inRange',
  EMPTY: 'isEmpty',
  FILLED: 'isNotEmpty',
} as const;

export type FilterTermModus = (typeof filterTermModi)[keyof typeof filterTermModi];

export const filterOperators = {
  AND: { serverName: 'AND', translateId: 'FILTERS.OPERATORS.AND' },
  OR: { serverName: 'OR', translateId: 'FILTERS.OPERATORS.OR' },
} as const;

/** A date term's `dateType`. */
export const dateTimeFilterModi = {
  EVERYTIME: 0,
  THIS_YEAR: 1,
  THIS_MONTH: 2,
  THIS_WEEK: 3,
  YESTERDAY: 4,
  TODAY: 5,
  TOMORROW: 6,
  NEXT_WEEK: 7,
  NEXT_MONTH: 8,
  NEXT_YEAR: 9,
  CUSTOM: 10,
  LAST_WEEK: 11,
  LAST_MONTH: 12,
  LAST_YEAR: 13,
  EMPTY: 14,
  FILLED: 15,
} as const;

/** The `elementId` of a term that searches all fields. */
export const allElementsFilterId = -1;
