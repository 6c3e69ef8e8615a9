import { getTaskData } from '@/shared/entries/getTaskData';
import { globals } from './globals';

/** A list's state field as the running app sees it: each app has tags of its own for that. */
export const taskDataOf = ({ list, listElements }: Omit<Parameters<typeof getTaskData>[0], 'appType'>) =>
  getTaskData({ list, listElements, appType: globals.appType });
