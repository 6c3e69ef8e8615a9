import { expect, test } from 'vitest';
import { fitColumns, withLeftOut } from './fitColumns';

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

test.each([
  ['Outline Title Status Files Notes', 'Title Outline Status', 'Title Outline Status Files Notes'],
  // The title is shown wherever it stands.
  ['Outline Status Files Notes Title', 'Status Outline Title', 'Status Outline Files Notes Title'],
  ['Outline Status Files Notes Title', 'Title Outline Status', 'Title Outline Status Files Notes'],
])('of %s, some move to %s, and the rest keeps its places', (all, shown, expected) => {
  const fieldsOf = (names: string) => names.split(' ').map(uuid => ({ uuid, isPrimary: uuid === 'Title' }));
  expect(withLeftOut(fieldsOf(shown), fieldsOf(all))).toEqual(fieldsOf(expected));
});
