/*
 * A day is stored as its midnight in wall-clock time (see `zonedTime`), so a clock change cannot shift it. Weeks are
 * numbered, with 0 for the one that contains 1 January 1970. So the rows of a month can be counted without dates.
 */
import { calendarDay } from '@/shared/dates/dayOf';
import { addTime, DAY, fromWallClock, startOf, toWallClock, type TimeUnit } from '@/shared/dates/zonedTime';

export type Day = number;

/** 0 for Sunday, 1 for Monday. */
export type WeekStart = 0 | 1;

export const WEEK = 7 * DAY;

/** The day on which an instant lies on this device. */
export const dayAt = (instant: number): Day => Math.floor(toWallClock(instant) / DAY) * DAY;

export const instantAt = (day: Day): number => fromWallClock(day);

/** "YYYY-MM-DD", under which the server counts a day's entries. */
export const dayKeyOf = (day: Day): string => calendarDay(day, true, 'UTC')!;

export const dayOfKey = (key: string): Day => Date.parse(key);

export const later = (day: Day, amount: number, unit: TimeUnit): Day => addTime(day, amount, unit, 'UTC');

export const firstDayOf = (unit: 'week' | 'month', day: Day, weekStart: WeekStart = 1): Day =>
  startOf(day, unit, 'UTC', weekStart);

export const firstDayOfWeek = (week: number, weekStart: WeekStart): Day =>
  firstDayOf('week', 0, weekStart) + week * WEEK;

export const weekOf = (day: Day, weekStart: WeekStart): number =>
  Math.floor((day - firstDayOf('week', 0, weekStart)) / WEEK);

export const daysOfWeek = (week: number, weekStart: WeekStart): Day[] =>
  Array.from({ length: 7 }, (_, at) => firstDayOfWeek(week, weekStart) + at * DAY);
