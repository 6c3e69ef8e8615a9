import { expect, test } from 'vitest';
import { makeElement } from '@/shared/testing/records';
import type { Entry } from '@/shared/records/entry';
import { dayOfKey } from './calendarDays';
import { layOutWeek } from './layOutWeek';
import { timeSpanOf } from './TimeSpan';

const field = makeElement(1, 'Date');

/** The week from Monday, 4 May 2026: a line for each lane, a letter for each day's piece, a capital where it begins. */
function draw(entries: Record<string, { date: string; [value: string]: unknown }>): string[] {
  const spans = Object.entries(entries).map(([uuid, values]) => {
    const named = Object.entries(values).map(([key, value]) => [`${field.uuid}_${key}`, value]);
    return timeSpanOf({ uuid, sortOrder: 1, ...Object.fromEntries(named) } as unknown as Entry, field)!;
  });
  const days = layOutWeek(spans, dayOfKey('2026-05-04'), 2).map(({ pieces }) => pieces);
  const lanes = Math.max(...days.flatMap(pieces => pieces.map(({ lane }) => lane + 1)));
  return Array.from({ length: lanes }, (_, lane) =>
    days
      .map(pieces => pieces.find(piece => piece.lane === lane))
      .map(piece => (piece ? (piece.isFirst ? piece.span.key.toUpperCase() : piece.span.key) : '.'))
      .join(''),
  );
}

test.each([
  [
    'the longest of a day comes first, and all keep their lanes',
    { b: { date: '2026-05-04' }, a: { date: '2026-05-04', duration: '3 day' }, c: { date: '2026-05-05' } },
    ['Aaa....', 'BC.....'],
  ],
  [
    'a time comes before a whole day of the same midnight',
    { b: { date: '2026-05-04' }, a: { date: '2026-05-04', hasTime: true } },
    ['A......', 'B......'],
  ],
  [
    'an end date counts, however early it ends',
    { a: { date: '2026-05-08T18:00', endDate: '2026-05-10T12:00', hasTime: true } },
    ['....Aaa'],
  ],
  [
    'a night reaches into the next day',
    { a: { date: '2026-05-04T22:00', endDate: '2026-05-05T02:00', hasTime: true } },
    ['Aa.....'],
  ],
  ['two hours are one day', { a: { date: '2026-05-04T23:00', duration: '2 hour', hasTime: true } }, ['A......']],
  [
    'in the next week a span moves up, and what ended leaves no gap',
    {
      a: { date: '2026-05-01', duration: '2 day' },
      b: { date: '2026-05-02', duration: '4 day' },
      c: { date: '2026-05-05' },
    },
    ['bb.....', '.C.....'],
  ],
  [
    'of three that begin on a day, two are shown',
    { a: { date: '2026-05-04' }, b: { date: '2026-05-04' }, c: { date: '2026-05-04' }, d: { date: '2026-05-05' } },
    ['AD.....', 'B......'],
  ],
  ['a day written in New York', { a: { date: '2026-05-06T04:00:00.000Z' } }, ['..A....']],
])('%s', (_, entries, lanes) => {
  expect(draw(entries)).toEqual(lanes);
});
