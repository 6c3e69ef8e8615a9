import { splitDurationString } from '@/shared/dates/durations';
import type { TimeUnit } from '@/shared/dates/zonedTime';
import { t } from '../core/speech';

const units = {
  minute: 'MINUTE',
  hour: 'HOUR',
  day: 'DAY',
  week: 'WEEK',
  month: 'MONTH',
  quarter: 'QUARTER',
  year: 'YEAR',
} as const;

const isNamed = (unit: TimeUnit | undefined): unit is keyof typeof units => !!unit && unit in units;

/** What stands behind a date in a mail: "for 8 days". */
export function describeDuration(stored: string): string {
  const [amount = 0, unit] = splitDurationString(stored);
  if (!isNamed(unit)) return t('DATE_AND_TIME.FOR_DURATION', { duration: stored });
  const unitWord = t(`DATE_AND_TIME.DURATION_UNITS.${units[unit]}${amount === 1 ? '' : 'S'}`, { count: amount });
  const duration = t('DATE_AND_TIME.DURATION', { number: amount, unit: unitWord });
  return t('DATE_AND_TIME.FOR_DURATION', { duration });
}
