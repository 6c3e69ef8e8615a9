import type { DependencyTag, EntryValues } from '../records/entry';
import { valueOf } from '../records/entry';
import { dayjs, type Dayjs } from './dayjs';
import { unitOf } from './durations';
import { endInstant, startInstant } from './entryInstants';
import { addTime, diffTime, startOf, type Timezone } from './zonedTime';

export interface DateValue {
  listEntry: EntryValues;
  listElement: { uuid: string };
  timezone?: Timezone;
}

export const getEndDate = ({ listEntry, listElement, timezone }: DateValue): Dayjs =>
  dayjs(endInstant(listEntry, listElement, timezone));

export function getDurationDiff({ listEntry, listElement, timezone, unit = 'ms' }: DateValue & { unit?: string }) {
  const start = startInstant(listEntry, listElement, timezone);
  return diffTime(endInstant(listEntry, listElement, timezone), start, unitOf(unit) ?? 'millisecond', timezone);
}

export const isAllDay = ({ listEntry, listElement }: DateValue): boolean =>
  !valueOf(listEntry, listElement, 'hasTime') && valueOf(listEntry, listElement, 'endDate') != null;

/**
 * For outside scripts, which rely on it: the midnights of the first and the last day, without the end date. The app
 * itself counts with `daySpanOf`, in which the end date is a day of the entry.
 */
export function getTimeSpanInDays(value: DateValue): { start: Dayjs; end: Dayjs } | { start: null; end: null } {
  const { listEntry, listElement, timezone } = value;
  const start = startOf(startInstant(listEntry, listElement, timezone), 'day', timezone);
  if (Number.isNaN(start)) return { start: null, end: null };
  const days = getDurationDiff({ ...value, unit: 'day' });
  return { start: dayjs(start), end: dayjs(days > 1 ? addTime(start, days - 1, 'day', timezone) : start) };
}

/** Orders the entries of a day: longer spans first, then those with a time, then the rest. */
export function getSortByValueEntriesInCalendar(value: DateValue): number {
  const days = getDurationDiff({ ...value, unit: 'day' });
  if (days > 0) return -days;
  return valueOf(value.listEntry, value.listElement, 'hasTime') ? 0 : 1;
}

export const getDefaultDependencyTag = () => ({ type: 'sf', lag: '0 day', text: '' }) satisfies DependencyTag;

export const getMinDiffForDependencyType = (type: string): number => (type === 'ss' || type === 'ff' ? 0 : 1);
