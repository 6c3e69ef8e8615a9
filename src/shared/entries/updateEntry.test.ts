import { describe, expect, test } from 'vitest';
import { dateElementBusinessDataNow } from '../constants/formats';
import { listEntryReorderConfig } from '../constants/order';
import { valueKey, valueOf } from '../records/entry';
import { compileOrder } from '../sorting/compileOrder';
import { makeFullList, makeTodoList } from '../testing/lists';
import { makeWriteContext } from '../testing/makeWriteContext';
import { makeEntry, testNow } from '../testing/records';
import { applyBulkAction, type BulkChange } from './applyBulkAction';
import { cellValues } from './cellValues';
import { createEntry } from './createEntry';
import { getEntryDefaultsForElement } from './getEntryDefaultsForElement';
import { getTaskProgress } from './getTaskProgress';
import { listSchema } from './listSchema';
import { moveEntries } from './moveEntries';
import { pairFields } from './pairFields';
import { reduceListEntryCreateOptionsToDatabaseRelevantData } from './reduceListEntryCreateOptionsToDatabaseRelevantData';
import { reorderEntry, type Reorder } from './reorderEntry';
import { storeOrder } from './storeOrder';
import { updateEntry } from './updateEntry';

const full = makeFullList();
const { fields } = full;
const todos = makeTodoList();
const title = valueKey(fields.title, 'text');
const state = valueKey(fields.stage, 'categories');
const { step, defaultStart } = listEntryReorderConfig;

describe('values', () => {
  test('a new task and a tick touch that task alone', () => {
    const { context, log } = makeWriteContext(todos.schema, [makeEntry(1), makeEntry(2)]);
    context.entries.sortOrderBounds = () => ({ lowest: 1, highest: 2 });
    const created = createEntry(context, { uuid: 'new', [title]: 'Milk' });
    expect(created).toMatchObject({ displayString: 'Milk', sortOrder: 1 - step, [`${state}_sort`]: [todos.todo] });
    const doneColumn = { elementIdX: fields.stage.id, valuesX: [todos.done.id] };
    const ticked = updateEntry(context, 'new', cellValues(todos.schema, doneColumn))!;
    expect(log).toEqual({ written: new Set(['new']), walks: 0 });
    const listEntries = [created, ticked, ticked];
    expect(getTaskProgress({ taskData: todos.schema.taskData, listEntries })).toEqual({
      all: 3,
      done: 2,
      percentage: 67,
    });
  });

  test('derived values follow the stored ones, and neither they nor the identity can be written', () => {
    const files = valueKey(fields.files, 'files');
    const filesData = valueKey(fields.files, 'filesData');
    const entry = makeEntry(1, { displayString: 'Kept', [files]: [7], [filesData]: [{ id: 7 }] });
    const { context } = makeWriteContext(full.schema, [entry]);
    const changed = updateEntry(context, entry.uuid, {
      listId: 9,
      [valueKey(fields.title, 'textType')]: 'markdown',
      [valueKey(fields.notes, 'text')]: 'Note',
      [valueKey(fields.assignments, 'persons')]: [2, 99],
      [valueKey(fields.assignments, 'persons_sort')]: [],
      [files]: [],
    })!;
    expect(changed).toMatchObject({ listId: 1, displayString: 'Kept', [filesData]: [] });
    expect(valueOf(changed, fields.notes, 'searchText')).toBe('Note');
    const names = valueOf(changed, fields.assignments, 'persons_sort')?.map(user => user.displayname);
    expect(names).toEqual(['Bruno', 'User not cached']);
  });

  test('dependencies keep only the tags of their predecessors, and never close a circle', () => {
    const [before, tags] = [valueKey(fields.dependencies, 'references'), valueKey(fields.dependencies, 'tags')];
    const entries = [...'abc'].map((uuid, id) => makeEntry(id, { uuid }));
    const { context } = makeWriteContext(full.schema, entries);
    updateEntry(context, 'b', { [before]: ['a'] });
    const last = updateEntry(context, 'c', { [before]: ['b'], [tags]: { a: { type: 'ss' }, b: { type: 'fs' } } });
    expect(last?.[tags]).toEqual({ b: { type: 'fs' } });
    const refusal = expect.objectContaining({ reason: 'DEPENDENCIES_CYCLE' });
    expect(() => updateEntry(context, 'a', { [before]: ['c'] }, 'append')).toThrow(refusal);
  });

  test('a default date of "now" is the day of the writer', () => {
    const element = { uuid: 'due', businessData: { date: dateElementBusinessDataNow } };
    const defaults = getEntryDefaultsForElement(element, {
      now: '2026-03-25T20:00:00.000Z',
      timezone: 'Europe/Berlin',
    });
    expect(defaults).toEqual({ due_date: '2026-03-24T23:00:00.000Z' });
  });

  test('a create request carries only what the server stores', () => {
    const sent = { uuid: 'a', sortOrder: 'highest', created_at: testNow, [title]: 'Milk' };
    const createOptions = { ...sent, id: 1, listId: 1, updated_at: testNow, [`${state}_sort`]: [], gone_text: '' };
    expect(reduceListEntryCreateOptionsToDatabaseRelevantData({ createOptions, listElements: full.elements })).toEqual(
      sent,
    );
  });
});

describe('order', () => {
  /** x lies in the trash. The ids say nothing about the order. */
  function makeOrdered(places: (number | string)[]) {
    const entries = places.map((sortOrder, index) =>
      makeEntry(places.length - index, {
        uuid: 'abxcd'[index],
        sortOrder,
        deprecated_at: index === 2 ? testNow : null,
      }),
    );
    const list = makeWriteContext(todos.schema, entries);
    const order = compileOrder([{ column: 'sortOrder' }, { column: 'uuid' }], { listElements: [] });
    const live = () => [...list.stored.values()].filter(entry => !entry.deprecated_at);
    return {
      ...list,
      /** As the screens order them. */
      shown: () =>
        order
          .sort(live())
          .map(entry => entry.uuid)
          .join(''),
    };
  }
  const spread = [0, '10', 20, 30, 40];

  test.each<[string, Reorder, (number | string)[], string, boolean]>([
    ['d', {}, spread, 'dabc', false],
    ['a', { shouldBeLastInGroup: true }, spread, 'bcda', false],
    ['d', { beforeAnchorUuid: 'a' }, spread, 'adbc', false],
    ['a', { beforeAnchorUuid: 'd' }, spread, 'bcda', false],
    ['d', { beforeAnchorUuid: 'x' }, spread, 'abdc', false],
    ['b', { beforeAnchorUuid: 'deleted' }, spread, 'abcd', false],
    ['d', { beforeAnchorUuid: 'b' }, [5, 5, 5, 6, 7], 'abdc', false],
    ['d', { beforeAnchorUuid: 'b' }, spread, 'abdc', false],
    ['d', { beforeAnchorUuid: 'a' }, [5, 5, 5, 5, 5], 'adbc', true],
    ['d', { beforeAnchorUuid: 'a' }, [1, 1 + Number.EPSILON, 2, 3, 4], 'adbc', true],
  ])('%s moved by %j among %j', (uuid, reorder, places, expected, isNumberedAnew) => {
    const { context, shown, stored, log } = makeOrdered(places);
    reorderEntry(context, uuid, reorder);
    expect([shown(), log.written.size > 1]).toEqual([expected, isNumberedAnew]);
    expect(stored.get('x')!.sortOrder).not.toBe(stored.get(uuid)!.sortOrder);
  });

  test('new entries go to the end that the writer prefers, also past zero', () => {
    const { context } = makeWriteContext(todos.schema);
    const places = [...'abc'].map(uuid => createEntry(context, { uuid }).sortOrder);
    context.writer = { id: 1, settings: { defaultSortOrderForNewEntries: 'highest' } };
    places.push(createEntry(context, { uuid: 'd' }).sortOrder);
    expect(places).toEqual([0, -1, -2, 1].map(steps => defaultStart + steps * step));
  });

  test("a view's order becomes the manual one", () => {
    const { context, stored } = makeOrdered(spread);
    storeOrder(context, { column: 'sortOrder', direction: 'desc' });
    expect([...stored.values()].map(entry => entry.sortOrder)).toEqual(['5', '4', 20, '2', '1']);
  });
});

describe('bulk changes', () => {
  const [friday, saturday] = ['2026-03-26T23:00:00.000Z', '2026-03-27T23:00:00.000Z'];

  test.each<[keyof typeof fields, string, unknown, BulkChange['bulkAction'], unknown, unknown, unknown]>([
    ['notes', 'text', 'a', 'add', 'b', undefined, 'ab'],
    ['notes', 'text', 'a.b.', 'remove', '.', undefined, 'ab'],
    ['notes', 'text', 'a.b', 'replace', '.', '$&', 'a$&b'],
    ['notes', 'text', 'ab', 'replace', '', 'x', 'ab'],
    ['number', 'number', null, 'add', 2, undefined, 2],
    ['number', 'number', 5, 'remove', 2, undefined, 3],
    ['number', 'number', 5, 'replace', 4, 1, 5],
    ['number', 'number', 5, 'set', null, undefined, null],
    ['checkbox', 'checked', false, 'replace', false, true, true],
    ['assignments', 'persons', [1, 2], 'add', [2, 3], undefined, [1, 2, 3]],
    ['assignments', 'persons', [1, 2], 'remove', [1], undefined, [2]],
    ['assignments', 'persons', [1, 2], 'replace', [1], [2, 3], [2, 3]],
    ['assignments', 'persons', [2], 'replace', [1], [3], [2]],
    ['dueDate', 'date', friday, 'replace', '2026-03-27T04:00:00.000Z', saturday, saturday],
    ['dueDate', 'date', saturday, 'replace', friday, null, saturday],
  ])('%s (%s) %j: %s %j %j gives %j', (field, name, held, bulkAction, value, replaceWith, expected) => {
    const key = `${fields[field].uuid}_${name}`;
    const { context, stored } = makeWriteContext(full.schema, [makeEntry(1, { uuid: 'a', [key]: held })]);
    const changed = applyBulkAction(context, ['a'], fields[field], { bulkAction, value, replaceWith });
    expect(stored.get('a')?.[key]).toEqual(expected);
    expect(changed.length).toBe(String(held) === String(expected) ? 0 : 1);
  });

  test.each<[keyof typeof fields, BulkChange]>([
    ['formula', { bulkAction: 'set', value: 1 }],
    ['checkbox', { bulkAction: 'add', value: true }],
    ['number', { bulkAction: 'add', value: '1' }],
  ])('%s refuses %j', (field, change) => {
    expect(() => applyBulkAction(makeWriteContext(full.schema).context, [], fields[field], change)).toThrow(/field/);
  });
});

describe('moving to another list', () => {
  const other = makeFullList(2);

  test('values follow the roles of fields and labels, not their order or ids', () => {
    const entry = makeEntry(1, {
      [title]: 'Milk',
      [valueKey(fields.notes, 'text')]: '<b>Oat</b>',
      [valueKey(fields.notes, 'textType')]: 'html',
      [state]: [full.done.id],
      [valueKey(fields.labels, 'categories')]: [full.labels[1]!.id],
      [valueKey(fields.dueDate, 'hasTime')]: true,
      [valueKey(fields.references, 'references')]: ['elsewhere'],
    });
    const trashed = makeEntry(2, { deprecated_at: testNow });
    const source = makeWriteContext(full.schema, [entry, trashed]);
    const target = makeWriteContext(listSchema(other.list, other.elements.toReversed()));
    const listEntryUuidMap = { [entry.uuid]: 'moved', [trashed.uuid]: 'archived' };
    const [moved, archived] = moveEntries(source.context, target.context, { listEntryUuidMap });
    expect(moved).toMatchObject({
      listId: 2,
      displayString: 'Milk',
      deprecated_at: null,
      originData: { uuid: entry.uuid, isListEntryDeprecated: true },
      [valueKey(other.fields.notes, 'textType')]: 'html',
      [valueKey(other.fields.stage, 'categories')]: [other.done.id],
      [valueKey(other.fields.labels, 'categories')]: [other.labels[1]!.id],
      [valueKey(other.fields.dueDate, 'hasTime')]: true,
      [valueKey(other.fields.references, 'references')]: [],
    });
    expect([archived?.deprecated_at, source.stored.get(entry.uuid)?.deprecated_at]).toEqual([testNow, testNow]);
  });

  test.each([
    [{ [fields.title.uuid]: other.fields.title.uuid, [fields.notes.uuid]: other.fields.title.uuid }, 'duplicate'],
    [{ [fields.title.uuid]: fields.notes.uuid }, 'could not find'],
  ])('a chosen map is checked (%#)', (chosen, words) => {
    expect(() => pairFields(full.elements, other.elements, chosen)).toThrow(words);
  });
});
