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
