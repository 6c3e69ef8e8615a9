import { valueKey, type EntryValues } from '@/shared/records/entry';
import type { DateEditResult } from './DateEditResult';

/** Converts a date into the values that an entry stores. */
export const dateValuesOf = (element: { uuid: string }, date: Omit<DateEditResult, 'reminder'>): EntryValues => ({
  [valueKey(element, 'date')]: date.date,
  [valueKey(element, 'hasTime')]: date.hasTime,
  [valueKey(element, 'endDate')]: date.endDate,
  [valueKey(element, 'duration')]: date.duration,
});
