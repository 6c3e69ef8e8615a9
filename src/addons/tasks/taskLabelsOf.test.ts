import { expect, test } from 'vitest';
import { makeElement, makeLabel } from '@/shared/testing/records';
import { taskLabelsOf } from './taskLabelsOf';

const tagged = (tag: string) => ({ resourceTags: [{ appType: 'base', tag }] });
const deleted = { deprecated_at: '2026-01-01T00:00:00.000Z' };
const uuidOf = (index: number) => makeLabel(index, '').uuid;

test.each([
  ['the first and the last', [{}, {}, {}], {}, [0, 2]],
  ['the tagged ones', [tagged('done'), {}, tagged('todo')], {}, [2, 0]],
  ['another than the done one, where the to-do label was deleted', [tagged('done'), {}, tagged('todo')], {}, [1, 0], 2],
  ['another than the to-do one, where that stands last', [{}, {}, tagged('todo')], {}, [2, 1]],
  ['the chosen ones', [tagged('todo'), tagged('done'), {}], { todo: uuidOf(1), done: uuidOf(2) }, [1, 2]],
])('open and done are %s', (_, labels, chosen, expected, deletedIndex?: number) => {
  const predefinedCategories = labels.map((label, index) =>
    makeLabel(index, `${index}`, { ...label, ...(index === deletedIndex && deleted) }),
  );
  const { todo, done } = taskLabelsOf(
    makeElement(101, 'Categories', { elementData: { predefinedCategories } }),
    chosen,
  );
  expect([todo.id, done.id]).toEqual(expected);
});
