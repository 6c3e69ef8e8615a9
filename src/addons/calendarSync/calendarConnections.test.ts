import { expect, test, vi } from 'vitest';
import { getFormattedFromDate } from './calendarConnections';

test.each([
  ['from-today', undefined, '2026-07-15T00:00:00'],
  ['from-year', undefined, '2026-01-01T00:00:00'],
  ['custom', '2025-03-04T17:00:00', '2025-03-04T00:00:00'],
  ['custom', undefined, '2026-07-15T00:00:00'],
] as const)('%s of %s begins at %s on this device', (mode, customDate, begin) => {
  vi.useFakeTimers({ now: new Date('2026-07-15T13:30:00') });
  const fromDate = getFormattedFromDate(mode, customDate);
  vi.useRealTimers();
  expect(fromDate).toMatch(new RegExp(`^${begin}[+-]\\d\\d:\\d\\d$`));
  expect(Date.parse(fromDate!)).toBe(new Date(begin).getTime());
});

test('all events have no beginning', () => expect(getFormattedFromDate('all', '2025-03-04')).toBeNull());
