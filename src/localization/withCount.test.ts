import { afterAll, expect, test } from 'vitest';
import { languages } from '@/shared/constants/languages';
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
