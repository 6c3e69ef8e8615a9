import { listSchema } from '../entries/listSchema';
import type { Element } from '../records/element';
import { makeElement, makeLabel, makeList, todoTags } from './records';

function withSchema<Fields extends Record<string, Element>>(listId: number, fields: Fields) {
  const list = makeList(listId, { resourceTags: todoTags('list') });
  const elements = Object.values(fields);
  return { list, fields, elements, schema: listSchema(list, elements) };
}

/** A list as the to-do app makes it. */
export function makeTodoList(listId = 1) {
  const id = listId * 100;
  const todo = makeLabel((id + 2) * 10 + 1, 'To-Do', { resourceTags: todoTags('todo') });
  const done = makeLabel((id + 2) * 10 + 2, 'Done', { resourceTags: todoTags('done') });
  const role = (tag: string) => ({ name: tag, resourceTags: todoTags(tag) });
  const fields = {
    title: makeElement(id + 1, 'Textfield', { ...role('title'), isPrimary: true }),
    stage: makeElement(id + 2, 'Categories', {
      ...role('stage'),
      businessData: { categories: [todo.id] },
      elementData: { predefinedCategories: [todo, done], multiple: false },
    }),
    notes: makeElement(id + 3, 'Textfield', role('notes')),
    dueDate: makeElement(id + 4, 'Date', role('dueDate')),
    assignments: makeElement(id + 5, 'Persons', role('assignments')),
    files: makeElement(id + 6, 'Files', role('files')),
  };
  return { ...withSchema(listId, fields), todo, done };
}

/** A to-do list with a field of every other type added. Its References field points to the list itself. */
export function makeFullList(listId = 1) {
  const { list, fields, todo, done } = makeTodoList(listId);
  const id = listId * 100;
  const labels = ['Home', 'Work', 'Errand', 'Später', 'Urgent'].map((name, index) =>
    makeLabel((id + 10) * 10 + index, name),
  );
  const all = {
    ...fields,
    number: makeElement(id + 7, 'Number'),
    link: makeElement(id + 8, 'Link'),
    checkbox: makeElement(id + 9, 'Checkbox'),
    labels: makeElement(id + 10, 'Categories', { elementData: { predefinedCategories: labels } }),
    formula: makeElement(id + 11, 'Formula'),
    references: makeElement(id + 12, 'References', { elementData: { childListUUID: list.uuid, childList: list } }),
    hierarchy: makeElement(id + 13, 'Hierarchy'),
    subentries: makeElement(id + 14, 'Subentries'),
    dependencies: makeElement(id + 15, 'Dependencies'),
    createdAt: makeElement(id + 16, 'Created_at'),
    updatedAt: makeElement(id + 17, 'Updated_at'),
    deprecatedAt: makeElement(id + 18, 'Deprecated_at'),
    createdBy: makeElement(id + 19, 'Created_by'),
    updatedBy: makeElement(id + 20, 'Updated_by'),
    deprecatedBy: makeElement(id + 21, 'Deprecated_by'),
  };
  return { ...withSchema(listId, all), todo, done, labels };
}

export type FullList = ReturnType<typeof makeFullList>;
