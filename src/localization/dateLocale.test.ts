import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { dateLocale, dateLocaleDurationHumanized, dateLocaleHumanized, timeLocale } from './dateLocale';
import { filesize } from './filesize';
import { signInWith } from './testing/signInWith';
import { loadLaterTexts } from './textTables';

beforeAll(async () => {
  await loadLaterTexts();
  signInWith({ dateFormat: 'DD.MM.YYYY', timeFormat: 'HH:mm' });
  // The clocks go forward in the following night.
  vi.useFakeTimers({ now: new Date('2026-03-28T23:30') });
});
afterAll(() => vi.useRealTimers());

test.each([
  [timeLocale, '2026-03-28T08:00:00.000Z', undefined, '09:00'],
  [dateLocale, '2026-03-28T09:00', undefined, '28.03.2026 09:00'],
  [dateLocale, 'soon', undefined, ''],
  [dateLocaleHumanized, null, undefined, ''],
  [dateLocaleHumanized, '2026-03-29T00:10', undefined, 'Tomorrow 00:10'],
  [dateLocaleHumanized, '2026-03-30T00:10', false, 'in 2 days'],
  [dateLocaleHumanized, '2026-03-27T00:10', false, 'Yesterday'],
  [dateLocaleHumanized, '2026-04-04T23:00', undefined, 'in 7 days 23:00'],
  [dateLocaleHumanized, '2026-03-18T09:00', undefined, '18.03.2026 09:00'],
  [dateLocaleDurationHumanized, '2026-03-28T21:30', undefined, 'Today'],
  [dateLocaleDurationHumanized, '2026-03-28T21:30', true, '2 hours ago'],
  [dateLocaleDurationHumanized, '2026-03-29T09:00', undefined, 'Tomorrow 09:00'],
  [dateLocaleDurationHumanized, '2026-03-18T23:30', false, '10 days ago'],
])('%o of %s, time shown: %s', (write, date, isTimeShown, text) => expect(write(date, isTimeShown)).toBe(text));

test.each([
  [999_999, '1000.0 kB'],
  ['1000', '1.0 kB'],
  [0.5, '0 B'],
  ['big', '-'],
])('a file of %s bytes', (size, text) => expect(filesize(size)).toBe(text));
