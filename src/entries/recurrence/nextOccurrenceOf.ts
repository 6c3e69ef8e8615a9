import { recurrence } from '@/shared/constants/recurrence';
import { createRRule } from '@/shared/dates/createRRule';
import { startInstant } from '@/shared/dates/entryInstants';
import { startOf } from '@/shared/dates/zonedTime';
import type { Element } from '@/shared/records/element';
import type { Entry, EntryValues } from '@/shared/records/entry';
import type { RecurrenceRule } from '@/shared/records/schedule';

const sequenceOf = (entry: Partial<Entry> | undefined) => entry?.occurrence?.sequence ?? 0;

/**
 * The values for the next entry of a series. The rule has a copy of them, but the given entry may contain later
 * changes.
 */
export const newestOfSeries = ({ template }: RecurrenceRule, entry: EntryValues): EntryValues =>
  sequenceOf(template) > sequenceOf(entry) ? template : entry;

/**
 * Null when the series has ended. A rule for tasks counts from the date of its newest task, or from today if that has
 * none, exactly as the server does.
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
