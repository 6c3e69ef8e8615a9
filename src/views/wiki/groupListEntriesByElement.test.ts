import { beforeAll, expect, test } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import type { Element } from '@/shared/records/element';
import { valueKey, type Entry } from '@/shared/records/entry';
import { makeElement, makeEntry, makeList } from '@/shared/testing/records';
import { OutlineTree } from '../common/outline/OutlineTree';
import { groupListEntriesByElement, isFilteredOut } from './groupListEntriesByElement';

beforeAll(() => loadLaterTexts());

const label = (id: number, name: string, deprecated_at: string | null = null) => ({ id, name, deprecated_at });
const topic = makeElement(101, 'Categories', {
  name: 'Topic',
  elementData: {
    predefinedCategories: [label(5, 'Design'), label(2, 'Launch'), label(7, 'Old', '2026-01-01')] as never,
  },
});
const owner = makeElement(102, 'Persons');
const title = makeElement(103, 'Textfield', { isPrimary: true });
const subpages = makeElement(104, 'Subentries');

let pages = 0;
const page = (displayString: string, field = title, values: Record<string, unknown> = {}): Entry =>
  makeEntry(++pages, {
    displayString,
    ...Object.fromEntries(Object.entries(values).map(([name, value]) => [valueKey(field, name as never), value])),
  });

const labelled = (name: string, categories: number[]) => page(name, topic, { categories });
const owned = (name: string, ...persons: number[]) =>
  page(name, owner, { persons, persons_sort: persons.map(id => ({ id, displayname: id === 1 ? 'Ann' : 'Bo' })) });
const placed = (name: string, sortOrder: number, below: Entry[] = [], connected = true) =>
  page(name, subpages, { references: below.map(({ uuid }) => uuid), connected, sortOrder });

const step = placed('Step', 1);
const morning = placed('Morning', 1, [step]);
const tree = [placed('Loose', 0, [], false), placed('Plan', 1, [morning]), placed('Team', 2), morning, step];

test.each<[string, Element, Entry[], string[], { search?: string; openUuid?: string }?]>([
  [
    'labels: single ones by id, then the others, whatever their order and without deleted ones',
    topic,
    [labelled('d', []), labelled('b', [5, 2]), labelled('c', [2, 5]), labelled('e', [7]), labelled('a', [2])],
    ['Launch: a', 'Design, Launch: b,c', 'No Topic: d,e'],
  ],
  [
    'persons',
    owner,
    [owned('a'), owned('b', 2), owned('c', 2, 1), owned('d', 1)],
    ['Ann: d', 'Bo: b', 'Unassigned: a', 'Ann, Bo: c'],
  ],
  [
    'initials, an emoji being one character',
    title,
    ['banana', '👩‍🚀 Crew', 'apple', 'Avocado', '👩‍🍳 Food', ''].map(name => page(name)),
    ['A: Avocado', 'T: ', 'A: apple', 'B: banana', '👩‍🍳: 👩‍🍳 Food', '👩‍🚀: 👩‍🚀 Crew'],
  ],
  ['an outline, with what has no place in it last', subpages, tree, ['Plan: Morning', 'Team: ', 'Loose: ']],
  ['the level of the open page', subpages, tree, ['Morning: Step'], { openUuid: morning.uuid }],
  ['the page above the one that is found', subpages, tree, ['Morning: Step'], { search: 'Step' }],
  ['a heading that is found itself', subpages, tree, ['Team: '], { search: 'Team' }],
  [
    'labels that a filter has not emptied',
    topic,
    [labelled('a', [5]), labelled('b', [2])],
    ['Launch: b'],
    { search: 'b' },
  ],
])('pages are grouped by %s', (_, listElement, listEntries, groups, { search, openUuid } = {}) => {
  const found = groupListEntriesByElement({
    list: makeList(1),
    listEntries,
    listElement,
    tree: listElement === subpages ? new OutlineTree(listEntries, listElement) : null,
    matches: search === undefined ? null : ({ displayString }) => displayString.includes(search),
    openUuid,
  });
  const titlesOf = (children: readonly Entry[]) => children.map(({ displayString }) => displayString).join();
  const shown = found.filter(group => !isFilteredOut(group));
  expect(shown.map(({ groupName, children }) => `${groupName}: ${titlesOf(children)}`)).toEqual(groups);
});
