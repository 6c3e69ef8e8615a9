/*
 * Holds the state behind the transfer dialog: the typed address, whether a search is running, and
 * the found user with their workspaces. A search fills found$ with two requests, the second
 * needing the user id from the first. A transfer asks for confirmation, sends the request and
 * swaps the answered workspace into found$. Errors pass through, so callers must handle the
 * rejections of both methods.
 */
import type { TransferableWorkspace } from '@/shared/requests/internalRequests';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikConfirmService } from '@/shell/services';
import { AdminOrganizationService, type OrganizationWithUsers } from './AdminOrganizationService';

/** Finds a person's folders, and hands them to the organization. */
export function createTransfer(scope: Scope, { id: organizationId, name }: OrganizationWithUsers) {
  const email$ = new ObservableValue('');
  const isSearching$ = new ObservableValue(false);
  const found$ = new ObservableValue<{ userId: number; workspaces: readonly TransferableWorkspace[] } | null>(null);
  const begin = scope.newestOnly();

  return {
    email$,
    isSearching$: isSearching$.readOnly(),
    found$: found$.readOnly(),

    async search() {
      // Taken before the check for an empty address, so that searching with a cleared field also
      // outdates a search still under way. Its late answer would otherwise fill found$ again.
      const isNewest = begin();
      found$.setValue(null);
      const email = email$.getValue().trim();
      // An empty address has to switch the flag off here, because the early return below never
      // reaches the finally.
      isSearching$.setValue(email !== '');
      if (!email) return;
      try {
        const { id: userId } = await AdminOrganizationService.getUserByEmail(email);
        const workspaces = await AdminOrganizationService.getWorkspacesForUser(userId);
        if (isNewest()) found$.setValue({ userId, workspaces });
      } finally {
        // An outdated search leaves the flag alone, as it now belongs to the newer one.
        if (isNewest()) isSearching$.setValue(false);
      }
    },

    async transfer(workspace: TransferableWorkspace) {
      if (workspace.organizationId === organizationId) return;
      // Nothing is sent unless this promise resolves; a rejection leaves the method here.
      await VoxnikConfirmService().confirmDelete({
        title: 'Transfer Workspace?',
        text: `Do you want to transfer the workspace "${workspace.name}" to the organization "${name}"?`,
        okButtonText: 'Transfer',
      });
      const moved = await AdminOrganizationService.transferWorkspaceToOrganization({
        workspaceId: workspace.id,
        organizationId,
      });
      // Read only after the waiting, since a search may have replaced or cleared the result
      // meanwhile. If 4 and 7 are listed and 7 was moved, 4 is kept and 7 becomes the answered
      // workspace; if 7 is no longer listed, the entries stay as they are.
      const found = found$.getValue();
      const workspaces = found?.workspaces.map(each => (each.id === moved.id ? moved : each));
      if (found && workspaces) found$.setValue({ ...found, workspaces });
    },
  };
}
