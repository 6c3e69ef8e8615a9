import { expect, test } from 'vitest';
import { HOUR, addTime, diffTime, endOf, fromWallClock, startOf, toInstant, toWallClock } from './zonedTime';

const at = Date.parse;
const BERLIN = 'Europe/Berlin';

test.each([BERLIN, 'America/Santiago', 'Australia/Lord_Howe', 'Asia/Kathmandu'])(
  'agrees with Intl all through a year in %s, and finds its way back',
  timeZone => {
    const clock = new Intl.DateTimeFormat('sv-SE', { timeZone, dateStyle: 'short', timeStyle: 'medium' });
    const wrong = [];
    for (let instant = at('2026-01-01'); instant < at('2027-01-01'); instant += HOUR) {
      const wall = at(`${clock.format(instant).replace(' ', 'T')}Z`);
      const back = fromWallClock(wall, timeZone);
      const isRight =
        toWallClock(instant, timeZone) === wall && toWallClock(back, timeZone) === wall && back <= instant;
      if (!isRight) wrong.push(new Date(instant));
    }
    expect(wrong).toEqual([]);
  },
);

test.each([
  ['2026-07-01', 'America/New_York', '2026-07-01T04:00Z'],
  ['2026-07-01 12:00', undefined, '2026-07-01T10:00Z'],
  ['2026-07-01T12:00:00+0530', BERLIN, '2026-07-01T06:30Z'],
  ['2026-07-01T12:00:00Z', BERLIN, '2026-07-01T12:00Z'],
  ['2026-03-29T02:30', BERLIN, '2026-03-29T01:30Z'],
  ['2026-10-25T02:30', BERLIN, '2026-10-25T00:30Z'],
  ['2026-07-01T12:00', 'Middle/Earth', '2026-07-01T12:00Z'],
  [new Date(0), BERLIN, '1970-01-01T00:00Z'],
])('reads %s in %s', (value, zone, expected) => {
  expect(toInstant(value, zone)).toBe(at(expected));
});

test.each([[null], [undefined], [''], ['task 1'], ['2026-13-01'], [{ valueOf: 1 }], [[]], [9e15]])(
  '%j is unreadable and throws nowhere',
  value => {
    expect(startOf(toInstant(value, BERLIN), 'month', BERLIN)).toBeNaN();
  },
);

test.each([
  ['2026-03-28T20:00+01:00', 1, 'day', '2026-03-29T20:00+02:00'],
  ['2026-03-28T20:00+01:00', 24, 'hour', '2026-03-29T21:00+02:00'],
  ['2026-10-26T20:00+01:00', -1, 'week', '2026-10-19T20:00+02:00'],
  ['2026-01-31T00:00+01:00', 1, 'month', '2026-02-28T00:00+01:00'],
  ['2026-11-15T09:00+01:00', -2, 'quarter', '2026-05-15T09:00+02:00'],
  ['2024-02-29T09:00+01:00', 1, 'year', '2025-02-28T09:00+01:00'],
] as const)('%s and %i %s', (start, amount, unit, end) => {
  expect(addTime(at(start), amount, unit, BERLIN)).toBe(at(end));
  expect(diffTime(at(end), at(start), unit, BERLIN)).toBe(amount);
  expect(Math.abs(diffTime(at(end) - Math.sign(amount), at(start), unit, BERLIN))).toBe(Math.abs(amount) - 1);
});

test.each([
  ['2026-09-06T12:00Z', 'day', 'America/Santiago', '2026-09-06T01:00-03:00', '2026-09-07T00:00-03:00'],
  ['2026-10-25T02:30+01:00', 'hour', BERLIN, '2026-10-25T02:00+01:00', '2026-10-25T03:00+01:00'],
  ['1969-05-31T12:00Z', 'quarter', 'UTC', '1969-04-01', '1969-07-01'],
] as const)('%s lies in its %s in %s', (instant, unit, zone, start, next) => {
  expect([startOf(at(instant), unit, zone), endOf(at(instant), unit, zone)]).toEqual([at(start), at(next) - 1]);
});
