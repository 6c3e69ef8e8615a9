import { actionHandler } from '../../core/engine/ActionHandler';
import type { InList } from '../../core/protocol/resources';
import { failure } from '../failure';
import { unlessGone } from '../outdatedSaves';
import { number, optional, text } from '../parameters';
import { accessWrites } from './accessWrites';

const inList = accessWrites('ACCESSES_PER_LIST', (draft, { listId }: InList) => draft.listAccesses(listId), {
  accessType: 'List',
  roleId: 'listAdmin',
});

const inWorkspace = accessWrites(
  'ACCESSES_PER_WORKSPACE',
  (draft, { workspaceId }: { workspaceId: number }) => draft.workspaceAccesses(workspaceId),
  { accessType: 'Workspace', roleId: 'workspaceAdmin' },
);

const inOrganization = accessWrites(
  'ACCESSES_PER_ORGANIZATION',
  (draft, { organizationId }: { organizationId: number }) => draft.organizationAccesses(organizationId),
  { accessType: 'Organization' },
);

export const accessActions = {
  ...actionHandler('CREATE_LIST_ACCESS', {
    ...inList.giving,
    save: ({ rest }, { identifiers, payload }) =>
      rest('POST lists/:listAllId/accesses', { params: { listAllId: identifiers.listId }, body: payload }),
  }),
  ...actionHandler('UPDATE_LIST_ACCESS', {
    ...inList.changing,
    save: ({ rest }, { identifiers, payload: { uuid, roleId } }) =>
      rest('PUT lists/:listAllId/accesses/:accessAllId', {
        params: { listAllId: identifiers.listId, accessAllId: uuid },
        body: { roleId },
      }),
  }),
  ...actionHandler('DELETE_LIST_ACCESS', {
    ...inList.taking,
    save: ({ rest }, { identifiers, payload }) =>
      unlessGone(
        rest('DELETE lists/:listAllId/accesses/:accessAllId', {
          params: { listAllId: identifiers.listId, accessAllId: payload.uuid },
        }),
      ),
  }),

  ...actionHandler('CREATE_WORKSPACE_ACCESS', {
    ...inWorkspace.giving,
    save: ({ rest }, { identifiers, payload }) =>
      rest('POST workspaces/:workspaceAllId/accesses', {
        params: { workspaceAllId: identifiers.workspaceId },
        body: payload,
      }),
  }),
  ...actionHandler('UPDATE_WORKSPACE_ACCESS', {
    ...inWorkspace.changing,
    save: ({ rest }, { identifiers, payload: { uuid, roleId } }) =>
      rest('PUT workspaces/:workspaceAllId/accesses/:accessAllId', {
        params: { workspaceAllId: identifiers.workspaceId, accessAllId: uuid },
        body: { roleId },
      }),
  }),
  ...actionHandler('DELETE_WORKSPACE_ACCESS', {
    ...inWorkspace.taking,
    save: ({ rest }, { identifiers, payload }) =>
      unlessGone(
        rest('DELETE workspaces/:workspaceAllId/accesses/:accessAllId', {
          params: { workspaceAllId: identifiers.workspaceId, accessAllId: payload.uuid },
        }),
      ),
  }),

  ...actionHandler('CREATE_ORGANIZATION_ACCESS', {
    ...inOrganization.takingIn,
    payloadValidation: { uuid: text, userId: number, roleId: text },
    save: ({ rest }, { identifiers, payload }) =>
      rest('POST organizations/:organizationId/accesses', { params: identifiers, body: payload }),
  }),
  ...actionHandler('UPDATE_ORGANIZATION_ACCESS', {
    ...inOrganization.changing,
    save: ({ rest }, { identifiers, payload: { uuid, roleId } }) =>
      rest('PUT organizations/:organizationId/accesses/:accessAllId', {
        params: { ...identifiers, accessAllId: uuid },
        body: { roleId },
      }),
    getErrorMessage: undefined,
  }),
  ...actionHandler('DELETE_ORGANIZATION_ACCESS', {
    ...inOrganization.taking,
    isOptimisticUpdatePossible: (data, action) => inOrganization.accessOf(data, action)?.userId != null,
    save: ({ rest }, { identifiers, payload }) =>
      rest('DELETE organizations/:organizationId/accesses/:accessAllId', {
        params: { ...identifiers, accessAllId: payload.uuid },
      }),
  }),

  ...actionHandler('REPLACE_LIST_USER', {
    resource: 'ACCESSES_PER_LIST',
    payloadValidation: { userId: number, replacementUserId: number, replacementUserUuid: optional(text) },
    async save({ rest }, { identifiers, payload: { userId, ...body } }) {
      await rest('PUT lists/:listAllId/users/:userAllId/replace', {
        params: { listAllId: identifiers.listId, userAllId: userId },
        body,
      });
    },
    getErrorMessage: () => failure('SHARE_DIALOG.ERROR_MESSAGES.REPLACE_MEMBER_FAILED'),
  }),

  ...actionHandler('INVITE_UNREGISTERED_USER', {
    resource: 'USER',
    payloadValidation: { email: text, name: text },
    save: ({ rest }, { identifiers, payload }) =>
      rest('POST users/:userAllId/invite', { params: { userAllId: identifiers.id }, body: payload }),
    getErrorMessage: () => failure('SHARE_DIALOG.ERROR_MESSAGES.ADD_MEMBER_FAILED'),
  }),
};
