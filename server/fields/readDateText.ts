import { isDayDate } from '@/shared/dates/dayDates';
import { toInstant } from '@/shared/dates/zonedTime';

export interface DateTextFormat {
  /** Which part comes first. A leading year of four digits is understood under each. */
  dateFormat?: 'day' | 'month' | 'year';
  timeFormat?: string;
}

const datePattern = /^(\d{1,4})[./ -]+(\d{1,2})[./ -]+(\d{1,4})(?:[T, ]+(\d{1,2}):(\d\d)(?::[\d.]+)?\s*([ap]m)?)?/i;

const twoDigits = (part: number | string) => String(part).padStart(2, '0');

const months = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];
const monthName =
  /\b(jan(uary)?|feb(ruary)?|mar(ch)?|apr(il)?|may|june?|july?|aug(ust)?|sep(t|tember)?|oct(ober)?|nov(ember)?|dec(ember)?)\b/i;

/** "Friday, April 15th, 2019 4:47 PM" as "2019-4-15 4:47 PM"; undefined for a text that names no month. */
function inDigits(text: string): string | undefined {
  const time = /\d{1,2}:\d\d(?::\d\d)?(?: ?[ap]m)?/i.exec(text)?.[0] ?? '';
  const words = text.replace(time, '');
  const month = monthName.exec(words)?.[0].slice(0, 3).toLowerCase();
  const year = /\b\d{4}\b/.exec(words)?.[0];
  const day = /\b(\d{1,2})(?:st|nd|rd|th)?\b/i.exec(words)?.[1];
  return month && year && day ? `${year}-${months.indexOf(month) + 1}-${day} ${time}` : undefined;
}

/** The date that a text begins with, in the reader's zone; null when it holds none. */
export function readDateText(
  text: string,
  { dateFormat = 'day', timeFormat = 'no_time' }: DateTextFormat,
  timezone: string,
) {
  const found = datePattern.exec(text.trim()) ?? datePattern.exec(inDigits(text) ?? '');
  const [, first = '', second = '', third = '', hours, minutes = '', half] = found ?? [];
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
