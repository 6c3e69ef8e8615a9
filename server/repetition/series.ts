import { recurrence } from '@/shared/constants/recurrence';
import { createRRule } from '@/shared/dates/createRRule';
import { instantOf } from '@/shared/dates/dayOf';
import { startInstant } from '@/shared/dates/entryInstants';
import { DAY, fromWallClock, toWallClock } from '@/shared/dates/zonedTime';
import { copyOfValues } from '@/shared/entries/copyOfValues';
import type { ListSchema } from '@/shared/entries/listSchema';
import type { Element } from '@/shared/records/element';
import { type Entry, valueKey, valueOf } from '@/shared/records/entry';
import type { RecurrenceRule } from '@/shared/records/schedule';
import { isoTime } from '../core/Clock';

/** A position in a series, counted from 1, and when it begins. */
export interface Slot {
  sequence: number;
  start: number;
  /** What the series plans. The zone's clocks show the same at `start`, unless they skip that time. */
  wallClock: number;
}

export const slotBeginning = (rule: RecurrenceRule, sequence: number, start: number): Slot => ({
  sequence,
  start,
  wallClock: toWallClock(start, rule.timezone),
});

const slotPlanned = (rule: RecurrenceRule, sequence: number, wallClock: number): Slot => ({
  sequence,
  start: fromWallClock(wallClock, rule.timezone),
  wallClock,
});

/**
 * What the rest of a series is counted from: for a rule on schedule its start, for a task rule the date of the given
 * task, wherever that was moved. Null when the task has none.
 */
export function originOf(rule: RecurrenceRule, element: Element, task = rule.template as Entry): Slot | null {
  if (rule.type === recurrence.types.auto) return slotBeginning(rule, 1, Date.parse(rule.dateTimeStart));
  const start = startInstant(task, element, rule.timezone);
  if (!task.occurrence || Number.isNaN(start)) return null;
  const { sequence, skippedTime } = task.occurrence;
  const planned = skippedTime === undefined ? null : slotPlanned(rule, sequence, skippedTime);
  return planned?.start === start ? planned : slotBeginning(rule, sequence, start);
}

/** The origin counts as an occurrence whether or not it fits the pattern, so `count` is applied here. */
const wallClocksFrom = (rule: RecurrenceRule, { wallClock }: Slot) =>
  createRRule({ ...rule, count: null, dateTimeStart: wallClock, timezone: 'UTC' });

const isWithinCount = (rule: RecurrenceRule, { sequence }: Pick<Slot, 'sequence'>) =>
  sequence <= (rule.count ?? Infinity);

/** The positions after the origin that begin by `until`. No zone's clocks are a whole day ahead. */
export const slotsUpTo = (rule: RecurrenceRule, origin: Slot, until: number): Slot[] =>
  wallClocksFrom(rule, origin)
    .between(origin.wallClock + 1, until + DAY, true)
    .map((date, index) => slotPlanned(rule, origin.sequence + 1 + index, date.getTime()))
    .filter(slot => slot.start <= until && isWithinCount(rule, slot));

/** Null when the series has no such position after the origin. */
export function slotAt(rule: RecurrenceRule, origin: Slot, sequence: number): Slot | null {
  if (sequence <= origin.sequence || !isWithinCount(rule, { sequence })) return null;
  const dates = wallClocksFrom(rule, origin);
  const beginsWithOrigin = (dates.at(0)?.getTime() ?? Infinity) <= origin.wallClock;
  const date = dates.at(sequence - origin.sequence - (beginsWithOrigin ? 0 : 1));
  return date && slotPlanned(rule, sequence, date.getTime());
}

/** The values of a series' entry that begins at `start`: those of `from`, open, unticked and just as long. */
export function valuesOfOccurrence(
  schema: ListSchema,
  rule: RecurrenceRule,
  element: Element,
  from: Entry,
  start: number,
) {
  const { timezone } = rule;
  const { taskData } = schema;
  const values = copyOfValues(schema, from);
  const end = instantOf(valueOf(from, element, 'endDate'), valueOf(from, element, 'hasTime'), timezone);
  const length = toWallClock(end, timezone) - toWallClock(startInstant(from, element, timezone), timezone);
  return {
    ...values,
    ...(taskData && { [taskData.listElementKey]: taskData.todo ? [taskData.todo.id] : [] }),
    [valueKey(element, 'date')]: isoTime(start),
    [valueKey(element, 'endDate')]: Number.isNaN(length)
      ? null
      : isoTime(fromWallClock(toWallClock(start, timezone) + length, timezone)),
    checklists: values.checklists.map(checklist => ({
      ...checklist,
      items: checklist.items.map(item => ({ ...item, checked: false })),
    })),
  };
}
