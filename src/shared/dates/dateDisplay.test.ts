import { expect, test } from 'vitest';
import { getDateDisplayString } from './dateDisplay';

const berlinFriday = '2026-01-01T23:00:00.000Z';

test.each([
  [{ startDate: null }, undefined],
  [{ startDate: 'soon' }, ''],
  [{ timeOnly: true, duration: '1 day' }, ''],
  [{}, 'Fri 02.01.'],
  [{ duration: '1 day' }, 'Fri 02.01. for 1 day'],
  [{ duration: '-1 day' }, 'Fri 02.01. for -1 days'],
  [{ duration: '8 day', describeDuration: () => '(8 дней)' }, 'Fri 02.01. (8 дней)'],
  [{ endDate: '2026-01-03T23:00Z', duration: '5 day' }, 'Fri 02.01. - Sun 04.01.'],
  [{ hasTime: true, endDate: '2026-01-02T04:00Z' }, 'Thu 01.01. 18:00 - 23:00'],
  [{ hasTime: true, timeOnly: true, endDate: '2026-01-02T05:00Z' }, '18:00 - Fri 02.01. 00:00'],
])('%j reads %j in New York', (date, expected) => {
  const userSettings = { dateFormat: 'ddd DD.MM.', timeFormat: 'HH:mm' };
  const text = getDateDisplayString({ startDate: berlinFriday, timezone: 'America/New_York', userSettings, ...date });
  expect(text).toBe(expected);
});
