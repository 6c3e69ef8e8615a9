import { expect, test } from 'vitest';
import { dayOfNumber, daySpanOf } from './daySpan';

const timezone = 'America/New_York';

/** Times without a zone are New York's. */
test.each([
  ['an end date is the last day', { f_date: '2026-03-02', f_endDate: '2026-03-05' }, '02 05'],
  ['written in Berlin', { f_date: '2026-03-01T23:00:00.000Z', f_endDate: '2026-03-04T23:00:00.000Z' }, '02 05'],
  ['over a change of the clocks', { f_date: '2026-03-06', f_endDate: '2026-03-09' }, '06 09'],
  ['with a night', { f_date: '2026-03-02T22:00', f_endDate: '2026-03-03T02:00', f_hasTime: true }, '02 03'],
  ['on one day', { f_date: '2026-03-02T09:00', f_endDate: '2026-03-02T17:00', f_hasTime: true }, '02 02'],
  ['an end before the start does not count', { f_date: '2026-03-02', f_endDate: '2026-02-20' }, '02 02'],
  ['a duration is a number of days', { f_date: '2026-03-02', f_duration: '3 day' }, '02 04'],
  ['and decides over an end', { f_date: '2026-03-02', f_duration: '1 week', f_endDate: '2026-03-03' }, '02 08'],
  ['without either', { f_date: '2026-03-02T23:30', f_hasTime: true }, '02 02'],
  ['without a date', { f_endDate: '2026-03-05' }, null],
])('%s', (_, entry, days) => {
  const span = daySpanOf(entry, { uuid: 'f' }, timezone);
  expect(span && [span.start, span.end].map(day => dayOfNumber(day).slice(8)).join(' ')).toBe(days);
});
