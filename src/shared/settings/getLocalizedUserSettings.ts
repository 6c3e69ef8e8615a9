import { dateFormats, decimalFormats, startOfTheWeekValues, timeFormats } from '../constants/formats';
import type { UserSettings } from '../records/user';

const LANGUAGES_WITH_DECIMAL_COMMA: readonly string[] = ['de', 'es', 'fr', 'it', 'pt', 'ru'];

const { DMY_DOT, DMY_SLASH, MDY_SLASH } = dateFormats;
const { CLOCK_12, CLOCK_24 } = timeFormats;
const { MONDAY, SUNDAY } = startOfTheWeekValues;

/**
 * Those of a language's customs that the settings offer. Written down, because the date library's locales are loaded
 * only when wanted, and their first day of the week is overwritten with the user's.
 */
const customs = new Map<string, UserSettings>([
  ['de', { dateFormat: DMY_DOT, timeFormat: CLOCK_24, startOfTheWeek: MONDAY }],
  ['en', { dateFormat: MDY_SLASH, timeFormat: CLOCK_12, startOfTheWeek: SUNDAY }],
  ['es', { dateFormat: DMY_SLASH, timeFormat: CLOCK_24, startOfTheWeek: MONDAY }],
  ['fr', { dateFormat: DMY_SLASH, timeFormat: CLOCK_24, startOfTheWeek: MONDAY }],
  ['it', { dateFormat: DMY_SLASH, timeFormat: CLOCK_24, startOfTheWeek: MONDAY }],
  ['ko', { startOfTheWeek: SUNDAY }],
  ['pt', { dateFormat: DMY_SLASH, timeFormat: CLOCK_24, startOfTheWeek: MONDAY }],
  ['ru', { dateFormat: DMY_DOT, startOfTheWeek: MONDAY }],
  ['zh', { timeFormat: CLOCK_24, startOfTheWeek: MONDAY }],
]);

/** The format settings that somebody starts with who has chosen nothing but a language. */
export const getLocalizedUserSettings = (language: string): UserSettings => ({
  language,
  ...customs.get(language),
  ...(LANGUAGES_WITH_DECIMAL_COMMA.includes(language) && { decimalFormat: decimalFormats.DECIMAL_COMMA }),
});
