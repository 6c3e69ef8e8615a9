import type { EntryValues } from '../records/entry';
import type { TaskData } from './getTaskData';
import { isTaskDone } from './isTaskDone';

export function getTaskProgress(params: { taskData?: TaskData | null; listEntries: readonly EntryValues[] }) {
  const { taskData, listEntries } = params;
  if (!taskData || listEntries.length === 0) return { all: 0, done: 0, percentage: 0 };
  const all = listEntries.length;
  const done = listEntries.filter(entry => isTaskDone(entry, taskData)).length;
  return { all, done, percentage: Math.round((done * 100) / all) };
}
