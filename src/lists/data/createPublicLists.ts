import { uniqBy } from 'es-toolkit';
import type { AllId } from '@/shared/records/base';
import type { List, WorkspaceWithLists } from '@/shared/records/list';
import { ListModelService } from './ListModelService';
import { WorkspaceModelService } from './WorkspaceModelService';

/** Fetches lists and workspaces that are not the user's own, and remembers those that are published. */
export function createPublicLists() {
  const workspaces = new Map<string, WorkspaceWithLists>();
  const lists = new Map<string, List>();

  return {
    workspaces: () => [...workspaces.values()],
    lists: () =>
      uniqBy([...[...workspaces.values()].flatMap(({ lists }) => lists), ...lists.values()], list => list.uuid).map(
        list => lists.get(list.uuid) ?? list,
      ),

    async loadList(listAllId: AllId): Promise<List> {
      const list = await ListModelService.getList(listAllId);
      if (list.isPublic) lists.set(list.uuid, list);
      else lists.delete(list.uuid);
      return list;
    },

    async loadWorkspace(workspaceAllId: AllId): Promise<WorkspaceWithLists> {
      const { getWorkspace, getListsForWorkspace } = WorkspaceModelService;
      const [record, lists] = await Promise.all([getWorkspace(workspaceAllId), getListsForWorkspace(workspaceAllId)]);
      const workspace = { ...record, lists };
      if (lists.some(list => list.isPublic)) workspaces.set(workspace.uuid, workspace);
      return workspace;
    },

    reset() {
      workspaces.clear();
      lists.clear();
    },
  };
}
