import { calendarDaysOf } from '@/shared/dates/calendarDaysOf';
import { getSortByValueEntriesInCalendar } from '@/shared/dates/entryDates';
import { startInstant } from '@/shared/dates/entryInstants';
import { getUniqueKeyForVirtualOccurrence, isVirtualOccurrence } from '@/shared/entries/isVirtualOccurrence';
import type { Element } from '@/shared/records/element';
import type { Entry, Occurrence } from '@/shared/records/entry';
import type { Day } from './calendarDays';

/** An entry with the days that it covers, the last one included. */
export interface TimeSpan {
  key: string;
  entry: Entry;
  dateElement: Element;
  first: Day;
  last: Day;
  /** The spans of one day are sorted by the first of these numbers, then by the second, and so on. */
  order: readonly number[];
}

/** Occurrences that are not stored get a new uuid with every answer, so their key is made from rule and sequence. */
export const keyOfEntry = (entry: Entry): string =>
  isVirtualOccurrence(entry)
    ? getUniqueKeyForVirtualOccurrence({ occurrence: entry.occurrence as Occurrence })
    : entry.uuid;

/** Null for an entry without a date. */
export function timeSpanOf(entry: Entry, dateElement: Element): TimeSpan | null {
  const days = calendarDaysOf(entry, dateElement);
  if (!days) return null;
  const lengthOrder = getSortByValueEntriesInCalendar({ listEntry: entry, listElement: dateElement });
  return {
    key: keyOfEntry(entry),
    entry,
    dateElement,
    ...days,
    order: [startInstant(entry, dateElement), lengthOrder, Number(entry.sortOrder)],
  };
}
