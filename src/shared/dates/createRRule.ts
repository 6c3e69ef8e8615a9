import { RRule, Weekday } from 'rrule';
import type { RecurrencePattern } from '../records/schedule';
import { DAY, endOf, fromWallClock, toInstant, toWallClock, type DateInput } from './zonedTime';

export interface Repetition extends Pick<RecurrencePattern, 'frequency' | 'byDay' | 'byMonthDay' | 'count'> {
  interval?: number;
  dateTimeStart: DateInput;
  until?: DateInput;
  timezone?: string | null;
}

/** Dates given as texts without an offset are UTC. The answers are instants: show them in the rule's zone. */
export interface Occurrences {
  after(date: DateInput, inclusive?: boolean): Date | null;
  before(date: DateInput, inclusive?: boolean): Date | null;
  between(from: DateInput, to: DateInput, inclusive?: boolean): Date[];
  /** The occurrence at a position in the series, the first at 0. */
  at(index: number): Date | null;
}

const frequencies = new Map([
  ['DAILY', RRule.DAILY],
  ['WEEKLY', RRule.WEEKLY],
  ['MONTHLY', RRule.MONTHLY],
  ['YEARLY', RRule.YEARLY],
]);

const weekdayCodes = ['MO', 'TU', 'WE', 'TH', 'FR', 'SA', 'SU'];

const EARLIEST_START = Date.UTC(1900, 0, 1);

/**
 * The library gives up a search only in the year 9999, which takes seconds for a rule that never matches. The calendar
 * repeats every 400 years (146,097 days), so it computes 7,600 years ahead, and every series ends with 2399.
 */
const CALENDAR_SHIFT = 19 * 146_097 * DAY;

const isWholeUpTo = (value: number, limit: number) =>
  Number.isInteger(value) && value !== 0 && Math.abs(value) <= limit;

/**
 * The library computes on UTC fields, so it is fed the zone's wall clock and knows no zone itself. Null for a rule
 * that makes no sense, on which it would throw or never return.
 */
function wallClockRule(rule: Repetition, timezone: string): RRule | null {
  const freq = frequencies.get(rule.frequency?.toUpperCase());
  const interval = rule.interval ?? 1;
  const start = toWallClock(toInstant(rule.dateTimeStart, timezone), timezone);
  const until = rule.until ? toWallClock(toInstant(rule.until, timezone), timezone) : null;
  const days = rule.byDay ?? [];
  const monthDays = rule.byMonthDay ?? [];
  const weeksInPeriod = freq === RRule.YEARLY ? 53 : 5;

  const makesSense =
    Number.isInteger(interval) &&
    interval > 0 &&
    start >= EARLIEST_START &&
    !Number.isNaN(until) &&
    (rule.count ?? 1) > 0 &&
    days.every(({ weekday, nth }) => weekdayCodes.includes(weekday) && (!nth || isWholeUpTo(nth, weeksInPeriod))) &&
    monthDays.every(day => isWholeUpTo(day, 31));
  if (freq === undefined || !makesSense) return null;

  const options = {
    freq,
    interval,
    dtstart: new Date(Math.floor(start / 1000) * 1000 + CALENDAR_SHIFT),
    until: until === null ? null : new Date(endOf(until, 'day', 'UTC') + CALENDAR_SHIFT),
    count: rule.count ?? null,
    byweekday: days.length
      ? days.map(day => new Weekday(weekdayCodes.indexOf(day.weekday), day.nth || undefined))
      : null,
    bymonthday: monthDays.length ? [...monthDays] : null,
  };
  return new RRule(options, true);
}

/** "Every Monday 20:00" stays Monday 20:00 in the rule's zone. A rule that makes no sense has no occurrences. */
export function createRRule(rule: Repetition): Occurrences {
  const timezone = rule.timezone || 'UTC';
  const series = wallClockRule(rule, timezone);

  /** The occurrences from the first on, up to the one that `isLast` accepts. */
  function walk(isLast: (instant: number, index: number) => boolean): number[] {
    const instants: number[] = [];
    series?.all((wall, index) => {
      const instant = fromWallClock(wall.getTime() - CALENDAR_SHIFT, timezone);
      instants.push(instant);
      return !isLast(instant, index);
    });
    return instants;
  }

  const read = (date: DateInput = Date.now()) => toInstant(date, 'UTC');
  // Instants are whole milliseconds, so an exclusive bound is an inclusive one next to it.
  const lowest = (date: DateInput, inclusive?: boolean) => read(date) + (inclusive ? 0 : 1);
  const highest = (date: DateInput, inclusive?: boolean) => read(date) - (inclusive ? 0 : 1);
  // Negated, so that an unreadable bound ends the walk at once.
  const walkTo = (bound: number) => walk(instant => !(instant < bound));
  const toDate = (instant: number | undefined) => (instant === undefined ? null : new Date(instant));

  return {
    after(date, inclusive) {
      const first = lowest(date, inclusive);
      return toDate(walkTo(first).find(instant => instant >= first));
    },
    before(date, inclusive) {
      const last = highest(date, inclusive);
      return toDate(walkTo(last).findLast(instant => instant <= last));
    },
    between(from, to, inclusive) {
      const [first, last] = [lowest(from, inclusive), highest(to, inclusive)];
      return walkTo(last)
        .filter(instant => instant >= first && instant <= last)
        .map(instant => new Date(instant));
    },
    at: index => toDate(walk((_, position) => !(position < index))[index]),
  };
}
