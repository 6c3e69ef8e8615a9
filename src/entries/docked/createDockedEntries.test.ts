import { expect, test, vi } from 'vitest';
import { localStore } from '@/shell/device/storage';
import { createDockedEntries } from './createDockedEntries';
import { DOCKED_ENTRIES_KEY } from './dockedEntriesKey';

const entry = (uuid: string, listId = 1) => ({ id: 1, uuid, listId, displayString: uuid });

test('entries are docked once, in order, and are there after a restart', () => {
  localStore.removeItem(DOCKED_ENTRIES_KEY);
  const docked = createDockedEntries();
  const withValues = { ...entry('a'), salary_number: 5000 };
  expect([withValues, entry('b'), entry('a', 2), entry('b')].map(docked.add)).toEqual([0, 1, 2, 1]);
  expect([entry('b'), entry('b')].map(docked.remove)).toEqual([1, -1]);
  expect(createDockedEntries().getDockedEntries()).toEqual([entry('a'), entry('a', 2)]);
});

test.each(['{', '{"length":1}', '[null, 3, {"uuid":"a"}]'])('the stored text %s docks nothing', stored => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  localStore.setItem(DOCKED_ENTRIES_KEY, stored);
  expect(createDockedEntries().getDockedEntries()).toEqual([]);
});
