import type { EntryValues } from '../records/entry';
import type { TaskData } from './getTaskData';

/** Done is the done label alone; every other combination of labels is open. */
export function isTaskDone(entry: EntryValues, taskData: TaskData | null | undefined): boolean {
  if (!taskData?.done) return false;
  const labelIds = entry[taskData.listElementKey];
  return Array.isArray(labelIds) && labelIds.length === 1 && labelIds[0] === taskData.done.id;
}
