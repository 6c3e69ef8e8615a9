import type { AllId } from '@/shared/records/base';
import type { FilterTree } from '@/shared/records/view';
import type { BodyOf, QueryOf } from '@/shared/requests/requests';
import { ApiRestClient } from '@/shell/services';

type TableExport = Omit<QueryOf<'GET lists/:listAllId/export'>, 'filter'> & { listId: AllId; filter?: FilterTree };

type SimpleExport = Omit<QueryOf<'GET lists/:listAllId/simple-export'>, 'filter'> & {
  listAllId: AllId;
  filter?: FilterTree;
};

/** The requests about lists that the data layer does not make. They keep nothing and need a connection. */
export const ListModelService = {
  getList: (listAllId: AllId) => ApiRestClient()('GET lists/:listAllId', { params: { listAllId } }),

  createInviteForList: (listAllId: AllId, body: BodyOf<'POST lists/:listAllId/invites'>) =>
    ApiRestClient()('POST lists/:listAllId/invites', { params: { listAllId }, body }),

  cloneList: (
    listAllId: AllId,
    targetWorkspaceAllId: AllId,
    body: BodyOf<'POST clone/list/:listAllId/workspace/:targetWorkspaceAllId'>,
  ) =>
    ApiRestClient()('POST clone/list/:listAllId/workspace/:targetWorkspaceAllId', {
      params: { listAllId, targetWorkspaceAllId },
      body,
    }),

  cloneListTemplate: (copy: {
    listAllId: AllId;
    workspaceAllId: AllId;
    options: BodyOf<'POST clone/template/list/:sourceListAllId/workspace/:workspaceAllId'>;
  }) =>
    ApiRestClient()('POST clone/template/list/:sourceListAllId/workspace/:workspaceAllId', {
      params: { sourceListAllId: copy.listAllId, workspaceAllId: copy.workspaceAllId },
      body: copy.options,
    }),

  /** The server answers when the lists are whole, and shows them as being built until then. */
  importTrello: (workspaceAllId: AllId, body: BodyOf<'POST workspaces/:workspaceAllId/lists/import/trello'>) =>
    ApiRestClient()('POST workspaces/:workspaceAllId/lists/import/trello', { params: { workspaceAllId }, body }),
  importAsana: (workspaceAllId: AllId, body: BodyOf<'POST workspaces/:workspaceAllId/lists/import/asana'>) =>
    ApiRestClient()('POST workspaces/:workspaceAllId/lists/import/asana', { params: { workspaceAllId }, body }),
  importWunderlistLists: (
    workspaceAllId: AllId,
    body: BodyOf<'POST workspaces/:workspaceAllId/lists/import/wunderlist'>,
  ) => ApiRestClient()('POST workspaces/:workspaceAllId/lists/import/wunderlist', { params: { workspaceAllId }, body }),
  importWunderlistFolders: (body: BodyOf<'POST workspaces/import/wunderlist'>) =>
    ApiRestClient()('POST workspaces/import/wunderlist', { body }),
  importMSTodoFolders: (workspaceAllId: AllId, body: BodyOf<'POST workspaces/:workspaceAllId/lists/import/mstodo'>) =>
    ApiRestClient()('POST workspaces/:workspaceAllId/lists/import/mstodo', { params: { workspaceAllId }, body }),
  importMSTodoGroups: (body: BodyOf<'POST workspaces/import/mstodo'>) =>
    ApiRestClient()('POST workspaces/import/mstodo', { body }),
  importCsv: (workspaceAllId: AllId, body: BodyOf<'POST workspaces/:workspaceAllId/lists/import/csv'>) =>
    ApiRestClient()('POST workspaces/:workspaceAllId/lists/import/csv', { params: { workspaceAllId }, body }),
  previewCsv: (workspaceAllId: AllId, body: BodyOf<'POST workspaces/:workspaceAllId/lists/import/csv/preview'>) =>
    ApiRestClient()('POST workspaces/:workspaceAllId/lists/import/csv/preview', { params: { workspaceAllId }, body }),

  /** The list into which entries of this one were last moved. */
  getLastTargetList: (params: { listAllId: AllId }) =>
    ApiRestClient()('GET lists/:listAllId/lastTargetList', { params }),

  getListElementMapSuggestions: (lists: { sourceListAllId: AllId; targetListAllId: AllId }) =>
    ApiRestClient()('GET lists/:listAllId/elementMappingSuggestions/:targetListAllId', {
      params: { listAllId: lists.sourceListAllId, targetListAllId: lists.targetListAllId },
    }),

  /** `{ string }` for the format "csv", the bytes for "pdf". What is left out has the server's default. */
  exportList: ({ listId, filter, ...options }: TableExport) =>
    ApiRestClient()('GET lists/:listAllId/export', {
      params: { listAllId: listId },
      query: { ...options, filter: filter && JSON.stringify(filter) },
    }),

  /** The text for the format "plain", the bytes for "pdf". */
  async exportListSimple({ listAllId, filter, showTaskCheckbox = true, ...options }: SimpleExport) {
    const query = { ...options, showTaskCheckbox, filter: filter && JSON.stringify(filter) };
    const answer = await ApiRestClient()('GET lists/:listAllId/simple-export', { params: { listAllId }, query });
    return 'plain' in answer ? answer.plain : answer;
  },
};
