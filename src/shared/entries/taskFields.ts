import { apps } from '../constants/apps';
import { elementCategoryOf } from '../constants/elementCategories';
import type { Element } from '../records/element';
import { hasTodoTag } from '../todoTags';

const { dueDate, assignments } = apps.todos.resourceTags.listElements;

function fieldFor(listElements: readonly Element[], type: 'Date' | 'Persons', tag: string): Element | undefined {
  const candidates = listElements.filter(field => !field.deprecated_at && elementCategoryOf(field)?.name === type);
  return candidates.find(field => hasTodoTag(field, tag)) ?? candidates[0];
}

/** The field that is tagged as the due date, or else the list's first date. */
export const dueDateFieldOf = (listElements: readonly Element[]) => fieldFor(listElements, 'Date', dueDate);

/** The field that is tagged as the assignments, or else the list's first field of people. */
export const assigneeFieldOf = (listElements: readonly Element[]) => fieldFor(listElements, 'Persons', assignments);
