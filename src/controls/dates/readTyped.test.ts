import 'dayjs/locale/ko';
import 'dayjs/locale/ru';
import 'dayjs/locale/zh-tw';
import { range } from 'es-toolkit';
import { expect, onTestFinished, test } from 'vitest';
import { dateFormats, timeFormats } from '@/shared/constants/formats';
import { formatDate } from '@/shared/dates/dateDisplay';
import { dayjs } from '@/shared/dates/dayjs';
import { DAY, MINUTE } from '@/shared/dates/zonedTime';
import { guessTime, readDay, readTime } from './readTyped';

test.each([
  ['DMY_DOT', '03.02.2027', '2027-02-03'],
  ['DMY_DOT', ' 3.2.2027', '2027-02-03'],
  ['DMY_SLASH', '03/02/2027', '2027-02-03'],
  ['MDY_SLASH', '03/02/2027', '2027-03-02'],
  ['MDY_SLASH', '03.02.2027', ''],
  ['MDY_SLASH', '13/02/2027', ''],
  ['DMY_DOT', '29.02.2027', ''],
  ['DMY_DOT', '00.02.2027', ''],
  ['DMY_DOT', '03.02.202', ''],
] as const)('%s reads "%s" as "%s"', (format, text, day) => {
  expect(formatDate(readDay(text, dateFormats[format]), 'YYYY-MM-DD', 'UTC')).toBe(day);
});

test.each([
  ['9', '09:00'],
  ['21', '21:00'],
  ['930', '09:30'],
  ['21.30', '21:30'],
  ['9pm', '21:00'],
  ['12:15 AM', '00:15'],
  ['12 p', '12:00'],
  ['13 pm', ''],
  ['24:00', ''],
  ['9:60', ''],
  ['soon', ''],
  ['', ''],
])('the time "%s" is taken for "%s"', (text, time) => {
  expect(formatDate(guessTime(text), 'HH:mm', 'UTC')).toBe(time);
});

test.each(['en', 'ko', 'ru', 'zh-tw'])('every time that is shown in "%s" is read back, on both clocks', locale => {
  dayjs.locale(locale);
  onTestFinished(() => void dayjs.locale('en'));
  for (const format of Object.values(timeFormats)) {
    const shown = (time: number) => formatDate(time, format, 'UTC');
    const misread = range(0, DAY, 30 * MINUTE).filter(time => readTime(shown(time), format) !== time);
    expect(misread.map(shown)).toEqual([]);
    expect(['', '9:', '25:00', '09:60', '9:30 soon'].filter(text => readTime(text, format) >= 0)).toEqual([]);
  }
});
