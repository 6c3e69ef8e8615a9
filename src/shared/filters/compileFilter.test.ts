import { describe, expect, test } from 'vitest';
import { dateTimeFilterModi as periods } from '../constants/filters';
import type { EntryValues } from '../records/entry';
import type { FilterTerm, FilterTree } from '../records/view';
import { makeFullList } from '../testing/lists';
import { randomEntries } from '../testing/randomEntries';
import { makeEntry, testNow, testUsers } from '../testing/records';
import { sampleFilters } from '../testing/sampleQueries';
import { compileFilter, findFilterProblems } from './compileFilter';
import { makeFilterTreeBuilder } from './makeFilterTreeBuilder';

const full = makeFullList();
const { fields } = full;
const scope = {
  listElements: full.elements,
  currentUser: { timezone: 'Europe/Berlin' },
  userTagAssignments: [{ listId: 1, listEntryId: 1, tagIds: [1] }],
  now: Date.parse(testNow),
};
const all = (...TERMS: FilterTerm[]) => ({ AND: { TERMS } });
const entryWith = (field: keyof typeof fields, values: EntryValues) =>
  makeEntry(
    1,
    Object.fromEntries(Object.entries(values).map(([key, value]) => [`${fields[field].uuid}_${key}`, value])),
  );

test.each<[keyof typeof fields, FilterTerm, EntryValues, boolean]>([
  ['title', { modus: 'equals', text: 'MILK' }, { text: 'Milk' }, true],
  ['title', { modus: 'contains' }, { text: 'undefined' }, false],
  ['title', { modus: 'greaterOrEqual', text: 'z' }, { text: 'a' }, true],
  ['number', { numberFrom: '3,5' }, { number: 3 }, true],
  ['number', { modus: 'lessOrEqual', numberFrom: 9, numberTo: 0 }, { number: null }, true],
  ['number', { modus: 'lessOrEqual', numberFrom: 9, numberTo: 0 }, { number: 1 }, false],
  ['number', { modus: 'greaterOrEqual', numberFrom: 'abc' }, { number: 1 }, false],
  ['number', { modus: 'isEmpty' }, { number: 0 }, false],
  ['labels', { modus: 'equals', filterCategories: [2, 1] }, { categories: [1, 2] }, false],
  ['labels', { modus: 'sameItems', filterCategories: [2, 1] }, { categories: [1, 2] }, true],
  ['labels', { modus: 'sameItems', filterCategories: [2, 1] }, { categories: [1, 2, 3] }, false],
  ['labels', { modus: 'sameItems', filterCategories: [] }, {}, true],
  ['labels', { modus: 'contains', filterCategories: [2, 7] }, { categories: [1, 2] }, true],
  ['checkbox', { checked: 'notSelected' }, {}, true],
  ['files', { modus: 'contains', text: 'f b' }, { filesData: [{ fileName: 'a.pdf' }, { fileName: 'B.png' }] }, true],
  ['references', { modus: 'contains', filterReference: ['x'] }, { references: ['x'] }, true],
  ['createdBy', { filterPersons: [1, 2] }, {}, false],
  ['deprecatedBy', { modus: 'isEmpty' }, {}, true],
  ['deprecatedAt', { dateType: periods.EMPTY }, {}, true],
  ['hierarchy', { level: '2' }, { value: '000001.000002.000001' }, true],
  ['hierarchy', { modus: 'lessOrEqual', level: 0 }, { value: '000001.000002' }, false],
  ['subentries', { lower: 1, upper: 1, ancestorUuid: 'a' }, { path: '1.2', parents: ['a'] }, true],
  ['subentries', { upper: 1, ancestorUuid: 'a' }, { path: '1.2.1', parents: ['a', 'b'] }, false],
  ['subentries', { connected: true }, { path: '1', connected: false }, false],
  ['dueDate', { dateType: periods.EVERYTIME, negated: true }, {}, false],
  ['dueDate', { dateType: periods.THIS_YEAR }, { date: 'soon' }, false],
  ['dueDate', { dateType: periods.CUSTOM }, { date: testNow }, false],
  ['dueDate', { dateType: periods.TODAY }, { date: '2026-03-25T22:59:59.999Z', hasTime: true }, true],
  ['dueDate', { dateType: periods.TODAY }, { date: '2026-03-25T23:00:00.000Z', hasTime: true }, false],
  ['dueDate', { dateType: periods.TODAY }, { date: '2026-03-22T23:00:00.000Z', duration: '2 day' }, true],
  [
    'dueDate',
    { dateType: periods.TODAY },
    { date: '2026-03-22T23:00:00.000Z', endDate: '2026-03-23T23:00:00.000Z' },
    false,
  ],
])('%s: %j on %j is %s', (field, term, values, matches) => {
  expect(compileFilter(all({ elementId: fields[field].id, ...term }), scope)(entryWith(field, values))).toBe(matches);
});

test.each(['Europe/Berlin', 'America/New_York', 'Asia/Tokyo'])(
  'a day written in Berlin is that day in %s',
  timezone => {
    const today = all({ elementId: fields.dueDate.id, dateType: periods.TODAY });
    const isToday = compileFilter(today, { ...scope, currentUser: { timezone } });
    const days = ['23', '24', '25'].map(day => entryWith('dueDate', { date: `2026-03-${day}T23:00:00.000Z` }));
    expect(days.map(isToday)).toEqual([false, true, false]);
  },
);

test('the search over all fields reads companions', () => {
  const search = (text: string) => compileFilter(all({ elementId: -1, modus: 'contains', text }), scope);
  const entry = entryWith('assignments', { persons_sort: testUsers });
  expect([search('BRUN')(entry), search('object')(entry)]).toEqual([true, false]);
});

describe('trees', () => {
  const yes = { elementId: fields.notes.id, modus: 'isEmpty' };
  const no = { ...yes, negated: true };
  const lost = { elementId: 999, modus: 'isEmpty' };

  test.each<[string, unknown, boolean, boolean]>([
    ['nothing', null, true, true],
    ['no terms', { OR: { TERMS: [] } }, true, true],
    ['nested groups', { AND: { TERMS: [yes], OR: { TERMS: [no, yes] } } }, true, true],
    ['a nested group that fails', { AND: { OR: { TERMS: [no] }, TERMS: [yes] } }, false, true],
    ['an empty AND under OR', { OR: { TERMS: [no], AND: { TERMS: [] } } }, true, true],
    ['an empty OR under AND', { AND: { TERMS: [yes], OR: { TERMS: [] } } }, false, true],
    ['terms at the top', { TERMS: [no, yes] }, true, true],
    ['two groups at the top', { AND: { TERMS: [no] }, OR: { TERMS: [yes] } }, true, false],
    ['a deleted field', all(lost), true, false],
    ['a deleted field under OR', { OR: { TERMS: [lost, no] } }, false, false],
    ['a group of deleted fields', { AND: { TERMS: [yes], OR: { TERMS: [lost] } } }, true, false],
    ['a misspelt group', { and: { TERMS: [no] } }, true, false],
    ['a misspelt term key', all({ ...yes, negate: true }), true, false],
    ['an unknown modus', all({ elementId: fields.title.id, modus: 'notContains', text: 'a' }), true, false],
    [
      'a negated term without value',
      all({ elementId: fields.title.id, modus: 'contains', negated: true }),
      true,
      false,
    ],
    ['a level that is no number', all({ elementId: fields.hierarchy.id, level: 'x' }), true, false],
    ['rubbish', { AND: { TERMS: [null, 3], OR: 'x' } }, true, false],
    ['a text', 'everything', true, false],
  ])('%s', (_, filter, matches, isFitForWrites) => {
    expect(compileFilter(filter as FilterTree, scope)(makeEntry(1))).toBe(matches);
    expect(findFilterProblems(filter, scope).length === 0).toBe(isFitForWrites);
  });

  test('built terms narrow a base tree', () => {
    const build = makeFilterTreeBuilder(scope);
    const terms = [build.term({ elementId: fields.number.id, modus: 'lessOrEqual', value: 5 })];
    const filter = build.filterTree({ terms, baseTree: { OR: { TERMS: [no, yes] } } });
    expect([5, 6].map(number => compileFilter(filter, scope)(entryWith('number', { number })))).toEqual([true, false]);
    expect(build.filterTree({ terms, baseTree: { OR: { TERMS: [] } } })).toEqual({ AND: { TERMS: terms } });
  });
});

test('every sample filter is fit for writes, and tells random entries apart', () => {
  const entries = randomEntries(full, 200);
  for (const [name, filter] of Object.entries(sampleFilters(fields))) {
    expect(findFilterProblems(filter, scope), name).toEqual([]);
    expect(new Set(entries.map(compileFilter(filter, scope))).size, name).toBe(2);
  }
});
