import type { AllId } from '@/shared/records/base';
import type { BodyOf } from '@/shared/requests/requests';
import { ApiRestClient } from '@/shell/services';

/** The requests about workspaces that the data layer does not make. They keep nothing and need a connection. */
export const WorkspaceModelService = {
  getWorkspace: (workspaceAllId: AllId) =>
    ApiRestClient()('GET workspaces/:workspaceAllId', { params: { workspaceAllId } }),

  getListsForWorkspace: (workspaceAllId: AllId) =>
    ApiRestClient()('GET workspaces/:workspaceAllId/lists', { params: { workspaceAllId } }),

  getDeprecatedListsForWorkspace: (workspaceAllId: AllId) =>
    ApiRestClient()('GET workspaces/:workspaceAllId/deprecated-lists', { params: { workspaceAllId } }),

  cloneAllListsOfWorkspaceToExistingWorkspace: (copy: {
    sourceWorkspaceAllId: AllId;
    targetWorkspaceAllId: AllId;
    uuid: string;
  }) =>
    ApiRestClient()('POST clone/template/source-workspace/:sourceWorkspaceAllId/target-workspace/:workspaceAllId', {
      params: { sourceWorkspaceAllId: copy.sourceWorkspaceAllId, workspaceAllId: copy.targetWorkspaceAllId },
      body: { uuid: copy.uuid },
    }),

  createInviteForWorkspace: (workspaceAllId: AllId, body: BodyOf<'POST workspaces/:workspaceAllId/invites'>) =>
    ApiRestClient()('POST workspaces/:workspaceAllId/invites', { params: { workspaceAllId }, body }),
};
