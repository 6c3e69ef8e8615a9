import { isDayDate } from '@/shared/dates/dayDates';
import { toInstant } from '@/shared/dates/zonedTime';

export interface DateTextFormat {
  /** Which part comes first. A leading year of four digits is understood under each. */
  dateFormat?: 'day' | 'month' | 'year';
  timeFormat?: string;
}

const datePattern = /^(\d{1,4})[./ -]+(\d{1,2})[./ -]+(\d{1,4})(?:[T, ]+(\d{1,2}):(\d\d)(?::[\d.]+)?\s*([ap]m)?)?/i;

const twoDigits = (part: number | string) => String(part).padStart(2, '0');

/** The date that a text begins with, in the reader's zone; null when it holds none. */
export function readDateText(
  text: string,
  { dateFormat = 'day', timeFormat = 'no_time' }: DateTextFormat,
  timezone: string,
) {
  const [, first = '', second = '', third = '', hours, minutes = '', half] = datePattern.exec(text.trim()) ?? [];
  const orders = { day: [third, second, first], month: [third, first, second], year: [first, second, third] } as const;
  const [year, month, day] = orders[first.length === 4 ? 'year' : dateFormat];
  const hasTime = hours !== undefined && timeFormat !== 'no_time';
  const hour = half ? (Number(hours) % 12) + (half.toLowerCase() === 'pm' ? 12 : 0) : Number(hours);
  const time = hasTime ? `T${twoDigits(hour)}:${minutes}` : '';
  const dayText = `${year.length === 2 ? `20${year}` : year}-${twoDigits(month)}-${twoDigits(day)}`;
  if (!isDayDate(dayText)) return null;
  const namesItsZone = hasTime && /T[\d:.]+(Z|[+-][\d:]+)$/.test(text.trim());
  const instant = toInstant(namesItsZone ? text.trim() : dayText + time, timezone);
  return Number.isNaN(instant) ? null : { date: new Date(instant).toISOString(), hasTime };
}
