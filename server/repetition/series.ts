import { recurrence } from '@/shared/constants/recurrence';
import { createRRule } from '@/shared/dates/createRRule';
import { instantOf } from '@/shared/dates/dayOf';
import { startInstant } from '@/shared/dates/entryInstants';
import { DAY, fromWallClock, toWallClock } from '@/shared/dates/zonedTime';
import { copyOfValues } from '@/shared/entries/copyOfValues';
import type { ListSchema } from '@/shared/entries/listSchema';
import type { Element } from '@/shared/records/element';
import { type Entry, valueKey, valueOf } from '@/shared/records/entry';
import type { RecurrencePattern, RecurrenceRule } from '@/shared/records/schedule';
import { isoTime } from '../core/Clock';

/** A position in a series, counted from 1, and when it begins. */
export interface Slot {
  sequence: number;
  start: number;
  /** What the series plans. The zone's clocks show the same at `start`, unless they skip that time. */
  wallClock: number;
}

export const slotBeginning = (rule: RecurrencePattern, sequence: number, start: number): Slot => ({
  sequence,
  start,
  wallClock: toWallClock(start, rule.timezone),
});

const slotPlanned = (rule: RecurrencePattern, sequence: number, wallClock: number): Slot => ({
  sequence,
  start: fromWallClock(wallClock, rule.timezone),
  wallClock,
});

export const firstSlot = (rule: RecurrencePattern): Slot => slotBeginning(rule, 1, Date.parse(rule.dateTimeStart));

/**
 * What the rest of a series is counted from: for a rule on schedule the last position that it has passed, for a task
 * rule the date of the given task, wherever that was moved. Null when the task has none.
 */
export function originOf(
  rule: RecurrenceRule & { passed: Slot | null },
  element: Element,
  task = rule.template as Entry,
): Slot | null {
  if (rule.type === recurrence.types.auto) return rule.passed ?? firstSlot(rule);
  const start = startInstant(task, element, rule.timezone);
  if (!task.occurrence || Number.isNaN(start)) return null;
  const { sequence, skippedTime } = task.occurrence;
  const planned = skippedTime === undefined ? null : slotPlanned(rule, sequence, skippedTime);
  return planned?.start === start ? planned : slotBeginning(rule, sequence, start);
}

/** The origin counts as an occurrence whether or not it fits the pattern, so the rule's `count` is applied here. */
const wallClocksFrom = (rule: RecurrencePattern, { wallClock }: Slot, count: number | null = null) =>
  createRRule({ ...rule, count, dateTimeStart: wallClock, timezone: 'UTC' });

const isWithinCount = (rule: RecurrencePattern, { sequence }: Pick<Slot, 'sequence'>) =>
  sequence <= (rule.count ?? Infinity);

/** The positions after the origin that begin by `until`, at least `most` if there are as many. */
export const slotsUpTo = (rule: RecurrencePattern, origin: Slot, until: number, most?: number): Slot[] =>
  // The first may be the origin itself, and no zone's clocks are a whole day ahead.
  wallClocksFrom(rule, origin, most && most + 2)
    .between(origin.wallClock + 1, until + DAY, true)
    .map((date, index) => slotPlanned(rule, origin.sequence + 1 + index, date.getTime()))
    .filter(slot => slot.start <= until && isWithinCount(rule, slot));

/** Null when the series has no such position after the origin. */
export function slotAt(rule: RecurrencePattern, origin: Slot, sequence: number): Slot | null {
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
