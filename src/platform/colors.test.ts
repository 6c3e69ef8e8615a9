import { expect, test } from 'vitest';
import { getDarkerColor, getLighterColor } from './colors';

test.each([
  [' #abc', '#c4d5e6', '#90a1b2'],
  ['F01a20', '#ff343a', '#d60006'],
  ['rgba(10, 20, 250, 0.5)', 'rgba(36, 46, 255, 0.5)', 'rgba(0, 0, 224, 0.5)'],
  ['tomato', 'tomato', 'tomato'],
])('%s', (color, lighter, darker) => {
  expect([getLighterColor(color, 0.1), getDarkerColor(color, 0.1)]).toEqual([lighter, darker]);
});
