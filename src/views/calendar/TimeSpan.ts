import { getDurationDiff, getSortByValueEntriesInCalendar } from '@/shared/dates/entryDates';
import { endInstant, startInstant } from '@/shared/dates/entryInstants';
import { DAY } from '@/shared/dates/zonedTime';
import { getUniqueKeyForVirtualOccurrence, isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
import type { Element } from '@/shared/records/element';
import { valueOf, type Entry, type Occurrence } from '@/shared/records/entry';
import { dayAt, type Day } from './calendarDays';

/** An entry with the days that it covers, the last one included. */
export interface TimeSpan {
  key: string;
  entry: Entry;
  dateElement: Element;
  first: Day;
  last: Day;
  /** Those of a day are ordered by these, one after the other. */
  order: readonly number[];
}

/** The next answer gives a shown occurrence another uuid. */
export const keyOfEntry = (entry: Entry): string =>
  isVirtualOccurrence(entry)
    ? getUniqueKeyForVirtualOccurrence({ occurrence: entry.occurrence as Occurrence })
    : entry.uuid;

/** Null for an entry without a date. */
export function timeSpanOf(entry: Entry, dateElement: Element): TimeSpan | null {
  const value = { listEntry: entry, listElement: dateElement };
  const start = startInstant(entry, dateElement);
  if (Number.isNaN(start)) return null;
  const first = dayAt(start);
  const hasEndDate = !valueOf(entry, dateElement, 'duration') && valueOf(entry, dateElement, 'endDate') != null;
  // An end date is a day of the entry, however early it ends there. A duration of three days covers three.
  const last = hasEndDate
    ? dayAt(endInstant(entry, dateElement))
    : first + (getDurationDiff({ ...value, unit: 'day' }) - 1) * DAY;
  return {
    key: keyOfEntry(entry),
    entry,
    dateElement,
    first,
    last: Math.max(first, last || 0),
    order: [start, getSortByValueEntriesInCalendar(value), Number(entry.sortOrder)],
  };
}
