import { expect, test } from 'vitest';
import { createRRule, type Repetition } from './createRRule';
import { formatDate } from './dateDisplay';

const timezone = 'America/New_York';
const mondayEvening = { frequency: 'weekly', dateTimeStart: '2026-03-03T01:00:00.000Z', timezone };

test.each<[Partial<Repetition>, string[]]>([
  [{ byDay: [{ weekday: 'MO' }], count: 3 }, ['03-02', '03-09', '03-16']],
  [{ interval: 2, byDay: [{ weekday: 'MO' }, { weekday: 'FR' }], until: '2026-03-16' }, ['03-02', '03-06', '03-16']],
  [{ frequency: 'DAILY', dateTimeStart: '2026-03-28T20:00', until: '2026-03-30' }, ['03-28', '03-29', '03-30']],
  [{ frequency: 'monthly', byDay: [{ weekday: 'FR', nth: -1 }], count: 2 }, ['03-27', '04-24']],
  [{ frequency: 'monthly', byDay: [], byMonthDay: [31], count: 2 }, ['03-31', '05-31']],
  [{ frequency: 'yearly' }, ['03-02']],
  [{ frequency: 'secondly' }, []],
  [{ interval: -1 }, []],
  [{ dateTimeStart: null }, []],
  [{ dateTimeStart: '0026-03-02' }, []],
  [{ dateTimeStart: '9999-03-02' }, []],
  [{ until: 'never' }, []],
  [{ frequency: 'monthly', byDay: [{ weekday: 'FR', nth: 40 }] }, []],
])('%j falls on %j, always at 20:00', (rule, days) => {
  const occurrences = createRRule({ ...mondayEvening, ...rule }).between('2026-01-01', '2027-01-01');
  expect(occurrences.map(date => formatDate(date, 'MM-DD HH:mm', timezone))).toEqual(days.map(day => `${day} 20:00`));
});

test('an occurrence at a bound counts only when asked for', () => {
  const rule = createRRule({ ...mondayEvening, count: 3 });
  const [first, second, last] = ['03T01', '10T00', '17T00'].map(time => new Date(`2026-03-${time}:00Z`));
  expect([rule.after(second), rule.after(second, true), rule.after(last)]).toEqual([last, second, null]);
  expect([rule.before(second), rule.before(second, true), rule.before(first)]).toEqual([first, second, null]);
  expect([rule.between(first, last), rule.between(first, last, true)]).toEqual([[second], [first, second, last]]);
  expect([rule.at(0), rule.at(2), rule.at(3), rule.at(-1)]).toEqual([first, last, null, null]);
});

test('an unreadable bound does not search an endless series', () => {
  const rule = createRRule(mondayEvening);
  expect([rule.after(null), rule.before('x'), rule.between('2026-01-01', '')]).toEqual([null, null, []]);
});
