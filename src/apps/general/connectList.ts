import { apps } from '@/shared/constants/apps';
import { resourceTypes } from '@/shared/constants/resources';
import { getTaskDataInAnyApp } from '@/shared/entries/getTaskData';
import { taskTagsOf } from '@/shared/entries/taskTagsOf';
import type { WrittenResourceTag } from '@/shared/records/base';
import type { Element } from '@/shared/records/element';
import type { List } from '@/shared/records/list';
import { VoxnikStore } from '@/shell/services';
import { requireConnection } from '@/ui/dialogs/requireConnection';
import { hasPermissions } from '@/ui/permissions/hasPermissions';

const own = apps.base.resourceTags;

/** What another app holds for tasks are tasks here too, with the same field and labels. */
function taskTagsFor(list: List, listElements: Element[]): WrittenResourceTag[] {
  const tasks = getTaskDataInAnyApp({ list, listElements });
  if (!tasks?.todo || !tasks.done) return [];
  return taskTagsOf(tasks.listElement, tasks.todo, tasks.done);
}

/**
 * Gives another app's list the general app's tags, all in one request. The folder gets its tag too, if the user may
 * change it.
 */
export async function connectList(list: List): Promise<void> {
  requireConnection();
  const voxnik = VoxnikStore();
  const { id: listId, workspaceId } = list;
  const folderTags = hasPermissions({ workspaceId, permissions: ['updateWorkspace'] })
    ? [{ resourceType: resourceTypes.WORKSPACE, tag: own.workspaces.workspace, workspaceId }]
    : [];
  await voxnik.addResourceTags([
    ...folderTags,
    { resourceType: resourceTypes.LIST, tag: own.lists.list, listId },
    ...taskTagsFor(list, await voxnik.elements({ listId }).load()),
  ]);
}
