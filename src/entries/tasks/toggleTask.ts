import type { TaskData } from '@/shared/entries/getTaskData';
import { isTaskDone } from '@/shared/entries/isTaskDone';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';
import { SoundService } from '@/shell/device/SoundService';

export interface TaskToToggle {
  list: List;
  listEntry: Entry;
  taskData: TaskData;
  /** Also moves a completed task to the top, and a reopened one to the end. */
  reorderOnCheck?: boolean;
}

/**
 * Completes an open task or reopens a done one. False when nothing was done, because the person may not change the task
 * or it is an occurrence that is not stored.
 */
export async function toggleTask({ list, listEntry, taskData, reorderOnCheck }: TaskToToggle): Promise<boolean> {
  const wasDone = isTaskDone(listEntry, taskData);
  const stage = wasDone ? taskData.todo : taskData.done;
  if (!stage || (listEntry.occurrence && listEntry.occurrence.id == null)) return false;

  const voxnik = VoxnikStore();
  try {
    await voxnik
      .currentUser()
      .checkPermissions({ listId: list.id, workspaceId: list.workspaceId, permissions: ['updateListEntries'] });
  } catch {
    return false;
  }

  const entry = voxnik.entry({ uuid: listEntry.uuid, listId: listEntry.listId });
  const place = { beforeAnchorUuid: null, shouldBeLastInGroup: wasDone };
  const dispatched = reorderOnCheck
    ? voxnik.dispatch(entry.reorder({ valuesX: [stage.id], elementIdX: taskData.listElement.id, ...place }))
    : voxnik.dispatch(entry.update({ updated_at: new Date(), [taskData.listElementKey]: [stage.id] }));
  // Started before the change is saved: some browsers allow sound only directly after a click or key press.
  if (!wasDone && SoundService.isSoundEnabled()) void SoundService.playTaskCompleteSound();
  await dispatched;
  return true;
}
