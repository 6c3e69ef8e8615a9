import { IntlMessageFormat } from 'intl-messageformat';
import { startOfTheWeekValues } from '@/shared/constants/formats';
import type { LanguageKey, LanguageRecord } from '@/shared/constants/languages';
import { dayjs } from '@/shared/dates/dayjs';
import type { TextValues } from '@/shared/texts/fillText';
import { formatSettings } from './formatSettings';

/** A pattern that cannot be filled comes back unchanged: a text must not break its screen. */
export function formatPlural(pattern: string, language: LanguageKey, values: TextValues): string {
  try {
    return String(new IntlMessageFormat(pattern, language, undefined, { ignoreTag: true }).format(values));
  } catch (error) {
    console.error(error);
    return pattern;
  }
}

export function applyDateLocale({ dateLocaleKey }: LanguageRecord, invalidDate: string): void {
  if (dayjs.locale(dateLocaleKey) !== dateLocaleKey) console.error(`The date locale "${dateLocaleKey}" is missing.`);
  const weekStart = formatSettings().startOfTheWeek === startOfTheWeekValues.SUNDAY ? 0 : 1;
  dayjs.updateLocale(dayjs.locale(), { invalidDate, weekStart });
}
