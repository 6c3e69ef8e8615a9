import { expect, test } from 'vitest';
import { dateTimeFilterModi as modi } from '../constants/filters';
import { startOfTheWeekValues } from '../constants/formats';
import { buildDateRange } from './buildDateRange';

const newYork = { timezone: 'America/New_York' };
const fromMonday = { ...newYork, settings: { startOfTheWeek: startOfTheWeekValues.MONDAY } };

test.each([
  ['TODAY', undefined, '2026-03-08T23:30Z', '2026-03-08T00:00Z', '2026-03-09T00:00Z'],
  ['TOMORROW', newYork, '2026-03-08T04:30Z', '2026-03-08T00:00-05:00', '2026-03-09T00:00-04:00'],
  ['YESTERDAY', newYork, '2026-03-09T04:30Z', '2026-03-08T00:00-05:00', '2026-03-09T00:00-04:00'],
  ['THIS_WEEK', newYork, '2026-03-08T18:00Z', '2026-03-08T00:00-05:00', '2026-03-15T00:00-04:00'],
  ['THIS_WEEK', fromMonday, '2026-03-08T18:00Z', '2026-03-02T00:00-05:00', '2026-03-09T00:00-04:00'],
  ['LAST_MONTH', undefined, '2026-03-31T12:00Z', '2026-02-01', '2026-03-01'],
  ['NEXT_MONTH', undefined, '2026-01-31T12:00Z', '2026-02-01', '2026-03-01'],
  ['NEXT_YEAR', newYork, '2026-01-01T02:00Z', '2026-01-01T00:00-05:00', '2027-01-01T00:00-05:00'],
] as const)('%s for %j at %s', (mode, user, now, from, next) => {
  const range = buildDateRange({ dateFilterType: modi[mode], user, now, dateFrom: '2000-01-01' });
  expect(range).toEqual({ from: Date.parse(from), to: Date.parse(next) - 1 });
});

test("a custom range is read in the user's zone, and open where it is unreadable", () => {
  const range = buildDateRange({ dateFilterType: modi.CUSTOM, user: newYork, dateFrom: 'x', dateTo: '2026-07-01' });
  expect(range).toEqual({ from: null, to: Date.parse('2026-07-01T04:00Z') });
});
