import { expect, test } from 'vitest';
import { placeAt } from './dragGeometry';
import { horizontalEdgeSpeed, verticalEdgeSpeed } from './edgeSpeed';
import { locksOpen, readSwipe } from './swipeGeometry';

const rows = (first: number, count: number) =>
  Array.from({ length: count }, (_, at) => ({
    index: first + at,
    box: { left: 0, right: 100, top: at * 10, bottom: at * 10 + 10 },
  }));

test.each([
  ['stays until the middle of the next row', rows(0, 4), 1, 24, 1],
  ['passes the next row', rows(0, 4), 1, 26, 2],
  ['goes first', rows(0, 4), 1, -50, 0],
  ['goes last', rows(0, 4), 1, 500, 3],
  ['comes from another container', rows(0, 4), undefined, 500, 4],
  ['enters an empty container', [], undefined, 5, 0],
  ['is alone', rows(0, 1), 0, 500, 0],
  ['has its placeholder above the drawn stretch', rows(100, 4), 7, 16, 101],
  ['has its placeholder below the drawn stretch', rows(100, 4), 900, 16, 102],
  ['goes to the start of the drawn stretch', rows(100, 4), 900, 0, 100],
])('an item that %s', (_, drawn, placeholder, y, place) => {
  expect(placeAt({ x: 50, y }, drawn, 'vertical', placeholder)).toBe(place);
});

test.each([
  [4, 5, 0],
  [16, 5, 2],
  [90, 5, 3],
  [4, 15, 3],
  [90, 15, 5],
  [0, 40, 5],
])('among five tiles in rows of three, (%i, %i) is place %i', (x, y, place) => {
  const tiles = [0, 1, 2, 3, 4].map(index => {
    const [left, top] = [(index % 3) * 10, Math.floor(index / 3) * 12];
    return { index, box: { left, top, right: left + 10, bottom: top + 10 } };
  });
  expect(placeAt({ x, y }, tiles, 'grid')).toBe(place);
});

test.each([
  [470, 35],
  [400, 0],
  [550, 75],
  [60, -20],
])('at x %i, an area from 0 to 500 scrolls by %d', (x, speed) => {
  expect(horizontalEdgeSpeed(x, { left: 0, right: 500, top: 0, bottom: 0 })).toBe(speed);
});

test.each([
  [100, 900, 780, 22.5],
  [100, 900, 500, 0],
  [100, 400, 520, 60],
  [100, 400, 430, 15],
  [100, 400, 390, 10],
  [100, 400, 110, -10],
  [100, 760, 780, 22.5],
  [100, 600, 780, 90],
  [0, 800, 20, -22.5],
])('in a window of 800, an area from %i to %i scrolls at y %i by %d', (top, bottom, y, speed) => {
  expect(verticalEdgeSpeed(y, { left: 0, right: 0, top, bottom }, 800)).toBe(speed);
});

test('a swipe yields to scrolling and locks only past two thirds', () => {
  const ways = [
    { x: 6, y: 11 },
    { x: 4, y: 0 },
    { x: 5, y: 10 },
    { x: -5, y: 0 },
  ];
  expect(ways.map(readSwipe)).toEqual(['scroll', undefined, 'left', 'right']);
  expect([-100, -99, 140].map(offset => locksOpen(offset, -150))).toEqual([true, false, false]);
});
