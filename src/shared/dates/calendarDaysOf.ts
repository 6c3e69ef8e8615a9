import { valueOf, type EntryValues } from '../records/entry';
import { endInstant, startInstant } from './entryInstants';
import { DAY, diffTime, toWallClock, type Timezone } from './zonedTime';

const dayAt = (instant: number, timezone: Timezone) => Math.floor(toWallClock(instant, timezone) / DAY) * DAY;

/**
 * The first and the last day on which a calendar shows the entry, each as its midnight on the wall clock; null without
 * a date. An end date is a day of the entry, however early it ends there. A duration of three days covers three.
 */
export function calendarDaysOf(
  entry: EntryValues,
  element: { uuid: string },
  timezone?: Timezone,
): { first: number; last: number } | null {
  const start = startInstant(entry, element, timezone);
  if (Number.isNaN(start)) return null;
  const first = dayAt(start, timezone);
  const end = endInstant(entry, element, timezone);
  const hasEndDate = !valueOf(entry, element, 'duration') && valueOf(entry, element, 'endDate') != null;
  const last = hasEndDate ? dayAt(end, timezone) : first + (diffTime(end, start, 'day', timezone) - 1) * DAY;
  return { first, last: Math.max(first, last || 0) };
}
