import type { Workspace } from '@/shared/records/list';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { ById } from '../../core/protocol/resources';
import type { Data, Draft } from '../../core/resources/Data';
import { listsOfWorkspace, setWorkspace, withLists } from '../../core/resources/workspacesWithLists';
import { failure } from '../failure';
import { nullable, number, optional, text } from '../parameters';
import { placeBelow } from './placeBelow';

const onWorkspace = {
  resource: 'WORKSPACE',
  directResponse: (data: Data, workspace: Workspace) => withLists(data, workspace),
} as const;

const paramsOf = ({ identifiers }: { identifiers: ById }) => ({ workspaceAllId: identifiers.id });

const placeList = (draft: Draft, workspaceId: number, moved: number, anchor: number) =>
  placeBelow(draft.lists, listsOfWorkspace(draft, workspaceId), { key: 'id', moved, anchor, firstNumber: 1 });

function takeCommentsAlong(draft: Draft, listId: number, workspaceId: number): void {
  const comments = draft.activities(listId);
  for (const comment of comments.all()) comments.set({ ...comment, workspaceId });
}

export const workspaceActions = {
  ...actionHandler('CREATE_WORKSPACE', {
    ...onWorkspace,
    identifierValidation: {},
    payloadValidation: { name: text, uuid: optional(text) },
    save: ({ rest }, { payload: { name, uuid } }) => rest('POST workspaces', { body: { name, uuid } }),
    /** Without its maker's role, the new workspace would pass for somebody else's until the roles are fetched again. */
    applyAnswer(draft, workspace) {
      if (!workspace) return;
      setWorkspace(draft, workspace);
      if (!draft.accesses.isKnown) return;
      const { id: resourceId, created_at: updated_at } = workspace;
      draft.accesses.set({ resourceType: 'Workspace', resourceId, roleId: 'workspaceOwner', updated_at });
    },
    getErrorMessage: (_, { payload }) =>
      failure('STORE.ERROR_MESSAGES.WORKSPACE_CREATION_FAILED', { workspace: payload.name }),
  }),

  ...actionHandler('UPDATE_WORKSPACE', {
    ...onWorkspace,
    payloadValidation: { name: optional(nullable(text)), description: optional(nullable(text)) },
    /** A workspace always has a name. */
    prepare: (_, { payload: { name, ...changes } }) => ({ ...changes, ...(name != null && { name }) }),
    isOptimisticUpdatePossible: (data, { identifiers }) => data.workspaces.get(identifiers.id) !== undefined,
    optimistic: (draft, { identifiers, prepared }) => draft.workspaces.patch(identifiers.id, prepared),
    save: ({ rest }, action) =>
      rest('PUT workspaces/:workspaceAllId', { params: paramsOf(action), body: action.prepared }),
  }),

  ...actionHandler('TRANSFER_WORKSPACE_OWNERSHIP', {
    ...onWorkspace,
    payloadValidation: { userId: number },
    save: ({ rest }, action) =>
      rest('PUT workspaces/:workspaceAllId/owner/:userAllId', {
        params: { ...paramsOf(action), userAllId: action.payload.userId },
      }),
    getErrorMessage: () => failure('TRANSFER_OWNERSHIP_DIALOG.ERROR_MESSAGES.TRANSFER_FAILED'),
  }),

  ...actionHandler('DEPRECATE_WORKSPACE', {
    ...onWorkspace,
    save: ({ rest }, action) => rest('DELETE workspaces/:workspaceAllId', { params: paramsOf(action), body: {} }),
  }),

  ...actionHandler('REORDER_LISTS_OF_WORKSPACE', {
    resource: 'WORKSPACE',
    payloadValidation: { toSortId: number, beforeAnchorId: number },
    optimistic: (draft, { identifiers, payload }) =>
      placeList(draft, identifiers.id, payload.toSortId, payload.beforeAnchorId),
    save: ({ rest }, action) =>
      rest('PUT workspaces/:workspaceAllId/lists/sort', { params: paramsOf(action), body: action.payload }),
    applyAnswer: (draft, lists) => lists?.forEach(list => draft.lists.set(list)),
  }),

  ...actionHandler('MOVE_LIST_TO_WORKSPACE', {
    resource: 'WORKSPACES_WITH_LISTS',
    payloadValidation: { listId: number, workspaceId: number, beforeAnchorId: optional(number) },
    optimistic(draft, { payload: { listId, workspaceId, beforeAnchorId } }) {
      const list = draft.lists.get(listId);
      if (!list || !draft.workspaces.get(workspaceId)) return;
      if (list.workspaceId !== workspaceId) {
        const sortOrder = Math.trunc(listsOfWorkspace(draft, workspaceId).at(-1)?.sortOrder ?? 0) + 1;
        draft.lists.set({ ...list, workspaceId, sortOrder });
        takeCommentsAlong(draft, listId, workspaceId);
      }
      if (beforeAnchorId !== undefined) placeList(draft, workspaceId, listId, beforeAnchorId);
    },
    async save({ rest }, { payload: { listId, workspaceId, beforeAnchorId } }) {
      const moved = await rest('PUT lists/:listAllId/move/:targetWorkspaceAllId', {
        params: { listAllId: listId, targetWorkspaceAllId: workspaceId },
        body: { beforeAnchorId },
      });
      if (beforeAnchorId === undefined) return [moved];
      // Its new neighbours have new numbers too.
      return rest('GET workspaces/:workspaceAllId/lists', { params: { workspaceAllId: workspaceId } });
    },
    applyAnswer(draft, lists, { payload: { listId, workspaceId } }) {
      for (const list of lists) if (list) draft.lists.set(list);
      takeCommentsAlong(draft, listId, workspaceId);
    },
    getErrorMessage(data, { payload }) {
      const [list, workspace] = [data.lists.get(payload.listId)?.name, data.workspaces.get(payload.workspaceId)?.name];
      if (list === undefined || workspace === undefined) return undefined;
      return failure('STORE.ERROR_MESSAGES.MOVE_LIST_TO_WORKSPACE_FAILED', { list, workspace });
    },
  }),
};
