import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { localStore } from '@/shell/device/storage';
import { createDockedEntries } from './createDockedEntries';
import { storedDockedEntries } from './storedDockedEntries';

const entry = (uuid: string, listId = 1) => ({ id: 1, uuid, listId, displayString: uuid });

beforeEach(() => {
  vi.stubGlobal('window', new EventTarget());
  onTestFinished(() => void vi.unstubAllGlobals());
  storedDockedEntries.forget();
});

test('entries are docked once, in order, also by several windows in turn', () => {
  const [docked, other, onChange] = [createDockedEntries(), createDockedEntries(), vi.fn()];
  docked.onChange(onChange);
  const withValues = { ...entry('a'), salary_number: 5000 };
  expect([docked.add(withValues), other.add(entry('b')), docked.add(entry('a', 2)), docked.add(entry('b'))]).toEqual([
    0, 1, 2, 1,
  ]);
  expect([entry('b'), entry('b')].map(other.remove)).toEqual([1, -1]);
  expect(docked.getDockedEntries()).toEqual([entry('a'), entry('a', 2)]);
  expect(onChange).toHaveBeenCalledTimes(5);
  window.dispatchEvent(Object.assign(new Event('storage'), { key: 'voxnik-docked-entries' }));
  expect(onChange).toHaveBeenCalledTimes(6);
});

test.each(['{', '{"length":1}', '[null, 3, {"uuid":"a"}]'])('the stored text %s docks nothing', stored => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  localStore.setItem('voxnik-docked-entries', stored);
  expect(createDockedEntries().getDockedEntries()).toEqual([]);
});
