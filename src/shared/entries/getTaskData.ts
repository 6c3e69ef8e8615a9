import { appByType, defaultApp } from '../constants/apps';
import { elementCategoryOf } from '../constants/elementCategories';
import { liveLabels } from '../fields/liveLabels';
import type { ResourceTag } from '../records/base';
import type { Category, Element } from '../records/element';
import { valueKey } from '../records/entry';

/** The state field of a task list, with the labels that mean open and done. */
export interface TaskData {
  listElement: Element;
  /** The entry key that holds the state. */
  listElementKey: string;
  todo?: Category;
  done?: Category;
}

interface Tagged {
  resourceTags?: readonly ResourceTag[];
}

export const findByTag = <T extends Tagged>(resources: readonly T[] | undefined, appType: string, tag: string) =>
  resources?.find(({ resourceTags }) => resourceTags?.some(held => held.appType === appType && held.tag === tag));

function getInterfaceMatching(list: Tagged, appType: string) {
  const tasks = appByType(appType)?.interfaces?.tasks;
  if (!tasks) return undefined;
  const held = list.resourceTags?.find(held => held.appType === appType && Object.hasOwn(tasks, held.tag));
  return held && tasks[held.tag];
}

export const isTaskList = ({ list, appType = defaultApp.type }: { list: Tagged; appType?: string }) =>
  getInterfaceMatching(list, appType) !== undefined;

export const isTaskListInAnyApp = ({ list }: { list: Tagged }) =>
  list.resourceTags?.some(({ appType }) => isTaskList({ list, appType })) ?? false;

/** The fields that could serve as a list's state field. */
export const getPossibleTaskElements = ({ listElements }: { listElements: readonly Element[] }) =>
  listElements.filter(element => elementCategoryOf(element)?.name === 'Categories' && liveLabels(element).length >= 2);

export function getTaskData(params: {
  list: Tagged;
  listElements: readonly Element[];
  appType?: string;
}): TaskData | null {
  const { list, listElements, appType = defaultApp.type } = params;
  const tags = getInterfaceMatching(list, appType);
  const listElement = tags && findByTag(listElements, appType, tags.listElement);
  if (!tags || !listElement) return null;
  const labels = liveLabels(listElement);
  return {
    listElement,
    listElementKey: valueKey(listElement, 'categories'),
    todo: findByTag(labels, appType, tags.todo),
    done: findByTag(labels, appType, tags.done),
  };
}

/**
 * For code that serves all apps, like the server. Where two apps hold a list for tasks, the default app's field counts.
 */
export function getTaskDataInAnyApp(params: { list: Tagged; listElements: readonly Element[] }): TaskData | null {
  const appTypes = [defaultApp.type, ...(params.list.resourceTags ?? []).map(({ appType }) => appType)];
  return appTypes.map(appType => getTaskData({ ...params, appType })).find(Boolean) ?? null;
}
