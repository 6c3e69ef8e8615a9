import { apps } from '@/shared/constants/apps';
import { getTaskData } from '@/shared/entries/getTaskData';
import { globals } from './globals';

/**
 * A list's state field as the running app sees it: each app has tags of its own for that. The host of published lists
 * serves both apps, so there a to-do list, such as a template, is a task list too.
 */
export const taskDataOf = ({ list, listElements }: Omit<Parameters<typeof getTaskData>[0], 'appType'>) =>
  getTaskData({ list, listElements, appType: globals.appType }) ??
  (globals.sites.site === 'public' ? getTaskData({ list, listElements, appType: apps.todos.type }) : null);
