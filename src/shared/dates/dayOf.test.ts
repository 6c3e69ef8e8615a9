import { expect, test } from 'vitest';
import { hasDateChanged, isDayDate, toDayDate } from './dayDates';
import { calendarDay, dayOf, instantOf, startOfDay } from './dayOf';

const zones = ['Pacific/Honolulu', 'America/New_York', 'America/Santiago', 'Europe/Berlin', 'Pacific/Auckland'];

test.each(['2026-01-02', '2026-03-29', '2026-09-06'])('%s is the same day whoever writes and reads it', day => {
  for (const writer of zones) {
    const stored = new Date(startOfDay(day, writer)).toISOString();
    expect(zones.map(reader => dayOf(stored, reader))).toEqual(zones.map(() => day));
    expect(zones.map(reader => instantOf(stored, false, reader))).toEqual(zones.map(zone => startOfDay(day, zone)));
  }
});

test.each([
  ['2026-01-01T10:00:00.000Z', false, 'Pacific/Kiritimati', '2026-01-02'],
  ['2026-01-01T11:00:00.000Z', false, 'Pacific/Pago_Pago', '2026-01-01'],
  ['2026-01-01T23:00:00.000Z', true, 'America/New_York', '2026-01-01'],
  ['soon', false, 'UTC', null],
  [undefined, true, 'UTC', null],
])('%s, with time %s, lies in %s on %s', (value, hasTime, zone, day) => {
  expect(calendarDay(value, hasTime, zone)).toBe(day);
});

test('day texts are strict, and taken from the local day', () => {
  const texts = ['2024-02-29', '2026-02-29', '2026-2-1', '2026-02-01T00:00', '', 20260201];
  expect(texts.filter(isDayDate)).toEqual(['2024-02-29']);
  expect(toDayDate('2026-01-01T23:30:00Z')).toEqual(new Date('2026-01-02T00:00Z'));
});

test.each([
  [null, '', undefined, false],
  [null, '2026-01-01', undefined, true],
  ['2026-01-01T00:10', '2026-01-01T23:50', undefined, true],
  ['2026-01-01T00:10', '2026-01-01T23:50', 'day', false],
] as const)('from %s to %s by %s is a change: %s', (first, second, unit, expected) => {
  expect(hasDateChanged(first, second, unit)).toBe(expected);
});
