import { recurrence } from '@/shared/constants/recurrence';
import { createRRule } from '@/shared/dates/createRRule';
import { startInstant } from '@/shared/dates/entryInstants';
import { startOf } from '@/shared/dates/zonedTime';
import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { RecurrenceRule } from '@/shared/records/schedule';

const sequenceOf = (entry: Partial<Entry> | undefined) => entry?.occurrence?.sequence ?? 0;

/** What the next entry is made from. The entry at hand may have changes that the rule's copy of it lacks. */
export const newestOfSeries = ({ template }: RecurrenceRule, entry: EntryValues): EntryValues =>
  sequenceOf(template) > sequenceOf(entry) ? template : entry;

/**
 * Null when the series is over. As on the server, a task rule counts from the date of its newest task, and from today
 * where that has none.
 */
export function nextOccurrenceOf(
  rule: RecurrenceRule,
  newest: EntryValues,
  element: Element,
  now: number,
): Date | null {
  if (rule.type !== recurrence.types.task) return createRRule(rule).after(now);
  if (!newest.occurrence || sequenceOf(newest) >= (rule.count ?? Infinity)) return null;
  const date = startInstant(newest, element, rule.timezone);
  const dateTimeStart = Number.isNaN(date) ? startOf(now, 'day', rule.timezone) : date;
  return createRRule({ ...rule, count: null, dateTimeStart }).after(dateTimeStart);
}
