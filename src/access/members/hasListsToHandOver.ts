import { showsWorkspaceMembers } from '@/lists/workspaces/showsWorkspaceMembers';
import { findInbox } from '@/shared/todoTags';
import { AuthenticationService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { listsToHandOver } from './listsToHandOver';

/** Whether the end of the account takes lists along, or an Inbox that others use. What cannot be found out counts. */
export async function hasListsToHandOver(): Promise<boolean> {
  const voxnik = VoxnikStore();
  const { getWorkspacesWithLists, allWorkspaces$ } = WorkspacesAndListsLiveCache();
  const userId = AuthenticationService().requireUser().id;
  try {
    await getWorkspacesWithLists();
    const workspaces = allWorkspaces$.getValue();
    if (listsToHandOver(workspaces, userId, 'account').length > 0) return true;
    const inbox = findInbox(workspaces, userId);
    if (!inbox) return false;
    const accesses = await Promise.all([
      voxnik.listAccesses({ listId: inbox.id }).load(),
      showsWorkspaceMembers(inbox) ? voxnik.workspaceAccesses({ workspaceId: inbox.workspaceId }).load() : [],
    ]);
    return accesses.flat().some(access => access.userId !== userId);
  } catch (error) {
    console.warn(error);
    return true;
  }
}
