/*
 * All zone arithmetic. An instant is a number of milliseconds since 1970, NaN when unreadable. A wall clock is such a
 * number too, whose UTC fields read what the zone's clocks show. Without a zone the device's counts.
 */
import { zoneOffset } from './zoneOffset';

export { isTimezone } from './zoneOffset';

export type Timezone = string | null | undefined;

/** An ISO 8601 text, an instant, a `Date` or a `Dayjs`. */
export type DateInput = string | number | { valueOf(): number } | null | undefined;

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

export const millisecondsIn = { millisecond: 1, second: 1000, minute: MINUTE, hour: HOUR, day: DAY, week: 7 * DAY };
export const monthsIn = { month: 1, quarter: 3, year: 12 };

export type TimeUnit = keyof typeof millisecondsIn | keyof typeof monthsIn;

export const isCountedInMonths = (unit: TimeUnit): unit is keyof typeof monthsIn => unit in monthsIn;

const isElapsedTime = (unit: TimeUnit) => !isCountedInMonths(unit) && millisecondsIn[unit] < DAY;

const remainder = (value: number, divisor: number) => ((value % divisor) + divisor) % divisor;

export const deviceTimezone = (): string => new Intl.DateTimeFormat().resolvedOptions().timeZone ?? 'UTC';

export const toWallClock = (instant: number, timezone?: Timezone): number => instant + zoneOffset(instant, timezone);

/** A time that the clocks show twice is the earlier one; a time that they skip moves on by the gap. */
export function fromWallClock(wall: number, timezone?: Timezone): number {
  const before = zoneOffset(wall - DAY, timezone);
  const after = zoneOffset(wall + DAY, timezone);
  if (before === after || zoneOffset(wall - before, timezone) === before) return wall - before;
  return zoneOffset(wall - after, timezone) === after ? wall - after : wall - before;
}

const ISO_TEXT = /^(\d{4}-\d\d-\d\d)(?:[T ](\d\d:\d\d(?::\d\d(?:\.\d+)?)?) ?(?:(Z)|([+-]\d\d):?(\d\d)?)?)?$/;

/** The form of `toISOString`, in which dates are stored. Such texts compare as their instants do. */
export const isStoredForm = (text: string) => text.length === 24 && text[10] === 'T' && text[23] === 'Z';

/** A text without an offset is a wall-clock time of the zone. Absent and null values are unreadable. */
export function toInstant(value: unknown, timezone?: Timezone): number {
  if (typeof value !== 'string') {
    const instant: unknown = typeof value?.valueOf === 'function' ? value.valueOf() : NaN;
    return typeof instant === 'number' ? instant : NaN;
  }
  if (isStoredForm(value)) return Date.parse(value);

  const [, day, time = '00:00', utc, offsetHours, offsetMinutes = '00'] = ISO_TEXT.exec(value) ?? [];
  if (!day) return NaN;
  if (offsetHours) return Date.parse(`${day}T${time}${offsetHours}:${offsetMinutes}`);
  const wall = Date.parse(`${day}T${time}Z`);
  return utc ? wall : fromWallClock(wall, timezone);
}

function addToWallClock(wall: number, amount: number, unit: TimeUnit): number {
  if (!isCountedInMonths(unit)) return wall + amount * millisecondsIn[unit];
  const date = new Date(wall);
  const dayOfMonth = date.getUTCDate();
  date.setUTCMonth(date.getUTCMonth() + amount * monthsIn[unit] + 1, 0);
  return date.setUTCDate(Math.min(dayOfMonth, date.getUTCDate()));
}

function startOfWallClock(wall: number, unit: TimeUnit, weekStart: number): number {
  if (unit !== 'week' && !isCountedInMonths(unit)) return wall - remainder(wall, millisecondsIn[unit]);
  const day = new Date(wall - remainder(wall, DAY));
  if (unit === 'week') return day.getTime() - remainder(day.getUTCDay() - weekStart, 7) * DAY;
  return day.setUTCMonth(day.getUTCMonth() - (day.getUTCMonth() % monthsIn[unit]), 1);
}

/** Days and longer units keep the time on the clock, months also the day, cut to the month's last. */
export function addTime(instant: number, amount: number, unit: TimeUnit, timezone?: Timezone): number {
  if (amount === 0) return instant;
  if (isElapsedTime(unit)) return addToWallClock(instant, amount, unit);
  return fromWallClock(addToWallClock(toWallClock(instant, timezone), amount, unit), timezone);
}

/** `weekStart` is 0 for Sunday, 1 for Monday. */
export function startOf(instant: number, unit: TimeUnit, timezone?: Timezone, weekStart = 0): number {
  const wall = toWallClock(instant, timezone);
  const start = startOfWallClock(wall, unit, weekStart);
  return isElapsedTime(unit) ? instant - (wall - start) : fromWallClock(start, timezone);
}

/** The last millisecond of the unit. */
export function endOf(instant: number, unit: TimeUnit, timezone?: Timezone, weekStart = 0): number {
  const wall = toWallClock(instant, timezone);
  const next = addToWallClock(startOfWallClock(wall, unit, weekStart), 1, unit);
  return (isElapsedTime(unit) ? instant + (next - wall) : fromWallClock(next, timezone)) - 1;
}

function wholeMonthsBetween(earlier: number, later: number): number {
  const [from, to] = [new Date(earlier), new Date(later)];
  const months = (to.getUTCFullYear() - from.getUTCFullYear()) * 12 + to.getUTCMonth() - from.getUTCMonth();
  return addToWallClock(earlier, months, 'month') > later ? months - 1 : months;
}

/** `end` minus `start` in whole units, cut toward zero. A clock change neither adds nor removes a day. */
export function diffTime(end: number, start: number, unit: TimeUnit, timezone?: Timezone): number {
  const [to, from] = isElapsedTime(unit) ? [end, start] : [toWallClock(end, timezone), toWallClock(start, timezone)];
  const units = isCountedInMonths(unit)
    ? (to < from ? -wholeMonthsBetween(to, from) : wholeMonthsBetween(from, to)) / monthsIn[unit]
    : (to - from) / millisecondsIn[unit];
  // Adding zero turns -0 into 0.
  return Math.trunc(units) + 0;
}
