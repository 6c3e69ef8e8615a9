import { expect, test } from 'vitest';
import type { ElementCategoryName } from '../records/element';
import { elementCategoryById, elementCategoryByName } from './elementCategories';
import { elementCategoryIds } from './elementCategoryIds';

test('id and name find the same field type', () => {
  for (const [name, id] of Object.entries(elementCategoryIds)) {
    expect(elementCategoryById(id)).toMatchObject({ id, name });
    expect(elementCategoryByName(name as ElementCategoryName)).toMatchObject({ id, name });
  }
  expect(elementCategoryById(0)).toBeUndefined();
});

// A key that is no column is dropped from a new entry before it is sent.
test.each<[ElementCategoryName, string[], string]>([
  ['Textfield', ['text', 'textType'], 'text'],
  ['Date', ['date', 'hasTime', 'endDate', 'duration'], 'date'],
  ['Subentries', ['references', 'connected', 'sortOrder'], 'path'],
  ['Created_by', [], 'created_by'],
])('%s stores %o, the first as its main value, and sorts by %s', (name, columns, sortKey) => {
  const category = elementCategoryByName(name);
  const keysWith = (flag: 'primary' | 'createColumnInDatabase') =>
    Object.entries(category.businessDataDefinition).flatMap(([key, definition]) => (definition[flag] ? [key] : []));
  expect(keysWith('createColumnInDatabase')).toEqual(columns);
  expect(keysWith('primary')).toEqual(columns.slice(0, 1));
  expect(category).toMatchObject({ sortKey, isStatic: columns.length === 0 });
});
