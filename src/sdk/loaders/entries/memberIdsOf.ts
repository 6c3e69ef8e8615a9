import { listVisibilityTypes } from '@/shared/constants/resources';
import type { Data } from '../../core/resources/Data';

/** Who reaches a list: its own members, then those of its workspace. Somebody may stand in both. */
export function memberIdsOf(data: Data, listId: number): number[] {
  const list = data.lists.get(listId);
  const isOpen = list?.visibility === listVisibilityTypes.LIST_AND_WORKSPACE_MEMBERS;
  return [data.listAccesses(listId), ...(isOpen ? [data.workspaceAccesses(list.workspaceId)] : [])]
    .flatMap(accesses => accesses.all().sort((a, b) => a.id - b.id))
    .flatMap(access => access.userId ?? []);
}
