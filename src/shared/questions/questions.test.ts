import { expect, test } from 'vitest';
import type { Element } from '../records/element';
import { valueKey, type EntryValues } from '../records/entry';
import { makeFullList } from '../testing/lists';
import { makeEntry, testNow } from '../testing/records';
import { buildBoard } from './buildBoard';
import { completeColumns } from './completeColumns';
import { countsOfList, countsPerStage, tallyList } from './listCounts';
import { searchLists } from './searchLists';
import { summarizeTable } from './summarizeTable';

const { fields, elements: listElements, schema, done, labels } = makeFullList();
const [numberKey, labelsKey] = [valueKey(fields.number, 'number'), valueKey(fields.labels, 'categories')];
const personsKey = valueKey(fields.assignments, 'persons');
const entriesWith = (...values: EntryValues[]) => values.map((each, index) => makeEntry(index + 1, each));
const atMostTwo = { AND: { TERMS: [{ elementId: fields.number.id, modus: 'lessOrEqual', numberTo: 2 }] } };

test.each<[string | undefined, (number | null)[], number | null, number | null, number]>([
  [undefined, [2, 4, null], 6, 2, 33.33],
  ['avg', [2, 4, null], 2, 1, 50],
  ['min', [3, 4, null], 3, null, 0],
  ['max', [-1, -4], -1, -1, 100],
  ['sum', [null], null, null, 100],
  ['sum', [-3, 3], 0, -3, 100],
  ['avg', [], 0, 0, 100],
])("a column's %s of %j", (modus, numbers, before, after, percent) => {
  const entries = entriesWith(...numbers.map(number => ({ [numberKey]: number })));
  const question = { filter: atMostTwo, aggregate: { [fields.number.uuid]: modus } };
  const table = summarizeTable(entries, question, { listElements });
  const figures = [table.aggregateBefore, table.aggregateAfter, table.aggregatePercent];
  expect(figures.map(each => each[`${numberKey}_agg`])).toEqual([before, after, percent]);
});

test('other columns count their filled or empty cells, and the trash counts nowhere', () => {
  const stage = { [valueKey(fields.stage, 'categories')]: [done.id] };
  const checkedKey = valueKey(fields.checkbox, 'checked');
  const entries = entriesWith(
    { [labelsKey]: [1], [numberKey]: 1, ...stage, [checkedKey]: true },
    { [labelsKey]: [], [numberKey]: 3, [checkedKey]: true },
    { [numberKey]: 3, [checkedKey]: false },
    { [labelsKey]: [1], [numberKey]: 1, deprecated_at: testNow },
  );
  const count = ({ uuid }: Element, chosen?: string) =>
    summarizeTable(entries, { aggregate: { [uuid]: chosen } }, { listElements }).aggregateBefore[`${uuid}_agg`];
  expect([count(fields.labels), count(fields.labels, 'empty')]).toEqual([1, 2]);
  expect([count(fields.checkbox), count(fields.checkbox, 'empty')]).toEqual([2, 1]);

  const tally = tallyList(entries, { filter: atMostTwo }, { listElements, taskData: schema.taskData });
  expect(countsOfList(tally)).toEqual({ total: 3, filteredTotal: 1 });
  expect(countsPerStage(tally)).toEqual({ todo: { total: 2, filteredTotal: 0 }, done: { total: 1, filteredTotal: 1 } });
});

test('a board has one column for each set of labels, whatever their order, and counts beyond its pages', () => {
  const [a, b, c, d, e] = labels.map(label => label.id) as [number, number, number, number, number];
  const card = (ids: number[], number: number, persons: number[] = []) => ({
    [labelsKey]: ids,
    [numberKey]: number,
    [personsKey]: persons,
  });
  const entries = entriesWith(card([a, b], 1), card([b, a], 2, [7]), card([b, a], 5), card([e, c], 9), card([], 1));
  const stored = [[c], [b, a], [d, e]];
  const question = {
    filter: atMostTwo,
    elementIdX: fields.labels.id,
    aggregateParams: { elementId: fields.number.id, aggregateModus: 'sum' },
    skipPerCategory: 0,
    limitPerCategory: 1,
  };
  const build = (more = {}) =>
    buildBoard(
      entries,
      { ...question, ...more },
      {
        listElements,
        columnsOf: field => completeColumns(field, field === fields.labels ? stored : [], [8]),
      },
    );

  const board = build();
  expect(board.kanbanSortedCategoryIdsX).toEqual([[c], [a, b], [], [a], [b], [d], [e], [c, e]]);
  expect(board.kanbanData.map(entry => entry.id)).toEqual([1, 5]);
  expect(board.kanbanCountData.totalPerColumn).toEqual([
    { [labelsKey]: [a, b], total: 3, filteredTotal: 2 },
    { [labelsKey]: [c, e], total: 1, filteredTotal: 0 },
    { [labelsKey]: [], total: 1, filteredTotal: 1 },
  ]);
  expect(board.kanbanAggregationData.aggregationsPerColumn[0]).toMatchObject({
    aggregation: 8,
    filteredAggregation: 3,
  });

  const lanes = build({ elementIdY: fields.assignments.id });
  expect(lanes.kanbanSortedCategoryIdsY).toEqual([[], [8], [7]]);
  expect(lanes.kanbanData.map(entry => entry.id)).toEqual([1, 2, 5]);
  expect(lanes.kanbanCountData.totalPerSection.map(section => section.total)).toEqual([4, 1]);
  expect(lanes.kanbanCountData.totalPerCell[1]).toEqual({
    [labelsKey]: [a, b],
    [personsKey]: [7],
    total: 1,
    filteredTotal: 1,
  });

  expect(() => build({ elementIdX: fields.title.id })).toThrow(expect.objectContaining({ reason: 'BAD_REQUEST' }));
  expect(() => build({ elementIdX: 9999 })).toThrow(expect.objectContaining({ reason: 'NOT_FOUND' }));
});

test.each([
  [0, [11, 12], true, [1]],
  [2, [13, 21], true, [1, 2]],
  [4, [22, 23], false, [1, 2]],
])('a search from match %i on opens only the lists it needs', (skip, ids, thereAreMoreResults, lists) => {
  const opened: number[] = [];
  const found = searchLists([1, 2], { query: '', skip, limit: 2 }, listId => {
    opened.push(listId);
    return { listElements, entries: [3, 1, 2].map(place => makeEntry(listId * 10 + place, { sortOrder: place })) };
  });
  expect([found.listEntries.map(entry => entry.id), found.thereAreMoreResults, opened]).toEqual([
    ids,
    thereAreMoreResults,
    lists,
  ]);
});
