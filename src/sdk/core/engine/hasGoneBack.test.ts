/*
 * Tries `hasGoneBack` with a single moment against short lists of server starts.
 */
import { expect, test } from 'vitest';
import { hasGoneBack } from './hasGoneBack';

const time = (minute: number) => `2026-01-15T12:${minute}:00.000Z`;
/**
 * Turns 'a10 b20' into starts a and b, whose `after` is 12:10 and 12:20. Minutes need two digits,
 * since the times are compared as text.
 */
const starts = (text: string) => text.split(' ').map(each => ({ name: each[0]!, after: time(Number(each.slice(1))) }));

test.each([
  ['nothing has happened', 'a10 b20', 'b', 25, false],
  ['the server was restarted', 'a10 b20 c25 d30', 'b', 25, false],
  ['an earlier copy was put back', 'a10 c18', 'b', 25, true],
  ['a copy of the running server was put back', 'a10 b20 c22', 'b', 25, true],
  ['the copy holds all that the device has seen', 'a10 b20 c27', 'b', 25, false],
  ['the same copy was put back twice', 'a10 d18', 'c', 18, true],
])('%s', (_, all, start, minute, expected) => {
  expect(hasGoneBack([{ start, time: time(minute) }], starts(all))).toBe(expected);
});
