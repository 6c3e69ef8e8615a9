// Instants in the user's formats and language. A missing or unreadable date gives the empty text.
import { formatDate } from '@/shared/dates/dateDisplay';
import { dayjs } from '@/shared/dates/dayjs';
import { DAY, toInstant, toWallClock, type DateInput } from '@/shared/dates/zonedTime';
import { formatSettings } from './formatSettings';
import { t } from './t';
import { textTables$ } from './textTables';

const nearDays = { [-1]: 'DATE_AND_TIME.YESTERDAY', 0: 'DATE_AND_TIME.TODAY', 1: 'DATE_AND_TIME.TOMORROW' } as const;

function write(date: DateInput, parts: (instant: number) => (string | false)[]) {
  // Month names and relative phrases change with the language.
  textTables$.getValue();
  const instant = toInstant(date);
  return Number.isNaN(instant) ? '' : parts(instant).filter(Boolean).join(' ');
}

const dayText = (instant: number) => formatDate(instant, formatSettings().dateFormat);
const timeText = (instant: number) => formatDate(instant, formatSettings().timeFormat);
const dayNumber = (instant: number) => Math.floor(toWallClock(instant) / DAY);
const daysFromToday = (instant: number) => dayNumber(instant) - dayNumber(Date.now());

function inWords(instant: number) {
  const days = daysFromToday(instant);
  // By days of the calendar: in the evening, the day after tomorrow is not "in a day".
  return days === -1 || days === 0 || days === 1 ? t(nearDays[days]) : dayjs(Date.now() + days * DAY).fromNow();
}

export const timeLocale = (date: DateInput) => write(date, instant => [timeText(instant)]);

export const dateLocale = (date: DateInput, isTimeShown = true) =>
  write(date, instant => [dayText(instant), isTimeShown && timeText(instant)]);

/** In words within a week, else as a date. */
export const dateLocaleHumanized = (date: DateInput, isTimeShown = true) =>
  write(date, instant => [
    Math.abs(instant - Date.now()) < 7 * DAY ? inWords(instant) : dayText(instant),
    isTimeShown && timeText(instant),
  ]);

/** Always in words. Today has no time; with `isTimeShown` true it reads like "in 2 hours" instead. */
export const dateLocaleDurationHumanized = (date: DateInput, isTimeShown?: boolean) =>
  write(date, instant => {
    if (daysFromToday(instant) === 0) return [isTimeShown ? dayjs(instant).fromNow() : inWords(instant)];
    return [inWords(instant), isTimeShown !== false && timeText(instant)];
  });
