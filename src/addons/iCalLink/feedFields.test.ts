import { expect, test } from 'vitest';
import { apps } from '@/shared/constants/apps';
import { makeTodoList } from '@/shared/testing/lists';
import { makeElement } from '@/shared/testing/records';
import { feedFieldOf, feedParts } from './feedFields';

const { fields, elements } = makeTodoList();
const { title, dueDate, notes } = fields;
const other = makeElement(190, 'Textfield');
const stored = { summaryElementId: other.id, dateElementId: 999, descriptionElementId: null };

test.each([
  ['by their tags in the to-do app, whatever was stored', apps.todos, stored, [title.id, dueDate.id, notes.id]],
  ['by their type in a new feed, without the optional one', apps.base, null, [other.id, dueDate.id, undefined]],
  ['as stored, and a deleted field keeps its id', apps.base, stored, [other.id, 999, undefined]],
])('the fields of a feed are found %s', (_, app, stored, expected) => {
  const found = feedParts.map(part =>
    feedFieldOf(part, { fields: [other, ...elements], stored, app, unknown: 'Unknown Field' }),
  );
  expect(found.map(field => field?.id)).toEqual(expected);
  expect(found.some(field => field?.name === 'Unknown Field')).toBe(expected.includes(999));
});
