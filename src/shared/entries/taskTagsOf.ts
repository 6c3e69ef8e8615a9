import { apps } from '../constants/apps';
import { resourceTypes } from '../constants/resources';
import type { WrittenResourceTag } from '../records/base';
import type { Category, Element } from '../records/element';

const own = apps.base.resourceTags;

/** Whatever makes a list a task list of the general app: its state field, with the labels for open and done. */
export function taskTagsOf({ id: elementId, listId }: Element, todo: Category, done: Category): WrittenResourceTag[] {
  const field = { listId, elementId };
  return [
    { resourceType: resourceTypes.LIST, tag: own.lists.tasks, listId },
    { resourceType: resourceTypes.LIST_ELEMENT, tag: own.listElements.stage, ...field },
    { resourceType: resourceTypes.CATEGORY, tag: own.categories.todo, ...field, categoryId: todo.id },
    { resourceType: resourceTypes.CATEGORY, tag: own.categories.done, ...field, categoryId: done.id },
  ];
}
