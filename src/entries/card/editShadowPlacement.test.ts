import { expect, test } from 'vitest';
import { placeActions, placeLiftedCard } from './editShadowPlacement';

const screen = { width: 1000, height: 600 };

test.each([
  ['beside it', { left: 100, top: 100, width: 400 }, { left: 505, top: 100 }],
  ['beside it, ending with it', { left: 100, top: 500, width: 400 }, { left: 505, top: 340 }],
  ['above it', { left: 100, top: 300, width: 850 }, { left: 750, top: 95 }],
  ['below it', { left: 100, top: 100, width: 850 }, { left: 750, top: 145 }],
])('the actions of a card stand %s', (_, card, place) => {
  expect(placeActions({ ...card, height: 40 }, { width: 200, height: 200 }, screen)).toEqual(place);
});

test.each([
  [
    { left: 0, top: -20, width: 1200 },
    { left: 15, top: 15, width: 970 },
  ],
  [
    { left: 50, top: 590, width: 100 },
    { left: 50, top: 545, width: 200 },
  ],
])('the card at %o is lifted onto the screen', (card, place) => {
  expect(placeLiftedCard({ ...card, height: 40 }, screen)).toMatchObject(place);
});
