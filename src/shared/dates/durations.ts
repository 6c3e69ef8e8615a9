/* A duration is stored as a signed whole number, a blank and a singular unit: "2 day", "-1 week". */
import {
  DAY,
  MINUTE,
  addTime,
  diffTime,
  isCountedInMonths,
  millisecondsIn,
  monthsIn,
  toInstant,
  type DateInput,
  type TimeUnit,
  type Timezone,
} from './zonedTime';

const DAYS_IN_AVERAGE_MONTH = 146_097 / 4800;

/** The search for a duration takes quadratic time, and stored texts come from anybody. */
const MAX_DURATION_LENGTH = 200;

const shortUnits: Record<TimeUnit, string> = {
  year: 'y',
  quarter: 'Q',
  month: 'M',
  week: 'w',
  day: 'd',
  hour: 'h',
  minute: 'm',
  second: 's',
  millisecond: 'ms',
};

const units = Object.keys(shortUnits) as TimeUnit[];

const unitSpelled = (word: string) => units.find(unit => [unit, `${unit}s`, shortUnits[unit]].includes(word));

/** The unit of a singular, plural or short word. Letter case counts only where it tells "M" from "m". */
export const unitOf = (word: string): TimeUnit | undefined => unitSpelled(word) ?? unitSpelled(word.toLowerCase());

export function splitDurationString(text: unknown): [amount: number, unit: TimeUnit] | [] {
  if (typeof text !== 'string' || text.length > MAX_DURATION_LENGTH) return [];
  const [, signs = '', digits, word = ''] = /([-\s]*)(\d+)\s*(\w+)/.exec(text) ?? [];
  const unit = unitOf(word);
  if (!unit) return [];
  const isNegative = signs.replace(/\s/g, '').length % 2 === 1;
  return [isNegative ? 0 - Number(digits) : Number(digits), unit];
}

/** The stored form, or the empty text for what is no duration. */
export const normalizeDurationString = (text: unknown): string => splitDurationString(text).join(' ');

export function getPartOfDurationString(text: string | null | undefined, part: string): string {
  const [amount, unit] = splitDurationString(text);
  if (!text || !unit) return '';
  if (part === 'number') return String(amount);
  return part === 'unit' ? unit : text;
}

/** Moves an instant by a duration text, backward with `direction` -1. What is no duration moves nothing. */
export function addDuration(instant: number, duration: unknown, timezone?: Timezone, direction: 1 | -1 = 1): number {
  const [amount = 0, unit] = splitDurationString(duration);
  return unit ? addTime(instant, direction * amount, unit, timezone) : instant;
}

/** The duration in the largest unit in which it is whole. Months are never written: they become days. */
export function formatDuration(value: number, unitWord: string): string {
  const unit = unitOf(unitWord);
  if (!unit) return '0 minute';
  const months = isCountedInMonths(unit) ? value * monthsIn[unit] : NaN;
  const length = isCountedInMonths(unit)
    ? Math.round(months * DAYS_IN_AVERAGE_MONTH) * DAY
    : value * millisecondsIn[unit];
  if (!Number.isFinite(length) || Math.round(length / MINUTE) === 0) return '0 minute';
  if (months % monthsIn.year === 0) return `${months / monthsIn.year} year`;

  const written = (['week', 'day', 'hour'] as const).find(larger => length % millisecondsIn[larger] === 0) ?? 'minute';
  return `${Math.round(length / millisecondsIn[written])} ${written}`;
}

/** `from` minus `to` as a duration text; an absent date is now. */
export function getOffsetBetweenDates(from: DateInput, to: DateInput, timezone?: Timezone): string {
  const now = Date.now();
  const read = (date: DateInput = now) => toInstant(date, timezone);
  return formatDuration(diffTime(read(from), read(to), 'minute'), 'minute');
}
