import { expect, test } from 'vitest';
import { makeFullList } from '../testing/lists';
import { makeElement } from '../testing/records';
import { getNonEmptyElements, hasFormulaInput } from './getNonEmptyElements';

const { fields, elements } = makeFullList();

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

const { number, references, subentries, formula } = fields;

test.each([
  ['2 * 3', {}, true],
  ['', {}, false],
  [`${number.uuid} * 2`, {}, false],
  [`${number.uuid} * 2`, { [`${number.uuid}_number`]: 0 }, true],
  [`sum(${references.uuid}:${number.uuid})`, { [`${number.uuid}_number`]: 1 }, false],
  [`1+sum(${subentries.uuid}:${formula.uuid})`, { [`${subentries.uuid}_references`]: ['child'] }, true],
])('%s with %j reads something: %s', (formulaWithIds, values, readsSomething) => {
  const total = { ...formula, elementData: { formulaWithIds } };
  const twice = makeElement(999, 'Formula', { elementData: { formulaWithIds: `2 * ${total.uuid}` } });
  const all = [...elements.filter(({ uuid }) => uuid !== total.uuid), total, twice];
  expect([total, twice].map(field => hasFormulaInput(field, all, values))).toEqual([readsSomething, readsSomething]);
});

test('formulas that all read those before them are answered at once', () => {
  const formulas = Array.from({ length: 60 }, (_, index) => makeElement(1000 + index, 'Formula'));
  for (const [index, each] of formulas.entries()) {
    const before = formulas.slice(0, index).map(({ uuid }) => uuid);
    each.elementData = { formulaWithIds: [number.uuid, ...before].join('+') };
  }
  expect(hasFormulaInput(formulas.at(-1)!, [number, ...formulas], {})).toBe(false);
  expect(hasFormulaInput(formulas.at(-1)!, [number, ...formulas], { [`${number.uuid}_number`]: 1 })).toBe(true);
});
