// Apart from `entryDates`, so that filters bring no date library into the first page.
import { valueOf, type EntryValues } from '../records/entry';
import { instantOf } from './dayOf';
import { addDuration } from './durations';
import type { Timezone } from './zonedTime';

interface Field {
  uuid: string;
}

/** When the entry's date begins for the reader; NaN without one. */
export const startInstant = (entry: EntryValues, element: Field, timezone?: Timezone): number =>
  instantOf(valueOf(entry, element, 'date'), valueOf(entry, element, 'hasTime'), timezone);

/** A duration decides the end before an end date does; with neither, the end is the start. */
export function endInstant(entry: EntryValues, element: Field, timezone?: Timezone): number {
  const duration = valueOf(entry, element, 'duration');
  const endDate = valueOf(entry, element, 'endDate');
  if (!duration && endDate != null) return instantOf(endDate, valueOf(entry, element, 'hasTime'), timezone);
  return addDuration(startInstant(entry, element, timezone), duration, timezone);
}
