import { expect, test } from 'vitest';
import { dateFormats } from '@/shared/constants/formats';
import { formatDate } from '@/shared/dates/dateDisplay';
import { guessTime, readDay } from './readTyped';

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
