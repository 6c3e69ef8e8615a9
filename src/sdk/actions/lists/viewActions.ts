import { homeTextIn, viewChangesToStore } from '@/shared/edits/changesToStore';
import type { ViewChanges } from '@/shared/requests/listRequests';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { ByUuidInList } from '../../core/protocol/resources';
import type { Data } from '../../core/resources/Data';
import { failure } from '../failure';
import { foldEdits } from '../foldEdits';
import { takeOut, unlessGone } from '../outdatedSaves';
import { flag, nullable, number, optional, record, text } from '../parameters';
import { placeBelow } from './placeBelow';

const viewChanges = { name: optional(text), settings: optional(record), isPublic: optional(flag) };

const viewEdit = { ...viewChanges, mergeBase: optional(record) };

const viewParams = ({ listId, uuid }: ByUuidInList) => ({ listAllId: listId, viewAllId: uuid });

const viewOf = (data: Data, { listId, uuid }: ByUuidInList) => data.views(listId).get(uuid);

/** The text of a wiki's home page is named, since it exists nowhere else. */
function updateFailure({ name, settings }: ViewChanges, held: ViewChanges | undefined) {
  const [viewName, written] = [name ?? held?.name, homeTextIn(settings)];
  return written
    ? failure('STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE', { displayString: viewName, value: written.text })
    : failure('STORE.ERROR_MESSAGES.UPDATE_LIST_VIEW_FAILED', { name: viewName });
}

export const viewActions = {
  ...actionHandler('CREATE_LIST_VIEW', {
    resource: 'VIEW',
    payloadValidation: { ...viewChanges, name: text, type: number },
    save: ({ rest }, { identifiers: { listId, uuid }, payload }) =>
      rest('POST users/me/lists/:listAllId/views', { params: { listAllId: listId }, body: { ...payload, uuid } }),
    getErrorMessage: (_, { payload: { name } }) => failure('STORE.ERROR_MESSAGES.CREATE_LIST_VIEW_FAILED', { name }),
  }),

  ...actionHandler('MIGRATE_MINDMAP_VIEW', {
    resource: 'VIEW',
    save: ({ rest }, { identifiers }) =>
      rest('POST lists/:listAllId/nodewisp/:viewAllId/migrate', { params: viewParams(identifiers) }),
    applyAnswer(draft, { mindmapView, subentriesElement }, { identifiers: { listId, uuid } }) {
      if (mindmapView.uuid !== uuid) draft.views(listId).delete(uuid);
      draft.views(listId).set(mindmapView);
      draft.elements(subentriesElement.listId).set(subentriesElement);
    },
    directResponse: (_, answer) => answer.mindmapView,
  }),

  ...actionHandler('UPDATE_LIST_VIEW', {
    resource: 'VIEW',
    payloadValidation: viewEdit,
    onlySaveLastQueuedAction: foldEdits('settings'),
    isOptimisticUpdatePossible: (data, { identifiers }) => viewOf(data, identifiers) !== undefined,
    optimistic: (draft, { identifiers, payload }) =>
      draft.views(identifiers.listId).patch(identifiers.uuid, viewChangesToStore(viewOf(draft, identifiers)!, payload)),
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/views/:viewAllId', { params: viewParams(identifiers), body: payload }),
    getErrorMessage: (data, { identifiers, payload }) => updateFailure(payload, viewOf(data, identifiers)),
  }),

  ...actionHandler('UPDATE_USER_VIEW', {
    resource: 'USER_VIEW',
    payloadValidation: viewEdit,
    onlySaveLastQueuedAction: foldEdits('settings'),
    isOptimisticUpdatePossible: (data, { identifiers }) => data.userViews.get(identifiers.uuid) !== undefined,
    optimistic: (draft, { identifiers: { uuid }, payload }) =>
      draft.userViews.patch(uuid, viewChangesToStore(draft.userViews.get(uuid)!, payload)),
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT users/me/views/:viewAllId/', { params: { viewAllId: identifiers.uuid }, body: payload }),
    getErrorMessage: (data, { identifiers, payload }) => updateFailure(payload, data.userViews.get(identifiers.uuid)),
  }),

  ...actionHandler('REORDER_LIST_VIEW', {
    resource: 'VIEWS',
    payloadValidation: { toSortUuid: text, beforeAnchorUuid: nullable(text) },
    isOptimisticUpdatePossible: (data, { identifiers }) => data.views(identifiers.listId).size > 0,
    optimistic(draft, { identifiers, payload: { toSortUuid: moved, beforeAnchorUuid: anchor } }) {
      const views = draft.views(identifiers.listId);
      placeBelow(views, views.all(), { key: 'uuid', moved, anchor, firstNumber: 0 });
    },
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/views/sort', {
        params: { listAllId: identifiers.listId },
        body: { toSortAllId: payload.toSortUuid, beforeAnchorAllId: payload.beforeAnchorUuid },
      }),
    getErrorMessage: (data, { identifiers, payload }) =>
      failure('STORE.ERROR_MESSAGES.REORDER_LIST_VIEW_FAILED', {
        name: data.views(identifiers.listId).get(payload.toSortUuid)?.name,
      }),
  }),

  ...actionHandler('DEPRECATE_LIST_VIEW', {
    resource: 'VIEW',
    prepare: (data, { identifiers }) => viewOf(data, identifiers),
    optimistic: (draft, { identifiers: { listId, uuid } }) => draft.views(listId).delete(uuid),
    optimisticServerResponse: (_, { prepared, timestamp }) => prepared && { ...prepared, deprecated_at: timestamp },
    save: ({ rest }, { identifiers }) =>
      unlessGone(rest('DELETE lists/:listAllId/views/:viewAllId', { params: viewParams(identifiers) })),
    applyAnswer: (draft, view, { identifiers: { listId, uuid } }) => takeOut(draft.views(listId), uuid, view),
    getErrorMessage: (_, { prepared }) =>
      failure('STORE.ERROR_MESSAGES.DEPRECATE_LIST_VIEW_FAILED', { name: prepared?.name }),
  }),
};
