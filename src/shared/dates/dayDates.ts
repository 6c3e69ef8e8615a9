import { calendarDay } from './dayOf';
import { startOf, toInstant, type DateInput, type TimeUnit, type Timezone } from './zonedTime';

/** Whether the value is a "YYYY-MM-DD" text of a day that exists. */
export const isDayDate = (value: unknown): value is string =>
  typeof value === 'string' && calendarDay(value, true, 'UTC') === value;

/** The day on which an instant lies, by default today; the empty text for an unreadable one. */
export const toDayString = (date: DateInput = Date.now(), timezone?: Timezone): string =>
  calendarDay(date, true, timezone) ?? '';

/** 00:00 UTC of the day. */
export const fromDayString = (text: string): Date => new Date(toInstant(text.slice(0, 10), 'UTC'));

export const toDayDate = (date?: DateInput, timezone?: Timezone): Date => fromDayString(toDayString(date, timezone));

/** Two unreadable dates are the same; an absent one is now. */
export function hasDateChanged(
  first: DateInput,
  second: DateInput,
  unit: TimeUnit = 'millisecond',
  timezone?: Timezone,
): boolean {
  const now = Date.now();
  const periodOf = (date: DateInput = now) => startOf(toInstant(date, timezone), unit, timezone);
  return !Object.is(periodOf(first), periodOf(second));
}
