import { expect, test } from 'vitest';
import { mergeSettings, type Settings } from './mergeSettings';

const [here, there, beside] = [
  { x: 1, y: 1 },
  { x: 5, y: 5 },
  { x: 2, y: 1 },
];

const cases: [string, base: Settings, held: Settings, changes: Settings, merged: Settings][] = [
  [
    'an unchanged key keeps theirs',
    { home: 'old' },
    { home: 'new' },
    { home: 'old', zoom: 2 },
    { home: 'new', zoom: 2 },
  ],
  ['a key that is left out stays, null removes', { a: 1, b: 1 }, { a: 1, b: 2 }, { b: null }, { a: 1 }],
  ['a list is a single value', { a: [1] }, { a: [1, 2] }, { a: [1, 3] }, { a: [1, 3] }],
  [
    'a map merges',
    { at: { a: here, b: here } },
    { at: { a: there, b: here } },
    { at: { a: here, c: here } },
    { at: { a: there, c: here } },
  ],
  ['both begin the same map', {}, { at: { a: here } }, { at: { b: here } }, { at: { a: here, b: here } }],
  [
    'a position is a single value',
    { at: { a: here } },
    { at: { a: there } },
    { at: { a: beside } },
    { at: { a: beside } },
  ],
  [
    'a removed map comes back whole',
    { link: { hash: 'h', id: 1 } },
    {},
    { link: { hash: 'h', id: 2 } },
    { link: { hash: 'h', id: 2 } },
  ],
  [
    'a filter tree is a single value',
    { f: { AND: {} } },
    { f: { OR: {} } },
    { f: { AND: { TERMS: [] } } },
    { f: { AND: { TERMS: [] } } },
  ],
];

test.each(cases)('%s', (_, base, held, changes, merged) => {
  expect(mergeSettings(held, changes, base)).toStrictEqual(merged);
});
