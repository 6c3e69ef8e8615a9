import { dateTimeFilterModi } from '@/shared/constants/filters';

/** Which entries the panel beside a calendar lists. */
export const entriesPanelModes = {
  all: {
    text: 'CALENDAR_VIEW.ENTRIES_PANEL.MODI.ALL',
    icon: 'vx vx-calendar',
    search: 'CALENDAR_VIEW.ENTRIES_PANEL.SEARCH_PLACEHOLDERS.ALL',
    dateType: undefined,
  },
  dated: {
    text: 'CALENDAR_VIEW.ENTRIES_PANEL.MODI.DATED',
    icon: 'vx vx-scheduled',
    search: 'CALENDAR_VIEW.ENTRIES_PANEL.SEARCH_PLACEHOLDERS.DATED',
    dateType: dateTimeFilterModi.FILLED,
  },
  undated: {
    text: 'CALENDAR_VIEW.ENTRIES_PANEL.MODI.UNDATED',
    icon: 'vx vx-unscheduled',
    search: 'CALENDAR_VIEW.ENTRIES_PANEL.SEARCH_PLACEHOLDERS.UNDATED',
    dateType: dateTimeFilterModi.EMPTY,
  },
} as const;

export type EntriesPanelMode = keyof typeof entriesPanelModes;
