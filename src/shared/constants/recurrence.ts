export const recurrence = {
  /** `auto` repeats on schedule, `task` when the last one is done. */
  types: { auto: 'auto', task: 'task' },
  frequencies: { daily: 'DAILY', weekly: 'WEEKLY', monthly: 'MONTHLY', yearly: 'YEARLY' },
  /** In the order of `Date.getDay`. */
  weekdays: ['SU', 'MO', 'TU', 'WE', 'TH', 'FR', 'SA'],
  states: { taskDone: 'taskDone' },
} as const;
