import { expect, test } from 'vitest';
import { daysPulled, placeOfSpan, placePulled, type GrabbedEnd } from './barGeometry';
import { Timeline, type TimelineUnit } from './Timeline';

const timelineOf = (unit: TimelineUnit) => new Timeline({ unit, zoom: 0.5, weekStart: 1 }, 20_000);

test('a bar keeps a distance to the next day, and stays wide enough to be grabbed', () => {
  const days = timelineOf('day');
  expect(placeOfSpan({ start: days.start + 3, end: days.start + 3 }, days)).toEqual({ left: 1510, width: 480 });
  const months = timelineOf('month');
  expect(placeOfSpan({ start: months.start, end: months.start }, months)).toEqual({ left: 0, width: 30 });
});

const PER_DAY = 500 / 7;

test.each<[GrabbedEnd, way: number, days: number]>([
  ['both', 0.52, 1],
  ['both', -0.48, 0],
  ['start-date', -10 / PER_DAY, -1],
  ['start-date', 60 / PER_DAY, 0],
  ['start-date', 72 / PER_DAY, 1],
  ['start-date', 9, 2],
  ['end-date', 10 / PER_DAY, 1],
  ['end-date', -60 / PER_DAY, 0],
  ['end-date', -9, -2],
])('three days, pulled at %s by %f days, change by %i', (end, way, days) => {
  expect(daysPulled(end, way, { start: 10, end: 12 })).toBe(days);
});

test('the end that is not pulled stays where it is', () => {
  const place = { left: 100, width: 200 };
  expect(placePulled(place, 'start-date', -50)).toEqual({ left: 50, width: 250 });
  expect(placePulled(place, 'start-date', 500)).toEqual({ left: 270, width: 30 });
  expect(placePulled(place, 'end-date', -500)).toEqual({ left: 100, width: 30 });
});
