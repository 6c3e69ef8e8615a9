import { expect, test } from 'vitest';
import { dateTimeFilterModi as periods } from '@/shared/constants/filters';
import { HOUR } from '@/shared/dates/zonedTime';
import { compileFilter } from '@/shared/filters/compileFilter';
import { valueKey, type Entry, type EntryValues } from '@/shared/records/entry';
import type { FilterTerm } from '@/shared/records/view';
import { makeFullList } from '@/shared/testing/lists';
import { reader, startWithLists } from '../testing/startWithLists';

const full = makeFullList();
const { title, notes, number, stage, dueDate, assignments, checkbox, files, formula, subentries } = full.fields;
const term = ({ id }: { id: number }, rest: FilterTerm): FilterTerm => ({ elementId: id, negated: false, ...rest });
const [titleKey, numberKey] = [valueKey(title, 'text'), valueKey(number, 'number')];
const atLeastTen = term(number, { modus: 'greaterOrEqual', numberFrom: '10' });

async function start() {
  const { voxnik, clock } = await startWithLists({ ...full, entries: [] });
  const complete = (term: FilterTerm, listEntry: EntryValues = {}) =>
    voxnik.entries({ listId: 1 }).tryToMatchFilter({ listEntry, filter: { OR: { TERMS: [term] } } });
  return { complete, clock };
}

test.each<[string, FilterTerm, EntryValues, EntryValues]>([
  ['a text', term(title, { modus: 'contains', text: 'abc' }), {}, { [titleKey]: 'abc' }],
  ['a typed text stays', term(title, { text: 'abc' }), { [titleKey]: 'xyz' }, {}],
  ['a bound', atLeastTen, {}, { [numberKey]: 10 }],
  ['a typed number stays', atLeastTen, { [numberKey]: 42 }, {}],
  ['not empty', term(title, { modus: 'isEmpty', negated: true }), {}, { [titleKey]: 'Not empty' }],
  ['any field', term({ id: -1 }, { text: 'milk' }), { [titleKey]: 'x' }, { [valueKey(notes, 'text')]: 'milk' }],
  ['a checkbox', term(checkbox, { checked: 'selected' }), {}, { [valueKey(checkbox, 'checked')]: true }],
  ['an outline', term(subentries, { connected: true }), {}, { [valueKey(subentries, 'connected')]: true }],
  [
    'one label of two',
    term(stage, { filterCategories: [full.done.id, full.todo.id] }),
    {},
    { [valueKey(stage, 'categories')]: [full.done.id], [valueKey(stage, 'categories_sort')]: [full.done] },
  ],
  [
    'a person who is not held',
    term(assignments, { filterPersons: [99] }),
    {},
    { [valueKey(assignments, 'persons')]: [99], [valueKey(assignments, 'persons_sort')]: [] },
  ],
  ['a negated term', term(title, { text: 'abc', negated: true }), {}, {}],
  ['a term that does not say', term(title, { text: 'abc', negated: undefined }), {}, {}],
  ['files', term(files, { text: 'a.pdf' }), {}, {}],
  ['a formula', term(formula, { numberFrom: 1 }), {}, {}],
  ['a vanished field', term({ id: 9999 }, { text: 'abc' }), {}, {}],
])('%s', async (_, term, draft, added) => {
  expect(await (await start()).complete(term, draft)).toEqual({ ...draft, ...added });
});

test('the date lies in its period at every hour of the day', async () => {
  const { complete, clock } = await start();
  const named = Object.values(periods).filter(type => type !== periods.CUSTOM);
  const terms = [
    ...named.map(dateType => ({ dateType })),
    { dateType: periods.CUSTOM, dateTo: '2026-05-04T21:59:59.999Z' },
    { dateType: periods.CUSTOM, dateFrom: '2026-05-04T15:00:00.000Z', dateTo: '2026-05-09T00:00:00.000Z' },
  ].map(rest => term(dueDate, rest));
  for (let step = 0; step < 8; step++, await clock.advance(3 * HOUR)) {
    for (const term of terms) {
      const scope = { listElements: full.elements, currentUser: reader, now: clock.now() };
      const matches = compileFilter({ AND: { TERMS: [term] } }, scope);
      expect(matches((await complete(term)) as Entry), JSON.stringify(term)).toBe(true);
    }
  }
});
