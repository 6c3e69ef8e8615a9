/* What people type for a day and for a time. Both come back as wall clocks (see `zonedTime`), NaN when unreadable. */
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { dateFormats } from '@/shared/constants/formats';
import { dayjs } from '@/shared/dates/dayjs';
import { HOUR, MINUTE } from '@/shared/dates/zonedTime';

dayjs.extend(customParseFormat);

/** In the format's own order and with its separator, so no day is taken for a month. Leading zeros may be missing. */
export function readDay(text: string, dateFormat: string): number {
  const pattern =
    dateFormat === dateFormats.DMY_DOT ? /^(\d\d?)\.(\d\d?)\.([1-9]\d{3})$/ : /^(\d\d?)\/(\d\d?)\/([1-9]\d{3})$/;
  const [first = NaN, second = NaN, year = NaN] = pattern.exec(text.trim())?.slice(1).map(Number) ?? [];
  const [day, month] = dateFormat === dateFormats.MDY_SLASH ? [second, first] : [first, second];
  const date = new Date(Date.UTC(year, month - 1, day));
  return date.getUTCMonth() === month - 1 ? date.getTime() : NaN;
}

/** The time since midnight, from a text that is written out in the format. */
export function readTime(text: string, timeFormat: string): number {
  const time = dayjs.utc(text.trim(), timeFormat, true);
  return time.hour() * HOUR + time.minute() * MINUTE;
}

/** The time since midnight, also from "9", "930", "21.30" or "9pm". */
export function guessTime(text: string): number {
  const [, hours, minutes = '0', half] = /^(\d\d??)(?:[:.]?(\d\d)|[:.])? ?(?:([ap])m?)?$/i.exec(text.trim()) ?? [];
  const [hour, minute] = [Number(hours), Number(minutes)];
  if (minute > 59 || hour > (half ? 12 : 23)) return NaN;
  return (half ? (hour % 12) + (half.toLowerCase() === 'p' ? 12 : 0) : hour) * HOUR + minute * MINUTE;
}
