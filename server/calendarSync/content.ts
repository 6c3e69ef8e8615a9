/* What an entry and an event have in common, so that each can be compared with what it held before. */
import { textTypes } from '@/shared/constants/formats';
import { startOfDay } from '@/shared/dates/dayOf';
import { dayOfNumber, daySpanOf } from '@/shared/dates/daySpan';
import { endInstant, startInstant } from '@/shared/dates/entryInstants';
import { DAY, type Timezone } from '@/shared/dates/zonedTime';
import type { Element } from '@/shared/records/element';
import { type EntryValues, valueKey, valueOf } from '@/shared/records/entry';
import { textLimits } from '@/shared/text/textLimits';
import { isoTime } from '../core/Clock';
import type { CalendarEvent } from './googleCalendar';

export interface Content {
  title: string;
  description: string;
  /**
   * Start and end. Either both are days ("2026-03-01/2026-03-02", the last one included) or both are moments. Empty
   * without a date.
   */
  time: string;
}

export interface SyncedFields {
  title: Element;
  date: Element;
  description?: Element;
  /** The timezone of the connection's person, whose days count. */
  timezone: Timezone;
}

export const contentParts = ['title', 'description', 'time'] as const;

/** The service takes no more. */
const LONGEST_DESCRIPTION = 8192;
const LONGEST_TITLE = 1024;

const dayAfter = (day: string, days: number) => isoTime(Date.parse(day) + days * DAY).slice(0, 10);
export const isDay = (time: string | undefined): time is string => time?.length === 10;

export function contentOfEvent({ summary = '', description = '', start, end }: CalendarEvent): Content {
  const span =
    start?.date && end?.date
      ? [start.date, dayAfter(end.date, -1)]
      : [start?.dateTime, end?.dateTime].flatMap(time => (time ? [isoTime(Date.parse(time))] : []));
  return { title: summary, description, time: span.join('/') };
}

function timeOf(entry: EntryValues, { date, timezone }: SyncedFields): string {
  const start = startInstant(entry, date, timezone);
  if (Number.isNaN(start)) return '';
  if (valueOf(entry, date, 'hasTime')) {
    const end = endInstant(entry, date, timezone);
    return `${isoTime(start)}/${isoTime(end > start ? end : start)}`;
  }
  const days = daySpanOf(entry, date, timezone)!;
  const first = dayOfNumber(days.start);
  return `${first}/${dayAfter(first, days.end - days.start)}`;
}

export const contentOfEntry = (entry: EntryValues, fields: SyncedFields): Content => ({
  title: valueOf(entry, fields.title, 'text') ?? '',
  description: (fields.description && valueOf(entry, fields.description, 'text')) ?? '',
  time: timeOf(entry, fields),
});

export function eventOfContent({ title, description, time }: Partial<Content>): Omit<CalendarEvent, 'id'> {
  const event: Omit<CalendarEvent, 'id'> = {};
  if (title !== undefined) event.summary = title.slice(0, LONGEST_TITLE);
  if (description !== undefined) event.description = description.slice(0, LONGEST_DESCRIPTION);
  const [start, end] = time?.split('/') ?? [];
  if (!start || !end) return event;
  // An event has either days or moments. In a change, null removes the other form.
  if (isDay(start))
    return { ...event, start: { date: start, dateTime: null }, end: { date: dayAfter(end, 1), dateTime: null } };
  return { ...event, start: { dateTime: start, date: null }, end: { dateTime: end, date: null } };
}

/** The values that give an entry this content. A duration stays one while the length is the same. */
export function valuesOfContent(
  { title, description, time }: Partial<Content>,
  fields: SyncedFields,
  entry: EntryValues = {},
): EntryValues {
  const values: EntryValues = {};
  if (title !== undefined) values[valueKey(fields.title, 'text')] = title.slice(0, textLimits.text);
  if (description !== undefined && fields.description) {
    values[valueKey(fields.description, 'text')] = description.slice(0, textLimits.text);
    const isMarkup = /<\/?[a-z][^<>]*>/i.test(description);
    values[valueKey(fields.description, 'textType')] = isMarkup ? textTypes.HTML : textTypes.PLAIN;
  }
  const [start, end] = time?.split('/') ?? [];
  if (!start || !end) return values;
  const stored = (text: string) => (isDay(text) ? isoTime(startOfDay(text, fields.timezone)) : text);
  Object.assign(values, {
    [valueKey(fields.date, 'date')]: stored(start),
    [valueKey(fields.date, 'hasTime')]: !isDay(start),
  });
  if (timeOf({ ...entry, ...values }, fields) === time) return values;
  return {
    ...values,
    [valueKey(fields.date, 'endDate')]: end === start ? null : stored(end),
    [valueKey(fields.date, 'duration')]: null,
  };
}
