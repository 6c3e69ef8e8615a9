import type { AnyTextKey } from '../TextKey';

/** Rows that read as in English, because the word is the same or is left as it is. */
export const sameAsEnglish: readonly AnyTextKey[] = [
  'APPS.BASE.NAME',
  'APPS.TODOS.NAME',
  'RICH_TEXT_EDITOR.EDITOR_TYPES.HTML',
  'RICH_TEXT_EDITOR.EDITOR_TYPES.MARKDOWN',
];

/** Rows that leave out a value or a link of the English row, or have another one. */
export const otherValues: readonly AnyTextKey[] = [
  'CALENDAR_VIEW.ENTRIES_PANEL.SEARCH_PLACEHOLDERS.DATED',
  'CALENDAR_VIEW.ENTRIES_PANEL.SEARCH_PLACEHOLDERS.UNDATED',
  'DATE_AND_TIME.DURATION_UNITS.DAYS',
  'DATE_AND_TIME.DURATION_UNITS.HOURS',
  'DATE_AND_TIME.DURATION_UNITS.MINUTES',
  'DATE_AND_TIME.DURATION_UNITS.MONTHS',
  'DATE_AND_TIME.DURATION_UNITS.QUARTERS',
  'DATE_AND_TIME.DURATION_UNITS.WEEKS',
  'DATE_AND_TIME.DURATION_UNITS.YEARS',
];
