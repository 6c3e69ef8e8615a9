import { valueKey, valueOf, type EntryValues } from '../records/entry';
import { calendarDay, instantOf, startOfDay } from './dayOf';
import { dayNumberAt, daySpanOf } from './daySpan';
import type { DateValue } from './entryDates';
import { addTime, diffTime } from './zonedTime';

export type DateMove =
  /** The whole value moves by so many days. */
  | { days: number }
  /** The value begins on this "YYYY-MM-DD" day. An entry without a date gets the day, without a time. */
  | { toDay: string }
  /** One end moves by so many days and changes the length, which stays at least a day. */
  | { startDays: number }
  | { endDays: number }
  | 'clear';

/**
 * The values to save for an entry whose date is dragged; null when nothing changes. A time stays as it is on the
 * reader's clock, and a day without one stays a day in every zone. Moving keeps the length: end date and start go
 * together, a duration is not touched.
 */
export function moveDate(value: DateValue, move: DateMove): EntryValues | null {
  const { listEntry, listElement, timezone } = value;
  const key = (name: Parameters<typeof valueKey>[1]) => valueKey(listElement, name);
  const hasTime = valueOf(listEntry, listElement, 'hasTime');
  const instantAt = (name: 'date' | 'endDate') => instantOf(valueOf(listEntry, listElement, name), hasTime, timezone);
  const shifted = (name: 'date' | 'endDate', days: number) => addTime(instantAt(name), days, 'day', timezone);
  const iso = (instant: number) => new Date(instant).toISOString();

  if (move === 'clear')
    return { [key('date')]: null, [key('hasTime')]: false, [key('endDate')]: null, [key('duration')]: null };

  const start = instantAt('date');
  if (Number.isNaN(start)) {
    const day = 'toDay' in move ? startOfDay(move.toDay, timezone) : NaN;
    return Number.isNaN(day) ? null : { [key('date')]: iso(day), [key('hasTime')]: false, [key('endDate')]: null };
  }
  const hasEndDate = !Number.isNaN(instantAt('endDate'));

  if ('days' in move || 'toDay' in move) {
    const days = 'days' in move ? move.days : daysBetween(calendarDay(start, true, timezone)!, move.toDay);
    if (!days) return null;
    return {
      [key('date')]: iso(shifted('date', days)),
      ...(hasEndDate && { [key('endDate')]: iso(shifted('endDate', days)) }),
    };
  }

  const { start: firstDay, end: lastDay } = daySpanOf(listEntry, listElement, timezone)!;
  const length = lastDay - firstDay + 1;
  const startDays = 'startDays' in move ? Math.min(move.startDays, length - 1) : 0;
  const endDays = 'endDays' in move ? Math.max(move.endDays, 1 - length) : 0;
  if (!startDays && !endDays) return null;
  const newStart = startDays ? { [key('date')]: iso(shifted('date', startDays)) } : {};
  // A duration decides the end before an end date does.
  if (hasEndDate && !valueOf(listEntry, listElement, 'duration')) {
    // A stored end may lie before the start, where it does not count.
    const endShift = lastDay - dayNumberAt(instantAt('endDate'), timezone) + endDays;
    const end = shifted('endDate', endShift);
    // What ends when it begins, or on that day at an earlier time, has no end.
    if (end <= shifted('date', startDays)) return { ...newStart, [key('endDate')]: null };
    return { ...newStart, ...(endShift && { [key('endDate')]: iso(end) }) };
  }
  const newLength = length + endDays - startDays;
  return { ...newStart, [key('duration')]: newLength > 1 ? `${newLength} day` : null };
}

const daysBetween = (from: string, to: string) =>
  diffTime(startOfDay(to, 'UTC'), startOfDay(from, 'UTC'), 'day', 'UTC');
