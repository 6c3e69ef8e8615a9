import { expect, test } from 'vitest';
import { getTermStringsForTerm } from '@/controls/filter/getTermStringsForTerm';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { FilterTermModus } from '@/shared/constants/filters';
import { compileFilter } from '@/shared/filters/compileFilter';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import type { FilterTerm, FilterTree } from '@/shared/records/view';
import { makeFullList } from '@/shared/testing/lists';
import { makeEntry } from '@/shared/testing/records';
import { DefaultListFilter } from './DefaultListFilter';
import { ListFilter } from './ListFilter';

const { list, elements, fields } = makeFullList();
const read = (filterTree: FilterTree) =>
  ListFilter.deserializeFromJSON({ listId: list.id, name: 'Mine', filterTree }, elements);
const onTitle = (modus: string, values: FilterTerm = {}) => ({
  elementId: fields.title.id,
  modus,
  negated: false,
  ...values,
});

test('a nested tree is saved whole, and queried without its empty terms', () => {
  const TERMS = [
    { elementId: fields.assignments.id, modus: 'contains', negated: false, filterPersons: [7] },
    { elementId: fields.dueDate.id, modus: null, negated: false, dateType: 3, dateFrom: null },
  ];
  const filled = onTitle('startsWith', { text: 'Q', negated: true });
  const tree = { AND: { TERMS, OR: { TERMS: [onTitle('contains', { text: '' }), filled] } } };
  const filter = read(tree);

  expect(filter.serializeToJSON().filterTree).toEqual(tree);
  expect(filter.buildFilterCriteria()).toEqual({ AND: { TERMS, OR: { TERMS: [filled] } } });
  expect(filter.getTotal()).toBe(3);
});

test.each<[string, FilterTerm, FilterTerm[] | 'kept']>([
  ['"is empty" needs no value', onTitle('isEmpty'), 'kept'],
  ['zero is a value', { elementId: fields.dueDate.id, modus: null, negated: false, dateType: 0 }, 'kept'],
  ['a period without days', { elementId: fields.dueDate.id, dateType: 10, dateFrom: null }, []],
  ['a term on any field', onTitle('contains', { elementId: -1, text: 'a' }), 'kept'],
  ['true is no value', { elementId: fields.subentries.id, connected: true }, []],
  ['a field that is gone', onTitle('contains', { elementId: 999, text: 'a' }), []],
  [
    'a foreign comparison and key',
    onTitle('notEquals', { text: 'a', link: 'b' }),
    [onTitle('contains', { text: 'a' })],
  ],
])('reading a term: %s', (_, term, queried) => {
  const TERMS = queried === 'kept' ? [term] : queried;
  expect(read({ OR: { TERMS: [term] } }).buildFilterCriteria()).toEqual({ OR: { TERMS } });
});

test.each([
  ['labels', 'categories', { filterCategories: [1, 2] }],
  ['assignments', 'persons', { filterPersons: [1, 2] }],
  ['references', 'references', { filterReferences: [1, 2] }],
] as const)('"is equal" finds the same %s in another order, and is saved as it is', (name, key, values) => {
  const field = fields[name];
  const tree = { AND: { TERMS: [{ elementId: field.id, modus: 'equals', negated: false, ...values }] } };
  const filter = read(tree);
  const passes = compileFilter(filter.buildFilterCriteria(), { listElements: elements });
  const having = (items: number[]) => passes(makeEntry(1, { [`${field.uuid}_${key}`]: items }));
  expect([having([2, 1]), having([2]), having([1, 2, 3])]).toEqual([true, false, false]);
  expect(filter.serializeToJSON().filterTree).toEqual(tree);
});

test('the default filter lets everything pass', () => {
  expect(isFilterEmpty(DefaultListFilter(null, list, elements).buildFilterCriteria())).toBe(true);
});

test('only edits that bear on what passes are told, and a term without a value never stays active', () => {
  const filter = DefaultListFilter(null, list, elements);
  const told: number[] = [];
  filter.onChange(() => told.push(filter.getTotal()));

  const term = filter.addTerm(fields.assignments);
  filter.changeTerm(term, { modus: 'equals' });
  filter.changeTerm(term, { modus: 'isEmpty' });
  filter.changeTerm(term, { modus: 'contains' });
  filter.changeTerm(term, { values: { filterPersons: [7] } });
  filter.removeTerm(filter.addTerm(fields.dueDate));
  filter.removeTerm(term);
  expect(told).toEqual([1, 0, 1, 0]);
});

test('a number follows a change of its comparison, also by way of "is empty"', () => {
  const filter = DefaultListFilter(null, list, []);
  const term = filter.addTerm({ id: 900, name: 'Hours', elementcategory: elementCategoryByName('Number').id });
  filter.changeTerm(term, { values: { numberFrom: null, numberTo: '1.5' } });
  const boundsUnder = (modus: FilterTermModus) => {
    filter.changeTerm(term, { modus });
    return [term.serializeToJSON().numberFrom, term.serializeToJSON().numberTo];
  };
  expect(boundsUnder('greaterOrEqual')).toEqual(['1.5', null]);
  expect(boundsUnder('equals')).toEqual(['1.5', '1.5']);
  boundsUnder('isEmpty');
  expect(boundsUnder('lessOrEqual')).toEqual([null, '1.5']);
});

test('display records are never written, and a deleted field takes its terms out of every node', () => {
  const onPeople = { elementId: fields.assignments.id, modus: 'contains', negated: false, filterPersons: [7] };
  const filterPersonsObjects = [{ id: 7, displayname: 'Ada' }];
  const filter = read({ AND: { TERMS: [{ ...onPeople, filterPersonsObjects }], OR: { TERMS: [onTitle('isEmpty')] } } });
  expect(getTermStringsForTerm(filter.findTerms(fields.assignments)[0]!)).toEqual(['Ada']);
  filter.keepTermsOn([fields.assignments]);
  expect(filter.serializeToJSON().filterTree).toEqual({ AND: { TERMS: [onPeople], OR: { TERMS: [] } } });
});
