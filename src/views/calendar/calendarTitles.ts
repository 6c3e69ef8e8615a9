import { dayjs } from '@/shared/dates/dayjs';
import { DAY } from '@/shared/dates/zonedTime';
import { firstDayOf, type Day } from './calendarDays';

const format = (day: Day, pattern: string) => dayjs.utc(day).format(pattern);

export const weekdayOf = (day: Day) => format(day, 'ddd');

/** For a screen reader. */
export const spokenDay = (day: Day) => format(day, 'dddd, LL');

export const createMonthTitle = (day: Day, isShort: boolean) => format(day, isShort ? 'MMM YYYY' : 'MMMM YYYY');

/** "15. - 21. June", or "29. June - 05. July". */
export function createWeekTitle(start: Day, isShort: boolean): string {
  const end = start + 6 * DAY;
  const month = isShort ? 'MMM' : 'MMMM';
  const isWithinMonth = firstDayOf('month', start) === firstDayOf('month', end);
  return `${format(start, isWithinMonth ? 'DD.' : `DD. ${month}`)} - ${format(end, `DD. ${month}`)}`;
}

/** The first of a month also names that. */
export const formatDateForDayHeaderInMonthView = (day: Day) => ({
  day: format(day, 'DD'),
  month: firstDayOf('month', day) === day && { long: format(day, 'MMMM'), short: format(day, 'MMM') },
});

/** The weekday and the date in the user's own format, without the year. */
export const formatDateForDayHeaderInWeekView = (day: Day, dateFormat: string) =>
  format(day, `dd. ${dateFormat.replace(/\/?YYYY-?/, '')}`);
