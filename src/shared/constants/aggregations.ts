/** How a board's columns and a chart's series sum up their entries. */
export const aggegrateModi = { SUM: 'sum', AVG: 'avg', MIN: 'min', MAX: 'max' } as const;

export const graphIntervals = { DAYS: 'days', WEEKS: 'weeks', MONTHS: 'months', YEARS: 'years' } as const;

/** What a table can show below a number or formula column; `SUM` by default. */
export const tableViewNumberAggregations = {
  SUM: { id: 'sum', translateId: 'AGGREGATION_MODI.SUM', iconClass: 'vx vx-sum', sortOrder: 1 },
  MIN: { id: 'min', translateId: 'AGGREGATION_MODI.MIN', iconClass: 'vx vx-min', sortOrder: 2 },
  MAX: { id: 'max', translateId: 'AGGREGATION_MODI.MAX', iconClass: 'vx vx-max', sortOrder: 3 },
  AVG: { id: 'avg', translateId: 'AGGREGATION_MODI.AVG', iconClass: 'vx vx-average', sortOrder: 4 },
} as const;

/** The same for every other column that is not static; `NOT_EMPTY` by default. */
export const tableViewAggregations = {
  NOT_EMPTY: {
    id: 'notEmpty',
    translateId: 'AGGREGATION_MODI.NOT_EMPTY',
    iconClass: 'vx vx-is-not-empty',
    sortOrder: 1,
  },
  EMPTY: { id: 'empty', translateId: 'AGGREGATION_MODI.EMPTY', iconClass: 'vx vx-is-empty', sortOrder: 2 },
} as const;
