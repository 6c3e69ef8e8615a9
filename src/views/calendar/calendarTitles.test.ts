import 'dayjs/locale/de';
import 'dayjs/locale/ko';
import 'dayjs/locale/pt-br';
import 'dayjs/locale/zh-tw';
import { expect, onTestFinished, test } from 'vitest';
import { formatDate } from '@/shared/dates/dateDisplay';
import { dayjs } from '@/shared/dates/dayjs';
import { createMonthTitle, createWeekTitle } from './calendarTitles';

test.each([
  ['en', 'June 2026', '15. - 21. June', '9:20 AM'],
  ['de', 'Juni 2026', '15. - 21. Juni', '9:20 AM'],
  ['pt-br', 'junho 2026', '15\u2009–\u200921 de junho', '9:20 AM'],
  ['ko', '2026년 6월', '6월 15일~21일', '오전 9:20'],
  ['zh-tw', '2026年6月', '6/15至6/21', '上午 9:20'],
])('"%s" has its own order of months, days and hours', (locale, month, week, time) => {
  dayjs.locale(locale);
  onTestFinished(() => void dayjs.locale('en'));
  const monday = Date.UTC(2026, 5, 15);
  expect(createMonthTitle(monday, false)).toBe(month);
  expect(createWeekTitle(monday, false)).toBe(week);
  expect(createWeekTitle(Date.UTC(2026, 11, 28), true)).not.toMatch(/202/);
  expect(formatDate('2026-06-15T09:20:00Z', 'h:mm A', 'UTC')).toBe(time);
});
