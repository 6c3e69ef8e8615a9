import { expect, test } from 'vitest';
import { elementCategoryByName } from '@/shared/constants/elementCategories';
import type { ElementCategoryName } from '@/shared/records/element';
import type { EntryValues } from '@/shared/records/entry';
import { getKeysToStore, isControlDirty } from './fieldValues';

const field = (type: ElementCategoryName) => ({ uuid: 'f', elementcategory: elementCategoryByName(type).id });

test.each<[ElementCategoryName, EntryValues, EntryValues, boolean]>([
  [
    'Date',
    { f_date: new Date('2026-01-01T10:00:00Z') },
    { f_date: '2026-01-01T10:00:00.000Z', f_hasTime: false },
    false,
  ],
  ['Date', { f_date: null }, { f_date: '2026-01-01T10:00:00.000Z' }, true],
  ['Textfield', { f_text: 'a', f_textType: 'plain' }, { f_text: 'a', f_textType: 'html' }, true],
  ['Categories', { f_categories: [1, 2] }, { f_categories: [2, 1] }, true],
  ['Categories', { f_categories: [1, 2], f_categories_sort: [] }, { f_categories: [1, 2] }, false],
  ['Created_by', { created_by: 1 }, { created_by: 2 }, true],
])('%s from %o to %o is dirty: %s', (type, before, after, isDirty) => {
  expect(isControlDirty(field(type), before, after)).toBe(isDirty);
});

test('derived keys are never stored', () => {
  expect(getKeysToStore(field('Textfield'))).toEqual(['f_text', 'f_textType']);
  expect(getKeysToStore(field('Date')).toSorted()).toEqual(['f_date', 'f_duration', 'f_endDate', 'f_hasTime']);
  expect(getKeysToStore(field('Persons'))).toEqual(['f_persons']);
});
