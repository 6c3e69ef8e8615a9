import { range } from 'es-toolkit';
import { expect, test } from 'vitest';
import { dateTimeFilterModi } from '../constants/filters';
import { HOUR } from '../dates/zonedTime';
import { valueKey } from '../records/entry';
import { makeElement, makeEntry } from '../testing/records';
import { compileDateTerm } from './compileDateTerm';

const due = makeElement(1, 'Date');

test.each(['Pacific/Kiritimati', 'UTC', 'Pacific/Pago_Pago'])(
  'in %s a stored date, whose text may decide, matches as it does when it is read',
  timezone => {
    const term = { dateType: dateTimeFilterModi.CUSTOM, dateFrom: '2026-03-05', dateTo: '2026-03-12' };
    const matches = compileDateTerm(term, due, { listElements: [due], currentUser: { timezone } }, () => {});
    const dates = range(17 * 24).map(hour => new Date(Date.UTC(2026, 2, 1) + hour * HOUR).toISOString());

    for (const [hasTime, duration] of [[true], [false], [false, '3 day']] as const) {
      const values = { [valueKey(due, 'hasTime')]: hasTime, [valueKey(due, 'duration')]: duration };
      const isMatch = (date: string) => matches(makeEntry(1, { ...values, [valueKey(due, 'date')]: date }));
      const read = dates.filter(date => isMatch(date.replace('.000', '')));
      expect(read).not.toEqual([]);
      expect(dates.filter(isMatch)).toEqual(read);
    }
  },
);

test.each([
  ['a day', { date: '2026-03-04' }, true],
  ['a whole day before it', { date: '2026-03-03', duration: '1 day' }, false],
  ['an evening that runs past midnight', { date: '2026-03-03T23:00', hasTime: true, duration: '2 hour' }, false],
  ['an end date on it', { date: '2026-03-02', endDate: '2026-03-04' }, true],
  [
    'an end date on it in the small hours',
    { date: '2026-03-03T23:00', hasTime: true, endDate: '2026-03-04T01:00' },
    true,
  ],
  ['an end date before it', { date: '2026-03-02', endDate: '2026-03-03' }, false],
])('by the days of a calendar, 4 March has %s: %j, %s', (_, values, isMatch) => {
  const term = { dateType: dateTimeFilterModi.CUSTOM, dateFrom: '2026-03-04', dateTo: '2026-03-04T23:59:59.999' };
  const scope = { listElements: [due], currentUser: { timezone: 'Europe/Berlin' } };
  const entry = makeEntry(
    1,
    Object.fromEntries(Object.entries(values).map(([name, value]) => [`${due.uuid}_${name}`, value])),
  );
  expect(compileDateTerm({ ...term, byCalendarDays: true }, due, scope, () => {})(entry)).toBe(isMatch);
});
