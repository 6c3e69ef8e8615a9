/* What may be done to a field. The dialogs show these reasons, and the server refuses by them. */
import { elementCategoryOf } from '../constants/elementCategories';
import { getTaskData } from '../entries/getTaskData';
import type { Category, Element } from '../records/element';
import type { List } from '../records/list';
import { isInbox } from '../todoTags';

/** One for each app in which this field says whether a task is done. */
const taskStatesIn = (list: List, field: Element) =>
  list.resourceTags.flatMap(({ appType }) => getTaskData({ list, listElements: [field], appType }) ?? []);

/** The Inbox needs every field that it was made with; any other task list only its state. */
const isNeededForTasks = (list: List, field: Element): boolean =>
  taskStatesIn(list, field).length > 0 || (isInbox(list) && field.resourceTags.length > 0);

/** The labels that mean open and done cannot be deleted. */
export function taskStateOfLabel(list: List, field: Element, { id }: Partial<Category>): 'todo' | 'done' | undefined {
  if (id === undefined) return undefined;
  const states = taskStatesIn(list, field);
  return (['todo', 'done'] as const).find(name => states.some(state => state[name]?.id === id));
}

export function reasonNotToDelete(list: List, field: Element) {
  if (field.isPrimary) return 'DETAILS_VIEW.CANNOT_DELETE_PRIMARY_ELEMENT';
  if (elementCategoryOf(field)?.isStatic) return 'DETAILS_VIEW.CANNOT_DELETE_STATIC_ELEMENT';
  if (isNeededForTasks(list, field)) return 'DETAILS_VIEW.CANNOT_DELETE_TASK_CATEGORY_ELEMENT';
}

export function reasonNotToConvert(list: List, field: Element) {
  if (field.isPrimary) return 'ELEMENT_SETTINGS.ERROR_MESSAGES.CANNOT_CONVERT_PRIMARY_ELEMENT';
  if (isNeededForTasks(list, field)) return 'DETAILS_VIEW.CANNOT_DELETE_TASK_CATEGORY_ELEMENT';
}

export function reasonNotToBePrimary(field: Element) {
  if (field.isPrimary) return 'DETAILS_VIEW.ELEMENT_IS_ALREADY_PRIMARY';
  if (elementCategoryOf(field)?.name !== 'Textfield') return 'DETAILS_VIEW.ONLY_TEXTFIELDS_CAN_BE_PRIMARY';
}
