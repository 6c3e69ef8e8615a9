import 'dayjs/locale/de';
import 'dayjs/locale/ko';
import { expect, onTestFinished, test } from 'vitest';
import { dayjs } from '@/shared/dates/dayjs';
import { dayNumberOf } from '@/shared/dates/daySpan';
import { sectionTitle } from './sectionTitle';

test.each([
  ['en', '2026-12-20', '20-26 Dec 2026'],
  ['en', '2026-12-27', '27 Dec - 2 Jan 2027'],
  ['de', '2026-06-29', '29 Juni - 5 Juli 2026'],
  ['ko', '2026-12-27', '2026년 12월 27일~2027년 1월 2일'],
])('in "%s", the week from %s names each of its months', (locale, first, title) => {
  dayjs.locale(locale);
  onTestFinished(() => void dayjs.locale('en'));
  expect(sectionTitle({ start: dayNumberOf(first), days: 7 }, 'week')).toBe(title);
});
