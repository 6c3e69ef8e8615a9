import { afterAll, expect, test } from 'vitest';
import { languages } from '@/shared/constants/languages';
import { entryNameOf } from './entryNameOf';
import { textTables$ } from './textTables';
import { withCount } from './withCount';

const before = textTables$.getValue();
afterAll(() => textTables$.setValue(before));

test.each([
  ['en', 'Tasks', '12 Tasks'],
  ['es', 'Tareas', '12 tareas'],
  ['de', 'Aufgaben', '12 Aufgaben'],
  ['ko', '할 일', '할 일 12개'],
  ['ru', 'Задачи', 'Задачи: 12'],
  ['zh', '任務', '12 個任務'],
] as const)('a count in "%s"', (language, name, text) => {
  textTables$.setValue({ ...before, language: languages[language] });
  expect(withCount(12, name)).toBe(text);
});

test.each([
  ['en', ['0 Entries', '1 Entry', '2 Entries']],
  ['fr', ['0 entry', '1 entry', '2 entries']],
  ['ru', ['Entries: 0', 'Entry: 1', 'Entries: 21']],
  ['ko', ['Entries 0개', 'Entry 1개', 'Entries 2개']],
] as const)('none, one and several in "%s"', (language, texts) => {
  textTables$.setValue({ ...before, language: languages[language] });
  const list = { itemName: 'Entry', itemNamePlural: 'Entries' };
  const counts = [0, 1, language === 'ru' ? 21 : 2];
  expect(counts.map(amount => withCount(amount, entryNameOf({ list, amount })))).toEqual(texts);
});
