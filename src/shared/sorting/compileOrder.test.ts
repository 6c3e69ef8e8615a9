import { expect, test } from 'vitest';
import { compareBySortOrder } from '../entries/entryOrder';
import { makeFullList } from '../testing/lists';
import { randomEntries } from '../testing/randomEntries';
import { makeEntry } from '../testing/records';
import { sampleOrders } from '../testing/sampleQueries';
import { compileOrder, orderOfHandler } from './compileOrder';
import { getListEntrySortingHandlerForSources } from './getListEntrySortingHandler';

const full = makeFullList();
const { fields } = full;
const scope = { listElements: full.elements, taskData: full.schema.taskData };
const [first, second, third] = full.labels.map(label => label.id);

test.each<[keyof typeof fields, string, unknown[], unknown[]]>([
  ['title', 'text', ['apple', 'Banana', 'cherry'], ['', null]],
  ['number', 'number', [-1, 0, 3, 20], [null]],
  ['dueDate', 'date', ['2026-01-01T01:00:00+02:00', '2026-01-01T00:00:00.000Z'], [null, 'soon']],
  ['checkbox', 'checked', [false, true], []],
  ['labels', 'categories', [[third], [second, third], [first], [first, third], [second, first]], [[]]],
  ['assignments', 'persons', [[2], [2, 1], [10]], [[]]],
])('%s sorts by value, with the empty ones last in both directions', (field, name, values, empties) => {
  const key = `${fields[field].uuid}_${name}`;
  const entries = [...empties, ...values.toReversed()].map((value, index) => makeEntry(index + 1, { [key]: value }));
  const sorted = (direction: string) =>
    compileOrder({ elementId: fields[field].id, direction }, scope)
      .sort(entries)
      .map(entry => entry[key]);
  expect(sorted('asc')).toEqual([...values, ...empties]);
  expect(sorted('DESC')).toEqual([...values.toReversed(), ...empties]);
});

test('the manual order reads texts as numbers, and ends in id and uuid', () => {
  const entries = [
    makeEntry(9, { sortOrder: '9' }),
    makeEntry(2, { sortOrder: '10' }),
    makeEntry(3, { sortOrder: 10 }),
    makeEntry(0, { sortOrder: 10, id: undefined, uuid: 'a' }),
    makeEntry(0, { sortOrder: 10, id: undefined, uuid: 'b' }),
    makeEntry(1, { sortOrder: 'none' }),
  ];
  expect(compileOrder(null, scope).sort(entries.toReversed())).toEqual(entries);
  expect(compileOrder([{ elementId: 999 }, {}], scope).sort(entries.toReversed())).toEqual(entries);
  expect(entries.toReversed().sort(compareBySortOrder)).toEqual(entries);
});

test('entries sort by creator, and imported ones by their first creation', () => {
  const entries = [makeEntry(2, { origin_created_at: '2020-01-01T00:00:00.000Z' }), makeEntry(1, { created_by: 2 })];
  for (const { id } of [fields.createdBy, fields.createdAt])
    expect(compileOrder({ elementId: id }, scope).sort(entries.toReversed())).toEqual(entries);
});

test('a binary search with `compare` finds the places that `sort` gives, whatever the input order', () => {
  const entries = randomEntries(full, 200);
  for (const [name, orderBy] of Object.entries(sampleOrders(fields))) {
    const order = compileOrder(orderBy, scope);
    const sorted = order.sort(entries.toReversed());
    const inOrder = sorted.slice(1).every((entry, index) => order.compare(sorted[index]!, entry) < 0);
    expect(inOrder, name).toBe(true);
  }
});

test('entries of several lists are keyed by their own list, also when one lacks a field', () => {
  const other = makeFullList(2);
  const task = ({ list, schema, todo, done }: typeof full, id: number, isDone: boolean) =>
    makeEntry(id, { listId: list.id, [schema.taskData!.listElementKey]: isDone ? [done.id] : [done.id, todo.id] });
  const entries = [task(other, 4, false), task(full, 3, false), task(other, 2, true), task(full, 1, true)];
  const orderBy = [{ elementId: 999 }, { column: 'taskIsDone' }, { column: 'sourceIndex' }];
  const handler = getListEntrySortingHandlerForSources({
    sources: [2, 1].map(listId => ({ listId, orderBy })),
    listElementsByListId: { 1: full.elements, 2: other.elements },
    taskDataByListId: { 1: full.schema.taskData, 2: other.schema.taskData },
  });
  expect(orderOfHandler(handler).sort(entries.toReversed())).toEqual(entries);
});
