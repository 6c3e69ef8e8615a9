import type { EntryValues } from '../records/entry';
import { dayOf } from './dayOf';
import { getDurationDiff } from './entryDates';
import { startInstant } from './entryInstants';
import { DAY, toWallClock, type Timezone } from './zonedTime';

/** The first and the last day that a date value covers, both counted from 1 January 1970. */
export interface DaySpan {
  start: number;
  end: number;
}

export const dayNumberOf = (day: string): number => Date.parse(day) / DAY;

/** The number of the day on which an instant lies. */
export const dayNumberAt = (instant: number, timezone?: Timezone): number =>
  Math.floor(toWallClock(instant, timezone) / DAY);

/** The "YYYY-MM-DD" text of a day's number. */
export const dayOfNumber = (day: number): string => dayOf(day * DAY, 'UTC')!;

/** Null for an entry without a date. The end date itself is not covered, except where it is the first day. */
export function daySpanOf(listEntry: EntryValues, listElement: { uuid: string }, timezone?: Timezone): DaySpan | null {
  const start = dayNumberAt(startInstant(listEntry, listElement, timezone), timezone);
  if (Number.isNaN(start)) return null;
  const days = getDurationDiff({ listEntry, listElement, timezone, unit: 'day' });
  return { start, end: start + Math.max(Number.isNaN(days) ? 0 : days - 1, 0) };
}
