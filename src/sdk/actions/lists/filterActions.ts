import { actionHandler } from '../../core/engine/ActionHandler';
import type { ByUuidInList } from '../../core/protocol/resources';
import type { Data } from '../../core/resources/Data';
import { failure } from '../failure';
import { takeOut, unlessGone } from '../outdatedSaves';

const filterParams = ({ listId, uuid }: ByUuidInList) => ({ listAllId: listId, filterAllId: uuid });

const filterOf = (data: Data, { listId, uuid }: ByUuidInList) => data.filters(listId).get(uuid);

export const filterActions = {
  ...actionHandler('CREATE_LIST_FILTER', {
    resource: 'LIST_FILTER',
    save: ({ rest }, { identifiers: { listId, uuid }, payload }) =>
      rest('POST users/me/lists/:listAllId/filters', { params: { listAllId: listId }, body: { ...payload, uuid } }),
    getErrorMessage: (_, { payload: { name } }) => failure('STORE.ERROR_MESSAGES.CREATE_LIST_FILTER_FAILED', { name }),
  }),

  ...actionHandler('UPDATE_LIST_FILTER', {
    resource: 'LIST_FILTER',
    isOptimisticUpdatePossible: (data, { identifiers }) => filterOf(data, identifiers) !== undefined,
    optimistic: (draft, { identifiers: { listId, uuid }, payload }) => draft.filters(listId).patch(uuid, payload),
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/filters/:filterAllId', { params: filterParams(identifiers), body: payload }),
    getErrorMessage: (data, { identifiers, payload }) =>
      failure('STORE.ERROR_MESSAGES.UPDATE_LIST_FILTER_FAILED', {
        name: payload.name ?? filterOf(data, identifiers)?.name,
      }),
  }),

  ...actionHandler('DEPRECATE_LIST_FILTER', {
    resource: 'LIST_FILTER',
    save: ({ rest }, { identifiers }) =>
      unlessGone(rest('DELETE lists/:listAllId/filters/:filterAllId', { params: filterParams(identifiers) })),
    applyAnswer: (draft, filter, { identifiers: { listId, uuid } }) => takeOut(draft.filters(listId), uuid, filter),
    getErrorMessage: (data, { identifiers }) =>
      failure('STORE.ERROR_MESSAGES.DEPRECATE_LIST_FILTER_FAILED', { name: filterOf(data, identifiers)?.name }),
  }),
};
