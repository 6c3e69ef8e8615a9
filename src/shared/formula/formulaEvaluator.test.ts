import { expect, test, vi } from 'vitest';
import { valueKey } from '../records/entry';
import { makeElement, makeEntry, makeList, testNow } from '../testing/records';
import { createLexer, Modi } from './createLexer';
import { formulaBuildingBlocks } from './formulaBuildingBlocks';
import { formulaEvaluator } from './formulaEvaluator';
import { formulaWithIds, formulaWithNames } from './formulaWithIds';

const [own, other, deleted] = [makeList(1), makeList(2), makeList(3, { deprecated_at: testNow })];
const reference = (id: number, name: string, list: { uuid: string }) =>
  makeElement(id, 'References', { name, elementData: { childListUUID: list.uuid } });
const price = makeElement(101, 'Number', { name: 'Unit price' });
const amount = makeElement(102, 'Number', { name: 'Amount' });
const result = makeElement(103, 'Formula', { name: 'Result' });
const tasks = reference(104, 'Tasks', other);
const parts = makeElement(105, 'Subentries', { name: 'Parts' });
const hours = makeElement(201, 'Number', { name: 'Hours' });
const back = reference(202, 'Back', own);
const echo = makeElement(203, 'Formula', {
  name: 'Echo',
  elementData: { formulaWithIds: `sum(${back.uuid}:${result.uuid})` },
});
const listElements = [
  price,
  amount,
  result,
  tasks,
  parts,
  makeElement(106, 'Formula', { name: 'Double', elementData: { formulaWithIds: `2*${result.uuid}` } }),
  makeElement(107, 'Textfield', { name: 'Title' }),
  makeElement(108, 'Number', { name: 'Old', deprecated_at: testNow }),
  makeElement(109, 'Number', { name: 'Blank' }),
  reference(110, 'Gone', deleted),
  reference(111, 'Peers', own),
];
const scope = {
  listElements,
  formulaElement: result,
  accessibleLists: [
    { ...own, elements: listElements },
    { ...other, elements: [hours, back, echo] },
    { ...deleted, elements: [] },
  ],
};

const workedFor = (id: number, number: number | null, values = {}) =>
  makeEntry(id, { [valueKey(hours, 'number')]: number, ...values });
const worked = [workedFor(11, 2), workedFor(12, 6), workedFor(13, null), workedFor(14, 99, { deprecated_at: testNow })];
const leaf = makeEntry(3, { [valueKey(amount, 'number')]: 100 });
const child = makeEntry(2, { [valueKey(amount, 'number')]: 10, [valueKey(parts, 'references')]: [leaf.uuid] });
const entry = makeEntry(1, {
  [valueKey(price, 'number')]: 2.5,
  [valueKey(amount, 'number')]: 4,
  [valueKey(tasks, 'references')]: worked.map(({ uuid }) => uuid),
  [valueKey(parts, 'references')]: [child.uuid],
});

const findField = (uuid: string) =>
  scope.accessibleLists.flatMap(list => list.elements).find(field => field.uuid === uuid);

function evaluate(text: string) {
  const element = { ...result, elementData: { formulaWithIds: text } };
  const elements = listElements.map(field => (field === result ? element : field));
  const accessibleLists = scope.accessibleLists.with(0, { ...own, elements });
  const find = (_: number, uuid: string) => [child, leaf, ...worked].find(known => known.uuid === uuid);
  return formulaEvaluator(elements, () => ({ listElements: elements, accessibleLists }), find)(entry, element);
}

test.each([
  ['{ Unit price } * 1,2 + Amount', 7],
  ['10 - 4 - 3 + 12/2/3', 5],
  ['-2^2 + 2^3^2 + Amount^2', 524],
  ['(1 + 2) * -Amount', -12],
  ['MAX(1, Amount, 3) + min(Amount,{Unit price})', 6.5],
  ['SQRT(Amount) + abs(-1) + pow(2, 3)', 11],
  ['avg(1, 2,3) + avg(Amount, 6)', 7],
  ['pow(10,2) + Pow(1,5, 2)', 102.25],
  ['Max({Amount}*2,5) + min(({Amount}+1)*2,3) + pow({Amount}*2,2)', 75],
  ['max({Amount}*2,5, 1) + sqrt(6,25) + max(sqrt(6,25), 1) + (2,5)', 17.5],
  ['PI * E / exp(1)', (Math.PI * Math.E) / Math.exp(1)],
  ['Blank + 1', 1],
  ['Sum({Tasks:Hours}) + avg({ Tasks : Hours })', 12],
  ['count({Tasks:Hours}) * min({Tasks:Hours})', 4],
  ['max({Peers:Amount})', 0],
  ['Amount + sum({Parts:Result})', 114],
  ['sqrt(-1)', null],
  ['', 0],
])('%s is %s, and keeps its value on the way through names', (formula, value) => {
  const stored = formulaWithIds(formula, scope, findField);
  expect(evaluate(stored)).toEqual({ value, valueErrorMessage: '' });
  expect(formulaWithIds(formulaWithNames(stored, scope)!, scope, findField)).toBe(stored);
});

test.each([
  ['Result + 1', 'FORM1', 'Cyclic'],
  ['Double', 'FORM1', 'Cyclic'],
  ['sum({Peers:Result})', 'FORM1', 'Cyclic'],
  ['sum({Tasks:Echo})', 'FORM1', 'Cyclic'],
  ['Amount ; 2', 'FORM2', "';' is not allowed at position 8"],
  ['{Unit price} * * 2', 'FORM2', "'*' is not allowed at position 16"],
  ['sqrt(1, 2)', 'FORM2', "',' is not allowed at position 7"],
  ['Amount +', 'FORM2', "'+' is not allowed at position 8"],
  ['('.repeat(4000), 'FORM2', 'position 1001'],
  ['2 * Nothing', 'FORM3', 'Field Nothing does'],
  ['Title', 'FORM3', 'Field Title does'],
  ['{Old deprecated}', 'FORM3', 'Field Old does'],
  ['sum({Amount:Hours})', 'FORM4', 'field Amount.'],
  ['sum({Tasks:Days})', 'FORM5', 'Field Days does not exist in entries referenced by Tasks.'],
  ['sum({Gone:Hours})', 'FORM6', 'Field Gone is'],
])('formula %# is refused', (formula, code, words) => {
  const record = expect.objectContaining({ code, description: expect.stringContaining(words) });
  expect(() => formulaWithIds(formula, scope, findField)).toThrow(expect.objectContaining({ record }));
});

test('a long formula looks up each field of another list once, however often it reads it', () => {
  const lookUp = vi.fn(findField);
  formulaWithIds(Array(100).fill('sum({Tasks:Hours})').join('+'), scope, lookUp);
  expect(lookUp).toHaveBeenCalledTimes(2);
});

test('referenced entries are looked up once for all places that ask for their sum', () => {
  const lookUp = vi.fn((_: number, uuid: string) => worked.find(known => known.uuid === uuid));
  const formulas = [result, makeElement(112, 'Formula')].map(field => ({
    ...field,
    elementData: { formulaWithIds: formulaWithIds(Array(100).fill('sum({Tasks:Hours})').join('+'), scope, findField) },
  }));
  const elements = [...listElements.filter(field => field !== result), ...formulas];
  const compute = formulaEvaluator(elements, () => ({ ...scope, listElements: elements }), lookUp);
  expect(formulas.map(formula => compute(entry, formula).value)).toEqual([800, 800]);
  expect(lookUp).toHaveBeenCalledTimes(worked.length);
});

test.each([
  [formulaWithIds('1 / Blank', scope, findField), 'division by zero'],
  [listElements[7]!.uuid, 'Field Old does not exist'],
  [listElements[5]!.uuid, 'Cyclic'],
])('a stored formula that cannot be computed says why (%#)', (text, words) => {
  expect(evaluate(text)).toEqual({ value: null, valueErrorMessage: expect.stringContaining(words) });
});

test('a formula that is being typed may name a field in part, but not one that is not there', () => {
  const lexer = createLexer({ ...scope, mode: Modi.NAME_TO_VALIDATION });
  const check = (formula: string) =>
    lexer
      .lex(formula)
      .map(({ token }) => token)
      .join('');
  expect(check('MAX({ Unit price }, 1,5)+{Amo}{}*<<Old deprecated >>')).toBe(
    'max(Unit price, 1.5)+*<<Old deprecated >>',
  );
  expect(() => check('2 * {Nothing}')).toThrow('index 4');
});

test('the editor is offered only what a formula can use', () => {
  const blocks = formulaBuildingBlocks(scope).filter(block => block.elementcategory);
  expect(blocks.map(block => block.name).join()).toBe('Unit price,Amount,Result,Double,Blank,Tasks,Parts,Peers');
  expect(blocks[5]?.formulaElements?.map(field => field.name)).toEqual(['Hours', 'Echo']);
});
