import { expect, test } from 'vitest';
import { makeFullList } from '../testing/lists';
import { getNonEmptyElements } from './getNonEmptyElements';

const { fields } = makeFullList();

test.each([
  ['number', { number: 0 }, {}, true],
  ['checkbox', { checked: false }, {}, true],
  ['notes', { text: '' }, {}, false],
  ['labels', { categories: [] }, {}, false],
  ['dueDate', { date: '2026-03-25', hasTime: false }, {}, true],
  ['dueDate', { date: '2026-03-25', hasTime: false }, { requireTimeForDate: true }, false],
  ['subentries', { references: ['child'] }, {}, true],
  ['subentries', { references: ['child'] }, { checkReferencesForSubentries: false }, false],
] as const)('%s with %j and %j holds a value: %s', (name, values, options, holdsValue) => {
  const field = fields[name];
  const entry = Object.fromEntries(Object.entries(values).map(([key, value]) => [`${field.uuid}_${key}`, value]));
  expect(getNonEmptyElements([field], entry, options)).toEqual(holdsValue ? [field] : []);
});
