import { expect, test } from 'vitest';
import { valueKey } from '../records/entry';
import { makeElement, makeLabel } from '../testing/records';
import { getListEntryUpdateOrCreateParams } from './getListEntryUpdateOrCreateParams';

const labelled = (id: number, multiple: boolean, ...names: string[]) =>
  makeElement(id, 'Categories', {
    elementData: {
      multiple,
      predefinedCategories: names.map((name, index) =>
        makeLabel(id * 10 + index, name, name === 'Gone' ? { deprecated_at: '2026-01-01T00:00:00.000Z' } : {}),
      ),
    },
  });
const title = makeElement(1, 'Textfield', { isPrimary: true });
const priority = labelled(2, false, 'Urgent', 'Very Important', 'Gone');
const places = labelled(3, true, 'Home', 'Work', 'Urgent');
const [text, one, many] = [valueKey(title, 'text'), valueKey(priority, 'categories'), valueKey(places, 'categories')];

test.each([
  ['  Buy #veryIMPORTANT milk ', {}, { [text]: 'Buy milk', [one]: [21] }],
  ['Call #urgent', {}, { [text]: 'Call', [one]: [20], [many]: [32] }],
  ['#urgent #VeryImportant Call #work', { [many]: [30] }, { [text]: 'Call', [one]: [21], [many]: [30, 32, 31] }],
  ['Tidy #home', { [many]: [30] }, { [text]: 'Tidy' }],
  ['#homework #home', {}, { [text]: '#homework', [many]: [30] }],
  ['#very #gone example.com/#work', {}, { [text]: '#very #gone example.com/#work' }],
  ['', {}, { [text]: '' }],
])('the values of the typed line "%s"', (line, listEntry, values) => {
  expect(getListEntryUpdateOrCreateParams({ text: line, listElements: [title, priority, places], listEntry })).toEqual(
    values,
  );
});
