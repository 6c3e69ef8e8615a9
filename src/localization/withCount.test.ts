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
  ['ru', 'Задачи', 'Задачи: 12'],
] as const)('a count in "%s"', (language, name, text) => {
  textTables$.setValue({ ...before, language: languages[language] });
  expect(withCount(12, name)).toBe(text);
});
