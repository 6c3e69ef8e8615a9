import { addDuration, splitDurationString } from '@/shared/dates/durations';
import { startInstant } from '@/shared/dates/entryInstants';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import type { IsoTime } from '@/shared/records/base';
import { type EntryValues, type SavedEntry, valueKey } from '@/shared/records/entry';
import type { DueReminder, Reminder, ReminderTemplate } from '@/shared/records/schedule';
import { users } from '../accounts/users';
import { isoTime } from '../core/Clock';
import type { Context } from '../core/Context';
import { table } from '../core/table';
import { isOfType, schemaOf } from '../fields/schemaOf';
import { appTypesOf } from '../notifications/notifications';
import { mayInList } from '../sharing/rights';

export interface ReminderRow extends Reminder {
  id: number;
  /** The alarm as it was set, whatever postponements followed. */
  plannedDate: IsoTime | null;
  hasFired: boolean;
}

export const reminders = table<ReminderRow, 'isPostponement' | 'hasFired'>('reminders');
export const reminderTemplates = table<ReminderTemplate & { id: number }>('reminderTemplates');

export const reminderRecord = ({ plannedDate: _, hasFired: __, ...reminder }: ReminderRow): Reminder => reminder;

export const duration = {
  type: 'string',
  customCheck: (text: string) => splitDurationString(text).length > 0,
} as const;

const lastInstant = Date.parse('9999-12-31T00:00:00Z');

/** Null for no time, and for one beyond the years in which times compare as texts. */
export const asTime = (instant: number): IsoTime | null =>
  instant >= 0 && instant <= lastInstant ? isoTime(instant) : null;

/** An open reminder that has yet to ring at this time. */
export const setFor = (alarmDate: IsoTime | null) => ({
  alarmDate,
  plannedDate: alarmDate,
  isPostponement: false,
  hasFired: false,
  checked_at: null,
});

type Relative = Pick<Reminder, 'userId' | 'elementId' | 'offset'>;

function dateOf(
  c: Context,
  { elementId }: Relative,
  entry: EntryValues & { listId: number },
  timezone: string,
): number {
  const field = schemaOf(c, entry.listId).elements.find(each => each.id === elementId);
  return field ? startInstant(entry, field, timezone) : NaN;
}

/** When a relative reminder rings, by its owner's clock; null while the entry has no date. */
export function alarmOf(c: Context, reminder: Relative, entry: SavedEntry): IsoTime | null {
  const { timezone } = users(c).get(reminder.userId);
  const date = dateOf(c, reminder, entry, timezone);
  return Number.isNaN(date) ? null : asTime(addDuration(date, reminder.offset, timezone, -1));
}

/** With the values of its state and dates. */
export type DueEntry = EntryValues & Pick<SavedEntry, 'listId' | 'shortId' | 'displayString' | 'deprecated_at'>;

/** The keys of all that is read of the entries of these lists. */
export const keysWhenDue = (c: Context, listIds: number[]): string[] => [
  'listId',
  'shortId',
  'displayString',
  'deprecated_at',
  ...listIds.flatMap(listId => {
    const { elements, taskData } = schemaOf(c, listId);
    const dates = elements.filter(field => isOfType(field, 'Date'));
    return [
      ...(taskData ? [taskData.listElementKey] : []),
      ...dates.flatMap(field => [valueKey(field, 'date'), valueKey(field, 'hasTime')]),
    ];
  }),
];

/** Not for a task that is done, in the trash, or no longer the person's to see. */
export function isDueFor(c: Context, userId: number, entry: DueEntry): boolean {
  const { list, taskData } = schemaOf(c, entry.listId);
  return !entry.deprecated_at && !isTaskDone(entry, taskData) && mayInList(c, userId, list, 'getListEntries');
}

/** With what its toast shows. */
export function dueReminder(c: Context, reminder: ReminderRow, entry: DueEntry): DueReminder {
  const { list } = schemaOf(c, entry.listId);
  return {
    ...reminderRecord(reminder),
    title: entry.displayString,
    date: asTime(dateOf(c, reminder, entry, users(c).get(reminder.userId).timezone)) ?? reminder.alarmDate,
    appTypes: appTypesOf(list),
    listShortId: list.shortId,
    listEntryShortId: entry.shortId,
  };
}
