import type { List, Template } from '@/shared/records/list';
import { ListModelService } from '../data/ListModelService';
import { WorkspaceModelService } from '../data/WorkspaceModelService';

/** Gives the new list where the template is a single one. Another try with the same uuid makes no second copy. */
export async function copyTemplate(
  template: Template,
  workspaceAllId: number,
  uuid: string,
): Promise<List | undefined> {
  const { listToClone: list, workspaceToClone: workspace } = template;
  if (list) {
    const options = { name: list.name, uuid, isBuilding: true };
    return ListModelService.cloneListTemplate({ listAllId: list.id, workspaceAllId, options });
  }
  await WorkspaceModelService.cloneAllListsOfWorkspaceToExistingWorkspace({
    sourceWorkspaceAllId: workspace!.id,
    targetWorkspaceAllId: workspaceAllId,
    uuid,
  });
  return undefined;
}
