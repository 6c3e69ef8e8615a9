import { expect, test } from 'vitest';
import { formatDuration, getOffsetBetweenDates, normalizeDurationString, splitDurationString } from './durations';

test.each([
  ['- 1 day', '-1 day'],
  ['--3 weeks', '3 week'],
  ['in 2 Days!', '2 day'],
  ['1M', '1 month'],
  ['1 m', '1 minute'],
  ['4 H', '4 hour'],
  ['5 MS', '5 millisecond'],
  ['1 q', ''],
  ['1 mo', ''],
  ['123', ''],
  ['forever', ''],
  [5, ''],
])('%j reads as %j', (text, expected) => {
  expect(normalizeDurationString(text)).toBe(expected);
});

test('zero has no sign', () => {
  expect(splitDurationString('-0 days')).toEqual([0, 'day']);
});

test.each([
  [10_080, 'minutes', '1 week'],
  [-1440, 'minute', '-1 day'],
  [120, 'minute', '2 hour'],
  [90, 'minute', '90 minute'],
  [0.5, 'minute', '1 minute'],
  [20, 'second', '0 minute'],
  [NaN, 'day', '0 minute'],
  [12, 'month', '1 year'],
  [1, 'month', '30 day'],
  [365, 'day', '365 day'],
])('%d %s are written %s', (value, unit, expected) => {
  expect(formatDuration(value, unit)).toBe(expected);
});

test('the offset between two dates reads both in the same zone', () => {
  expect(getOffsetBetweenDates('2026-07-01T09:00', '2026-07-01T12:00:59')).toBe('-3 hour');
  expect(getOffsetBetweenDates(null, '2026-07-01')).toBe('0 minute');
});
