import { expect, test } from 'vitest';
import { fitColumns } from './fitColumns';

const wishes = [
  { key: 'title', width: 176, leastWidth: 85 },
  { key: 'details', width: 50, leastWidth: 50 },
  { key: 'outline', width: 106, leastWidth: 85 },
];

test.each([
  ['a wide view', 1280, { title: 176, details: 50, outline: 106 }],
  ['a tablet', 560, { title: 176, details: 50, outline: 94 }],
  ['a tablet beside open details', 420, { title: 176 }],
  ['a strip', 300, {}],
])('%s keeps room for the timeline', (_, paneWidth, expected) => {
  expect(Object.fromEntries(fitColumns(wishes, paneWidth))).toEqual(expected);
});
