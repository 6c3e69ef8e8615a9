import { dayjs, isYearFirst } from '@/shared/dates/dayjs';
import { daySpanText } from '@/shared/dates/daySpanText';
import { DAY } from '@/shared/dates/zonedTime';
import { firstDayOf, type Day } from './calendarDays';

const monthAndDay = { month: 'short', day: 'numeric' } as const;

const format = (day: Day, pattern: string) => dayjs.utc(day).format(pattern);

export const weekdayOf = (day: Day) => format(day, 'ddd');

/** For a screen reader. */
export const spokenDay = (day: Day) => format(day, 'dddd, LL');

export const createMonthTitle = (day: Day, isShort: boolean) => format(day, isShort ? 'MMM YYYY' : 'MMMM YYYY');

/** "15. - 21. June", or "29. June - 05. July". Most other languages put no dot behind a day. */
export function createWeekTitle(start: Day, isShort: boolean): string {
  const end = start + 6 * DAY;
  if (!['en', 'de'].includes(dayjs.locale())) {
    const parts = { month: isShort ? 'short' : 'long', day: 'numeric' } as const;
    // Over New Year, one text for both days would also name both years.
    const isWithinYear = format(start, 'YYYY') === format(end, 'YYYY');
    return isWithinYear
      ? daySpanText(start, end, parts)
      : [start, end].map(day => daySpanText(day, day, parts)).join(' – ');
  }
  const date = isShort ? 'DD. MMM' : 'DD. MMMM';
  const isWithinMonth = firstDayOf('month', start) === firstDayOf('month', end);
  return `${format(start, isWithinMonth ? 'DD.' : date)} - ${format(end, date)}`;
}

/**
 * On the first of a month the text also names the month. It is cut out of a full date, because in some languages a
 * month's name has another ending after a day.
 */
export function formatDateForDayHeaderInMonthView(day: Day) {
  const isFirst = firstDayOf('month', day) === day;
  if (isFirst && isYearFirst()) return { day: daySpanText(day, day, monthAndDay) };
  return {
    day: format(day, 'DD'),
    month: isFirst && { long: format(day, 'DD MMMM').slice(3), short: format(day, 'DD MMM').slice(3) },
  };
}

/** The weekday and the date in the user's own format, without the year. */
export const formatDateForDayHeaderInWeekView = (day: Day, dateFormat: string) =>
  format(day, `${isYearFirst() ? 'ddd' : 'dd.'} ${dateFormat.replace(/\/?YYYY-?/, '')}`);
