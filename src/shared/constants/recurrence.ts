export const recurrence = {
  /** `auto` repeats on schedule, `task` when the last one is done. */
  types: { auto: 'auto', task: 'task' },
  frequencies: {
    daily: { unit: 'day', frequency: 'DAILY' },
    weekly: { unit: 'week', frequency: 'WEEKLY' },
    monthly: { unit: 'month', frequency: 'MONTHLY' },
    yearly: { unit: 'year', frequency: 'YEARLY' },
  },
  /** In the order of `Date.getDay`. */
  weekdays: { SU: 'SU', MO: 'MO', TU: 'TU', WE: 'WE', TH: 'TH', FR: 'FR', SA: 'SA' },
  /** Finding a position in a series walks through all before it. `past` is how many a new one may have before today. */
  limits: { interval: 10_000, count: 50_000, past: 10_000 },
  states: { taskDone: 'taskDone' },
} as const;
