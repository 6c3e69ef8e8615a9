import { expect, test } from 'vitest';
import { makeTodoList } from '../testing/lists';
import { getTaskData, isTaskListInAnyApp } from './getTaskData';

const { elements, fields, todo, done } = makeTodoList();

test.each([
  ['todos', 'list', true, true],
  ['todos', 'inbox', true, true],
  ['todos', 'defaultFolder', false, false],
  ['todos', 'constructor', false, false],
  ['base', 'list', false, false],
  ['base', 'tasks', false, true],
  ['unknown', 'list', false, false],
])('a list tagged %s/%s', (appType, tag, hasTodoState, isTaskList) => {
  const list = { resourceTags: [{ appType, tag }] };
  const taskData = { listElement: fields.stage, listElementKey: `${fields.stage.uuid}_categories`, todo, done };
  expect(getTaskData({ list, listElements: elements })).toEqual(hasTodoState ? taskData : null);
  expect(isTaskListInAnyApp({ list })).toBe(isTaskList);
});
