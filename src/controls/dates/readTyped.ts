/*
 * Read a day and a time as people type them. Both functions return a wall-clock time (see `zonedTime`), or NaN for a
 * text that they cannot read.
 */
import { dateFormats } from '@/shared/constants/formats';
import { formatDate } from '@/shared/dates/dateDisplay';
import { HOUR, MINUTE } from '@/shared/dates/zonedTime';

/**
 * Only the format's own order and separator are accepted, so that no day is mistaken for a month. Leading zeros may be
 * missing.
 */
export function readDay(text: string, dateFormat: string): number {
  const pattern =
    dateFormat === dateFormats.DMY_DOT ? /^(\d\d?)\.(\d\d?)\.([1-9]\d{3})$/ : /^(\d\d?)\/(\d\d?)\/([1-9]\d{3})$/;
  const [first = NaN, second = NaN, year = NaN] = pattern.exec(text.trim())?.slice(1).map(Number) ?? [];
  const [day, month] = dateFormat === dateFormats.MDY_SLASH ? [second, first] : [first, second];
  const date = new Date(Date.UTC(year, month - 1, day));
  return date.getUTCMonth() === month - 1 ? date.getTime() : NaN;
}

/**
 * The time since midnight, from a text with hours and minutes. Korean, Russian and Chinese have words for the parts of
 * the day, which `dayjs` can write but not read. So the time is written for both halves of the day, and the text
 * compared with them.
 */
export function readTime(text: string, timeFormat: string): number {
  const [, hours, minutes] = /(?:^|\s)(\d\d?):(\d\d)/.exec(text.trim()) ?? [];
  if (!hours) return NaN;
  const early = (Number(hours) % 12) * HOUR + Number(minutes) * MINUTE;
  const written = [early, early + 12 * HOUR].find(time => formatDate(time, timeFormat, 'UTC') === text.trim());
  return written ?? guessTime(text);
}

/** The time since midnight, also from "9", "930", "21.30" or "9pm". */
export function guessTime(text: string): number {
  const [, hours, minutes = '0', half] = /^(\d\d??)(?:[:.]?(\d\d)|[:.])? ?(?:([ap])m?)?$/i.exec(text.trim()) ?? [];
  const [hour, minute] = [Number(hours), Number(minutes)];
  if (minute > 59 || hour > (half ? 12 : 23)) return NaN;
  return (half ? (hour % 12) + (half.toLowerCase() === 'p' ? 12 : 0) : hour) * HOUR + minute * MINUTE;
}
