import type { AllId } from '@/shared/records/base';
import type { BodyOf } from '@/shared/requests/requests';
import { ApiRestClient } from '@/shell/services';

export type WorkspaceModel = ReturnType<typeof createWorkspaceModel>;

/** The requests about workspaces that the data layer does not make. They keep nothing and need a connection. */
export function createWorkspaceModel() {
  const rest = ApiRestClient();

  return {
    getWorkspace: (workspaceAllId: AllId) => rest('GET workspaces/:workspaceAllId', { params: { workspaceAllId } }),

    getListsForWorkspace: (workspaceAllId: AllId) =>
      rest('GET workspaces/:workspaceAllId/lists', { params: { workspaceAllId } }),

    getDeprecatedListsForWorkspace: (workspaceAllId: AllId) =>
      rest('GET workspaces/:workspaceAllId/deprecated-lists', { params: { workspaceAllId } }),

    createInviteForWorkspace: (workspaceAllId: AllId, body: BodyOf<'POST workspaces/:workspaceAllId/invites'>) =>
      rest('POST workspaces/:workspaceAllId/invites', { params: { workspaceAllId }, body }),
  };
}
