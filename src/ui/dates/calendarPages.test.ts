import { expect, test } from 'vitest';
import { cursorAfter, rowsAround } from './calendarPages';

const dayOf = (wall: number | undefined) => wall && new Date(wall).toISOString().slice(0, 10);

test.each([
  ['2027-01-08', 1, '2026-12-28', '2027-02-07'],
  ['2027-01-08', 0, '2026-12-27', '2027-02-06'],
  ['2027-03-31', 1, '2027-03-01', '2027-04-11'],
])('the page of %s, with weeks from weekday %i', (day, weekStart, from, to) => {
  const cells = rowsAround(Date.parse(day), 'days', weekStart).flat();
  expect([cells.length, dayOf(cells[0]), dayOf(cells.at(-1))]).toEqual([42, from, to]);
});

test.each([
  ['days', 'ArrowRight', '2027-02-01'],
  ['days', 'ArrowUp', '2027-01-24'],
  ['days', 'PageDown', '2027-02-28'],
  ['days', 'Shift+PageUp', '2026-01-31'],
  ['days', 'Home', '2027-01-25'],
  ['days', 'End', '2027-01-31'],
  ['days', 'Enter', undefined],
  ['months', 'ArrowDown', '2027-04-30'],
  ['months', 'End', '2027-03-01'],
  ['months', 'PageDown', '2028-01-31'],
] as const)('among %s, %s leads from 31 January 2027 to %s', (viewMode, keys, expected) => {
  const key = { key: keys.replace('Shift+', ''), shiftKey: keys.startsWith('Shift') };
  expect(dayOf(cursorAfter(key, Date.parse('2027-01-31'), viewMode, 1))).toBe(expected);
});
