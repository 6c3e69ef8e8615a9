import type { AllId } from '@/shared/records/base';
import type { FilterTree } from '@/shared/records/view';
import type { BodyOf, QueryOf } from '@/shared/requests/requests';
import { ApiRestClient } from '@/shell/services';

type SimpleExport = Omit<QueryOf<'GET lists/:listAllId/simple-export'>, 'filter'> & {
  listAllId: AllId;
  filter?: FilterTree;
};

export type ListModel = ReturnType<typeof createListModel>;

/** The requests about lists that the data layer does not make. They keep nothing and need a connection. */
export function createListModel() {
  const rest = ApiRestClient();

  return {
    getList: (listAllId: AllId) => rest('GET lists/:listAllId', { params: { listAllId } }),

    createInviteForList: (listAllId: AllId, body: BodyOf<'POST lists/:listAllId/invites'>) =>
      rest('POST lists/:listAllId/invites', { params: { listAllId }, body }),

    cloneList: (
      listAllId: AllId,
      targetWorkspaceAllId: AllId,
      body: BodyOf<'POST clone/list/:listAllId/workspace/:targetWorkspaceAllId'>,
    ) =>
      rest('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', {
        params: { listAllId, targetWorkspaceAllId },
        body,
      }),

    /** The list into which entries of this one were last moved. */
    getLastTargetList: (params: { listAllId: AllId }) => rest('GET lists/:listAllId/lastTargetList', { params }),

    getListElementMapSuggestions: (lists: { sourceListAllId: AllId; targetListAllId: AllId }) =>
      rest('GET lists/:listAllId/elementMappingSuggestions/:targetListAllId', {
        params: { listAllId: lists.sourceListAllId, targetListAllId: lists.targetListAllId },
      }),

    /** The text for the format "plain", the bytes for "pdf". */
    async exportListSimple({ listAllId, filter, showTaskCheckbox = true, ...options }: SimpleExport) {
      const query = { ...options, showTaskCheckbox, filter: filter && JSON.stringify(filter) };
      const answer = await rest('GET lists/:listAllId/simple-export', { params: { listAllId }, query });
      return 'plain' in answer ? answer.plain : answer;
    },
  };
}
