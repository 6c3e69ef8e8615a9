import type { Entry } from '../records/entry';
import { deriveValues } from './deriveValues';
import { isLive } from './EntryTable';
import { isTaskDone } from './isTaskDone';
import type { OutlineEdit } from './OutlineEdit';
import { putEntry, type WriteContext } from './WriteContext';

/** A task that became done takes all its subtasks along; one that was reopened reopens the tasks above it. */
export function spreadTaskState(context: WriteContext, outlines: readonly OutlineEdit[], before: Entry, after: Entry) {
  const { taskData } = context.schema;
  const isDone = isTaskDone(after, taskData);
  if (!taskData || after.deprecated_at || isDone === isTaskDone(before, taskData)) return;
  const label = isDone ? taskData.done : taskData.todo;
  const state = { [taskData.listElementKey]: label ? [label.id] : [] };

  for (const outline of outlines) {
    const reached = new Set(isDone ? outline.childrenOf(after) : outline.ancestorsOf(after));
    for (const uuid of reached) {
      const task = context.entries.get(uuid);
      if (!isLive(task)) continue;
      if (isDone) for (const child of outline.childrenOf(task)) reached.add(child);
      if (isTaskDone(task, taskData) === isDone) continue;
      putEntry(context, task, deriveValues(context, task, state));
      for (const other of outlines) other.touchParentOf(task);
    }
  }
}
