import { expect, test } from 'vitest';
import { guardedStorage } from './storage';

test('what a full store refuses lasts for the page, and does not hide a later write', () => {
  const saved = new Map([
    ['language', 'fr'],
    ['docks', '{broken'],
  ]);
  let isFull = true;
  const store = guardedStorage(() => ({
    getItem: key => saved.get(key) ?? null,
    removeItem: key => void saved.delete(key),
    setItem(key, value) {
      if (isFull) throw new Error('QuotaExceededError');
      saved.set(key, value);
    },
  }));

  expect(store.setItem('language', 'de')).toBe(false);
  expect(store.getItem('language')).toBe('de');
  isFull = false;
  expect(store.setItem('language', 'es')).toBe(true);
  expect(store.getItem('language')).toBe('es');
  expect(store.getJson('docks')).toBeNull();
});
