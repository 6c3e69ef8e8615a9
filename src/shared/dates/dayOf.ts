/*
 * A date without a time is a day. It is stored as its writer's local midnight, and must be the same day for every
 * reader. Days are "YYYY-MM-DD" texts, which compare and sort as they stand.
 */
import { DAY, HOUR, fromWallClock, toInstant, toWallClock, type Timezone } from './zonedTime';

/** Added to the midnight of a day in any zone from UTC-10 to UTC+13, this gives an instant on that same day in UTC. */
const FOREIGN_MIDNIGHT_SHIFT = 13 * HOUR;

/** The value as the reader's clock shows it; a day is its 00:00. */
export function wallClockOf(value: unknown, hasTime: boolean | null | undefined, timezone?: Timezone): number {
  const instant = toInstant(value, timezone);
  const wall = toWallClock(instant, timezone);
  if (hasTime || wall % DAY === 0 || Number.isNaN(wall)) return wall;
  return Math.floor((instant + FOREIGN_MIDNIGHT_SHIFT) / DAY) * DAY;
}

/** The day on which a date value lies for the reader; null when it is empty or unreadable. */
export function calendarDay(value: unknown, hasTime: boolean | null | undefined, timezone?: Timezone): string | null {
  const date = new Date(wallClockOf(value, hasTime, timezone));
  const year = date.getUTCFullYear();
  if (!(year >= 0 && year <= 9999)) return null;
  const twoDigits = (part: number) => (part < 10 ? `0${part}` : part);
  return `${String(year).padStart(4, '0')}-${twoDigits(date.getUTCMonth() + 1)}-${twoDigits(date.getUTCDate())}`;
}

/** The day that a date without a time stands for. */
export const dayOf = (value: unknown, timezone?: Timezone): string | null => calendarDay(value, false, timezone);

/** When a date value begins for the reader: a time is itself, a day begins at the reader's own midnight. */
export function instantOf(value: unknown, hasTime: boolean | null | undefined, timezone?: Timezone): number {
  return hasTime ? toInstant(value, timezone) : fromWallClock(wallClockOf(value, false, timezone), timezone);
}

/** The first instant of a "YYYY-MM-DD" day in the zone: what is stored for that day. */
export const startOfDay = (day: string, timezone?: Timezone): number => toInstant(day, timezone);
