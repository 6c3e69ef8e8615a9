import type { EntryValues } from '../records/entry';
import { calendarDaysOf } from './calendarDaysOf';
import { dayOf } from './dayOf';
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

/** The days on which a calendar shows the entry. Null without a date. */
export function daySpanOf(listEntry: EntryValues, listElement: { uuid: string }, timezone?: Timezone): DaySpan | null {
  const days = calendarDaysOf(listEntry, listElement, timezone);
  return days && { start: days.first / DAY, end: days.last / DAY };
}
