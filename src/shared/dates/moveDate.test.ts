import { expect, test } from 'vitest';
import type { EntryValues } from '../records/entry';
import { moveDate, type DateMove } from './moveDate';

const newYork = 'America/New_York';
const cleared = { date: null, hasTime: false, endDate: null, duration: null };

/** Times without a zone are New York's. */
const cases: [name: string, value: EntryValues, move: DateMove, expected: EntryValues | null][] = [
  [
    'a day written in Berlin is dropped on the 15th as a day',
    { date: '2026-03-12T23:00:00.000Z' },
    { toDay: '2026-03-15' },
    { date: '2026-03-15T04:00:00.000Z' },
  ],
  ['its own day changes nothing', { date: '2026-03-12T23:00:00.000Z' }, { toDay: '2026-03-13' }, null],
  [
    'a time stays on the clock when the clocks change',
    { date: '2026-03-07T09:30', hasTime: true, duration: '2 hour' },
    { days: 1 },
    { date: '2026-03-08T13:30:00.000Z' },
  ],
  [
    'an end on the same day goes along',
    { date: '2026-03-10T09:00', endDate: '2026-03-10T17:00', hasTime: true },
    { days: 7 },
    { date: '2026-03-17T13:00:00.000Z', endDate: '2026-03-17T21:00:00.000Z' },
  ],
  [
    'an entry without a date gets a day, and no end from long ago',
    { endDate: '2020-01-01', duration: '3 day' },
    { toDay: '2026-01-05' },
    { date: '2026-01-05T05:00:00.000Z', hasTime: false, endDate: null },
  ],
  ['nothing moves without a date', {}, { days: 3 }, null],
  ['no day', { date: '2026-01-05' }, { toDay: 'soon' }, null],
  ['clearing', { date: '2026-01-05', duration: '3 day' }, 'clear', cleared],

  ['a longer duration', { date: '2026-01-05', duration: '3 day' }, { endDays: 2 }, { duration: '5 day' }],
  [
    'an earlier start',
    { date: '2026-01-05', duration: '3 day' },
    { startDays: -1 },
    { date: '2026-01-04T05:00:00.000Z', duration: '4 day' },
  ],
  ['no shorter than a day', { date: '2026-01-05', duration: '3 day' }, { endDays: -9 }, { duration: null }],
  ['a single day cannot be shortened', { date: '2026-01-05' }, { startDays: 1 }, null],
  [
    'a later end date',
    { date: '2026-01-05', endDate: '2026-01-07' },
    { endDays: 1 },
    { endDate: '2026-01-08T05:00:00.000Z' },
  ],
  [
    'a second day for an end on the day of the start',
    { date: '2026-01-05T09:00', endDate: '2026-01-05T17:00', hasTime: true },
    { endDays: 1 },
    { endDate: '2026-01-06T22:00:00.000Z' },
  ],
  [
    'the same at its start',
    { date: '2026-01-05T09:00', endDate: '2026-01-05T17:00', hasTime: true },
    { startDays: -1 },
    { date: '2026-01-04T14:00:00.000Z' },
  ],
  [
    'a second day although the stored end lies before the start',
    { date: '2026-01-05', endDate: '2025-12-30' },
    { endDays: 1 },
    { endDate: '2026-01-06T05:00:00.000Z' },
  ],
  [
    'back to the day of the start, where the time of the end stays',
    { date: '2026-01-05T09:00', endDate: '2026-01-07T17:00', hasTime: true },
    { endDays: -5 },
    { endDate: '2026-01-05T22:00:00.000Z' },
  ],
  [
    'no end before the start on the same day',
    { date: '2026-01-05T22:00', endDate: '2026-01-06T02:00', hasTime: true },
    { endDays: -1 },
    { endDate: null },
  ],
  [
    'the start up to the end date, which a single day does not need',
    { date: '2026-01-05', endDate: '2026-01-07' },
    { startDays: 5 },
    { date: '2026-01-07T05:00:00.000Z', endDate: null },
  ],
  [
    'the duration decides where both are stored',
    { date: '2026-01-05', endDate: '2026-01-07', duration: '1 week' },
    { endDays: 1 },
    { duration: '8 day' },
  ],
];

test.each(cases)('%s', (_, value, move, expected) => {
  const named = (values: EntryValues) =>
    Object.fromEntries(Object.entries(values).map(([name, each]) => [`f_${name}`, each]));
  const result = moveDate({ listEntry: named(value), listElement: { uuid: 'f' }, timezone: newYork }, move);
  expect(result).toEqual(expected && named(expected));
});
