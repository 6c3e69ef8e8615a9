/** How a calendar shows time. `view` of a list's calendar stores the unit. */
export const calendarModes = {
  week: { text: 'DATE_AND_TIME.WEEK', icon: 'vx vx-week', limitPerDay: 100, weeksPerLoad: 1 },
  month: { text: 'DATE_AND_TIME.MONTH', icon: 'vx vx-month', limitPerDay: 20, weeksPerLoad: 12 },
} as const;

export type CalendarMode = keyof typeof calendarModes;
