import { beforeAll, expect, test } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { signInWith } from '@/localization/testing/signInWith';
import { calendarDay } from '@/shared/dates/dayOf';
import type { Element } from '@/shared/records/element';
import type { EntryValues } from '@/shared/records/entry';
import type { RecurrencePattern, RecurrenceRule } from '@/shared/records/schedule';
import { Scope } from '@/shell/Scope';
import { createRuleDraft, type RuleDraft } from './createRuleDraft';
import { newestOfSeries, nextOccurrenceOf } from './nextOccurrenceOf';
import { stringifyRecurreceRule } from './stringifyRecurreceRule';

beforeAll(async () => {
  signInWith({});
  await loadLaterTexts();
});

const element = { uuid: 'due' } as Element;
/** From Monday, 19 March 2040, which in UTC begins on the Sunday. */
const weekly = {
  type: 'task',
  frequency: 'weekly',
  interval: 1,
  dateTimeStart: '2040-03-18T23:00:00.000Z',
  timezone: 'Europe/Berlin',
} as const;

test.each<[Partial<RecurrencePattern>, string]>([
  [{}, 'Weekly on Monday'],
  [{ interval: 2, byDay: [{ weekday: 'FR' }, { weekday: 'SU' }] }, 'Every 2 weeks on Friday, Sunday'],
  [{ frequency: 'DAILY', interval: 3, count: 5 }, 'Every 3 days, 5 times'],
  [{ frequency: 'YEARLY', until: '2042-03-01' }, 'Annually, until Mar 1, 2042'],
  [{ count: 1 }, 'Once'],
  [{ until: 'soon' }, 'Invalid recurrence rule'],
  [{ frequency: undefined }, 'Invalid recurrence rule'],
])('the rule %j reads "%s"', (changes, text) => {
  expect(stringifyRecurreceRule({ ...weekly, ...changes })).toBe(text);
});

test.each<[Partial<RuleDraft>, object | null]>([
  [{}, { frequency: 'WEEKLY', byDay: [{ weekday: 'MO' }] }],
  [{ weekdays: ['FR', 'TU'] }, { frequency: 'WEEKLY', byDay: [{ weekday: 'TU' }, { weekday: 'FR' }] }],
  [{ frequency: 'monthly' }, { frequency: 'MONTHLY', byMonthDay: [19] }],
  [
    { frequency: 'monthly', monthMode: 'last', monthWeekday: 'FR' },
    { frequency: 'MONTHLY', byDay: [{ weekday: 'FR', nth: -1 }] },
  ],
  [
    { frequency: 'daily', endMode: 'on', occurrences: '' },
    { frequency: 'DAILY', until: '2040-03-26' },
  ],
  [
    { frequency: 'yearly', endMode: 'after', interval: '2' },
    { frequency: 'YEARLY', count: 10, interval: 2 },
  ],
  [{ weekdays: [] }, null],
  [{ interval: '1.5' }, null],
  [{ interval: '10001' }, null],
  [{ endMode: 'after', occurrences: '0' }, null],
])('the choices %j make the rule %j', (choices, expected) => {
  const edit = createRuleDraft(new Scope(), { entry: { due_date: weekly.dateTimeStart }, element, ruleType: 'task' });
  edit.change(choices);
  const always = { type: 'task', interval: 1, dateTimeStart: expect.any(String), timezone: expect.any(String) };
  expect(edit.rule()).toEqual(expected && { ...always, ...expected });
});

const task = (sequence: number, due_date: string | null) => ({ due_date, occurrence: { ruleId: 1, sequence } });

test.each<[string, Partial<RecurrenceRule>, EntryValues, string | null]>([
  ['a task counts from its date, over the change of clocks', {}, task(1, weekly.dateTimeStart), '2040-03-26'],
  ['an unsaved date counts', { template: task(1, weekly.dateTimeStart) }, task(1, '2040-03-21'), '2040-03-28'],
  ['an earlier task leaves it to the newest', { template: task(2, '2040-04-02') }, task(1, null), '2040-04-09'],
  ['a task without a date counts from today', {}, task(1, null), '2040-05-09'],
  ['the last but one has a next', { count: 5 }, task(4, '2040-04-09'), '2040-04-16'],
  ['the last has none', { count: 5 }, task(5, '2040-04-16'), null],
  ['a rule on schedule counts from now', { type: 'auto' }, task(1, null), '2040-05-07'],
  ['and may be over', { type: 'auto', count: 2 }, task(1, null), null],
])('the next occurrence: %s', (_, changes, entry, day) => {
  const rule = { ...weekly, ...changes } as RecurrenceRule;
  const next = nextOccurrenceOf(rule, newestOfSeries(rule, entry), element, Date.parse('2040-05-02T10:00Z'));
  expect(next && calendarDay(next, true, rule.timezone)).toBe(day);
});
