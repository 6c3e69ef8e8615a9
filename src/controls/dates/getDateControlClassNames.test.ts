import { expect, test } from 'vitest';
import type { Element } from '@/shared/records/element';
import { getDateControlClassNames } from './getDateControlClassNames';

const now = Date.parse('2026-03-10T15:00:00+01:00');

test.each([
  ['a time that has passed today', '2026-03-10T08:00:00+01:00', true, true, ['voxnik-date--due-today']],
  ['yesterday', '2026-03-09T00:00:00+01:00', false, true, ['voxnik-date--overdue']],
  ['today, written in Tokyo', '2026-03-10T00:00:00+09:00', false, true, ['voxnik-date--due-today']],
  ['tomorrow, written in Tokyo', '2026-03-11T00:00:00+09:00', false, true, []],
  ['a field that does not highlight', '2026-03-09T00:00:00+01:00', false, false, []],
  ['no date', null, false, true, []],
])('the due mark of %s', (_, date, hasTime, highlightOverdue, marks) => {
  const element = { uuid: 'due', elementData: { highlightOverdue } } as Element;
  const entry = { due_date: date, due_hasTime: hasTime };
  expect(getDateControlClassNames({ entry, element, now })).toEqual(marks);
});
