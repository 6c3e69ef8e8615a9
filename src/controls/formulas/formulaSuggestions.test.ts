import { expect, test } from 'vitest';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import type { FormulaBuildingBlock } from '@/shared/requests/listRequests';
import { formulaSuggestions, refersTooOftenToItself } from './formulaSuggestions';
import { insertSuggestion } from './insertSuggestion';

const hours = { name: 'Hours', type: 'Number' };
const blocks: FormulaBuildingBlock[] = [
  { name: 'Cost', type: 'Number' },
  { name: 'Unit price', type: 'Number' },
  { name: 'Total', type: 'Formula' },
  { name: 'Result', type: 'Formula' },
  { name: 'Tasks', type: 'Reference', elementcategory: elementCategoryIds.Subentries, formulaElements: [hours] },
  { name: 'sqrt()', type: 'Function', parametersCount: 1 },
  { name: 'mod()', type: 'Function', parametersCount: 2 },
  { name: 'sum()', type: 'Aggregation', parametersCount: 1 },
];

test.each([
  [['', 'Cost -', 'a,', 'sqrt('], 'Cost|Unit price|Total|sqrt()|mod()|sum()'],
  [['Un'], 'Unit price'],
  [['12 ', 'Cost)', 'Total}'], '+|-|/|*'],
  [['sum(', 'sum({'], 'Tasks'],
  [['mod(', 'sum({Other:'], ''],
  [['sqrt({', '{'], 'Cost|Unit price|Total'],
  [['sum({Tasks:'], 'Hours|Result'],
  [['sum({Tasks:ho'], 'Hours'],
  [['2 * ('], undefined],
])('after %j come %s', (texts, expected) => {
  for (const text of texts) {
    const suggestions = formulaSuggestions(text, blocks, { name: 'Result', isNew: true });
    expect(suggestions?.map(({ name }) => name).join('|'), text).toBe(expected);
  }
});

test.each([
  ['Un‸', 'Unit price', '{Unit price} ‸'],
  ['2 * Unit pr‸', 'Unit price', '2 * {Unit price} ‸'],
  ['Cost‸', '+', 'Cost + ‸'],
  ['Cost +‸', 'Total', 'Cost + Total ‸'],
  ['‸', 'sqrt()', 'sqrt(‸'],
  ['sq‸(Cost)', 'sqrt()', 'sqrt(‸Cost)'],
  ['sq‸ + mod(Cost, 2)', 'sqrt()', 'sqrt(‸ + mod(Cost, 2)'],
  ['sum(‸', 'Tasks', 'sum({Tasks:‸'],
  ['sum({‸', 'Tasks', 'sum({Tasks:‸'],
  ['sum({Tasks:‸', 'Hours', 'sum({Tasks:Hours})‸'],
  ['sum({Tasks:Ho‸', 'Hours', 'sum({Tasks:Hours}‸'],
  ['sum({Tasks:Ho‸xx}) + 1', 'Hours', 'sum({Tasks:Hours}) ‸+ 1'],
  ['mod({Co‸)', 'Cost', 'mod(Cost‸)'],
  ['sqrt({Co‸)', 'Cost', 'sqrt(Cost)‸'],
  ['{Unit pr‸} * 2', 'Unit price', '{Unit price}‸* 2'],
  ['Co‸ + 1', 'Cost', 'Cost ‸+ 1'],
])('%s with %s becomes %s', (before, name, after) => {
  const known = [...blocks, hours].find(block => block.name === name);
  const typed = { text: before.replace('‸', ''), caret: before.indexOf('‸') };
  const { text, caret } = insertSuggestion(typed, known ?? { name, type: 'Addition', mathOperator: true }, blocks);
  expect(`${text.slice(0, caret)}‸${text.slice(caret)}`).toBe(after);
});

test('a field may aggregate itself once, whatever its name holds', () => {
  const once = 'sum({Tasks:Sum (net)}) + max({Tasks:Hours})';
  expect(refersTooOftenToItself(once, 'Sum (net)')).toBe(false);
  expect(refersTooOftenToItself(`${once} + MAX ( {Tasks: Sum (net) } )`, 'Sum (net)')).toBe(true);
});
