import { WorkspaceService } from '@/lists/WorkspaceService';
import { isDefaultFolder } from '@/shared/todoTags';
import { AuthenticationService, WorkspacesAndListsLiveCache } from '@/shell/services';

/** Every other folder leads to its archive from its header in the panel; this one has none. */
export async function openArchiveOfDefaultFolder(): Promise<void> {
  const user = AuthenticationService().currentUser$.getValue();
  const folders = await WorkspacesAndListsLiveCache().getWorkspacesWithLists();
  const workspace = folders.find(folder => user && isDefaultFolder(folder, user.id));
  if (workspace) await WorkspaceService.openWorkspaceSettingsDialogModal({ workspace, initialTab: 'deprecatedLists' });
}
