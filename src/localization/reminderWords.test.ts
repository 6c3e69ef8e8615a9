import { beforeAll, expect, test } from 'vitest';
import { getDurationDisplayString } from './durationWords';
import { getReminderClassNames, getReminderDisplayString, getReminderTemplateString } from './reminderWords';
import { loadLaterTexts } from './textTables';

const now = Date.parse('2026-03-10T15:00:00+01:00');

beforeAll(() => loadLaterTexts());

test.each([
  ['1 day', '1 day', '1 day in advance'],
  ['-1 day', '-1 days', '1 day later'],
  ['2 week', '2 weeks', '2 weeks in advance'],
  ['0 minute', '0 minutes', '0 minutes in advance'],
  ['-3 hours', '-3 hours', '3 hours later'],
  ['2 month', '2 months', '2 months in advance'],
])('"%s" in words', (offset, asDuration, asOffset) => {
  expect(getDurationDisplayString(offset)).toBe(asDuration);
  expect(getReminderDisplayString({ offset })).toBe(`Remind me ${asOffset}`);
  expect(getReminderTemplateString({ offset })).toBe(`Default reminder set to ${asOffset}`);
});

test.each([
  [{ alarmDate: '2026-03-09T08:00:00Z', checked_at: '2026-03-09T09:00:00Z' }, ['voxnik-reminder--checked']],
  [{ alarmDate: '2026-03-09T08:00:00Z' }, ['voxnik-reminder--overdue']],
  [{ alarmDate: '2026-03-11T08:00:00Z', isPostponement: true }, ['voxnik-reminder--overdue']],
  [{ alarmDate: '2026-03-11T08:00:00Z' }, []],
  [{ alarmDate: null }, []],
])('the mark of the reminder %o', (values, marks) => {
  const reminder = { checked_at: null, isPostponement: false, ...values };
  expect(getReminderClassNames({ reminder, now })).toEqual(marks);
});
