import { expect, test } from 'vitest';
import { getEndDate, getSortByValueEntriesInCalendar, getTimeSpanInDays } from './entryDates';

test.each([
  [{ f_date: '2026-03-28', f_duration: '2 day', f_endDate: '2026-05-01' }, '30 00:00', '28-29', -2],
  [{ f_date: '2026-03-01', f_endDate: '2026-03-04' }, '04 00:00', '1-3', -3],
  [{ f_date: '2026-03-01', f_duration: 'abc', f_endDate: '2026-03-04' }, '01 00:00', '1-1', 1],
  [{ f_date: '2026-03-01T22:00', f_hasTime: true, f_duration: '3 hour' }, '02 01:00', '1-1', 0],
  [{ f_date: '2026-03-01T11:00:00.000Z', f_duration: '1 day' }, '03 00:00', '2-2', -1],
  [{ f_date: null }, 'Invalid Date', 'undefined-undefined', 1],
])('%j ends on %s and covers the days %s', (listEntry, end, days, rank) => {
  const value = { listEntry, listElement: { uuid: 'f' } };
  const span = getTimeSpanInDays(value);
  expect(getEndDate(value).format('DD HH:mm')).toBe(end);
  expect(`${span.start?.date()}-${span.end?.date()}`).toBe(days);
  expect(getSortByValueEntriesInCalendar(value)).toBe(rank);
});
