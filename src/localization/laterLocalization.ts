import { startOfTheWeekValues } from '@/shared/constants/formats';
import type { LanguageRecord } from '@/shared/constants/languages';
import { dayjs } from '@/shared/dates/dayjs';
import { formatSettings } from './formatSettings';

export function applyDateLocale({ dateLocaleKey }: LanguageRecord, invalidDate: string): void {
  if (dayjs.locale(dateLocaleKey) !== dateLocaleKey) console.error(`The date locale "${dateLocaleKey}" is missing.`);
  const weekStart = formatSettings().startOfTheWeek === startOfTheWeekValues.SUNDAY ? 0 : 1;
  dayjs.updateLocale(dayjs.locale(), { invalidDate, weekStart });
}
