import type { IsoTime } from './base';
import type { EntryValues } from './entry';

export type Weekday = 'SU' | 'MO' | 'TU' | 'WE' | 'TH' | 'FR' | 'SA';

/** When something repeats. Its times are wall-clock times of `timezone`. */
export interface RecurrencePattern {
  interval: number;
  /** Daily, weekly, monthly or yearly, in any letter case. */
  frequency: string;
  dateTimeStart: IsoTime;
  /** `auto` repeats on schedule, `task` when the last one is done. */
  type: 'auto' | 'task';
  byDay?: { weekday: Weekday; nth?: number | null }[] | null;
  byMonthDay?: number[] | null;
  count?: number | null;
  /** "YYYY-MM-DD", that day included. */
  until?: string | null;
  timezone: string;
}

export interface RecurrenceRule extends RecurrencePattern {
  id: number;
  listId: number;
  elementId: number;
  entryId: number;
  /** The entry that the next occurrence is made from. */
  template: EntryValues;
  updated_at: IsoTime;
  deprecated_at: IsoTime | null;
}

export interface Reminder {
  id?: number;
  uuid: string;
  userId: number;
  listId: number;
  entryId: number;
  /** Null for a reminder at a fixed time. */
  elementId: number | null;
  /** A duration before the field's date; negative for after it. */
  offset: string | null;
  alarmDate: IsoTime | null;
  checked_at: IsoTime | null;
  isPostponement: boolean;
  updated_at?: IsoTime;
}

/** A reminder with what its toast shows. */
export interface DueReminder extends Reminder {
  title: string;
  date: IsoTime | null;
  appTypes: string[];
  listShortId: string;
  listEntryShortId: string;
}

export interface ReminderTemplate {
  uuid: string;
  offset: string;
  listId: number;
  elementId: number;
  userId: number;
}
