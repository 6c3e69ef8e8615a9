import type { AnyTextKey } from '../TextKey';

/** Rows that read as in English, because the word is the same or is left as it is. */
export const sameAsEnglish: readonly AnyTextKey[] = [
  'APPS.BASE.NAME',
  'APPS.TODOS.NAME',
  'RICH_TEXT_EDITOR.EDITOR_TYPES.HTML',
  'RICH_TEXT_EDITOR.EDITOR_TYPES.MARKDOWN',
  'UNIVERSE.TITLE',
];

/** Rows that leave out a value or a link of the English row, or have another one. */
export const otherValues: readonly AnyTextKey[] = [
  'DATE_AND_TIME.DURATION_UNITS.MONTHS',
  'LIST_ENTRIES.COPYING_ENTRIES',
];
