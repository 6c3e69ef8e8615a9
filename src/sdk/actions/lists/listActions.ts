import { pick } from 'es-toolkit';
import { listVisibilityTypes } from '@/shared/constants/resources';
import { listChangesToStore } from '@/shared/edits/changesToStore';
import type { List } from '@/shared/records/list';
import type { ListChanges } from '@/shared/requests/listRequests';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { ById } from '../../core/protocol/resources';
import type { Draft } from '../../core/resources/Data';
import { failure } from '../failure';
import { nullable, number, oneOf, optional, text } from '../parameters';

type OnList = { identifiers: ById };

const SENT_KEYS = [
  'name',
  'description',
  'iconClassNames',
  'iconColor',
  'iconBackgroundColor',
  'itemName',
  'itemNamePlural',
  'defaultViewModus',
  'settings',
  'mergeBase',
] as const;

const resource = 'LIST';

const paramsOf = ({ identifiers }: OnList) => ({ listAllId: identifiers.id });

const showPayload = (draft: Draft, { identifiers, payload }: OnList & { payload: Partial<List> }) =>
  draft.lists.patch(identifiers.id, payload);

function updateFailure({ name, iconClassNames, defaultViewModus }: ListChanges) {
  if (typeof name === 'string') return failure('LISTS.ERRORS.RENAMING_FAILED');
  if (typeof iconClassNames === 'string') return failure('LIST_SETTINGS_DIALOG.ERROR_MESSAGES.UPDATE_ICON_FAILED');
  return defaultViewModus === undefined
    ? failure('LISTS.ERRORS.UPDATING_FAILED')
    : failure('LIST_SETTINGS_DIALOG.ERROR_MESSAGES.UPDATE_DEFAULT_VIEW_MODUS_FAILED');
}

export const listActions = {
  ...actionHandler('CREATE_LIST', {
    resource,
    identifierValidation: {},
    payloadValidation: { name: text, workspaceId: number, uuid: optional(text), defaultViewModus: optional(number) },
    save: ({ rest }, { payload: { name, uuid, workspaceId } }) =>
      rest('POST workspaces/:workspaceAllId/lists', { params: { workspaceAllId: workspaceId }, body: { name, uuid } }),
    getErrorMessage: (_, { payload }) => failure('STORE.ERROR_MESSAGES.CREATE_LIST_FAILED', { list: payload.name }),
  }),

  ...actionHandler('UPDATE_LIST', {
    resource,
    isOptimisticUpdatePossible: (data, { identifiers }) => data.lists.get(identifiers.id) !== undefined,
    optimistic: (draft, { identifiers: { id }, payload }) =>
      draft.lists.patch(id, listChangesToStore(draft.lists.get(id)!, payload)),
    save: ({ rest }, action) =>
      rest('PUT lists/:listAllId', { params: paramsOf(action), body: pick(action.payload, SENT_KEYS) }),
    getErrorMessage: (_, { payload }) => updateFailure(payload),
  }),

  ...actionHandler('UPDATE_LIST_VISIBILITY', {
    resource,
    payloadValidation: { visibility: oneOf(...Object.values(listVisibilityTypes)) },
    optimistic: showPayload,
    save: ({ rest }, action) =>
      rest('PUT lists/:listAllId/visibility', { params: paramsOf(action), body: action.payload }),
    getErrorMessage: (_, { payload }) =>
      failure(payload.visibility ? 'LISTS.ERRORS.MAKE_PUBLIC_FAILED' : 'LISTS.ERRORS.MAKE_PRIVATE_FAILED'),
  }),

  ...actionHandler('UPDATE_LIST_BACKGROUND', {
    resource,
    payloadValidation: { backgroundId: nullable(number) },
    isOptimisticUpdatePossible: (data, { payload: { backgroundId } }) =>
      backgroundId === null || data.backgrounds.get(backgroundId) !== undefined,
    optimistic: showPayload,
    save: ({ rest }, action) =>
      rest('PUT lists/:listAllId/background', { params: paramsOf(action), body: action.payload }),
  }),

  ...actionHandler('PUBLISH_LIST', {
    resource,
    optimistic: (draft, { identifiers }) => draft.lists.patch(identifiers.id, { isPublic: true }),
    save: ({ rest }, action) => rest('PUT lists/:listAllId/publish', { params: paramsOf(action), body: {} }),
  }),

  ...actionHandler('UNPUBLISH_LIST', {
    resource,
    optimistic: (draft, { identifiers }) => draft.lists.patch(identifiers.id, { isPublic: false }),
    save: ({ rest }, action) => rest('PUT lists/:listAllId/unpublish', { params: paramsOf(action), body: {} }),
  }),

  // Not shown ahead: the server changes two roles with it, and the person is told when it is done.
  ...actionHandler('TRANSFER_LIST_OWNERSHIP', {
    resource,
    payloadValidation: { userId: number },
    save: ({ rest }, action) =>
      rest('PUT lists/:listAllId/owner/:userAllId', {
        params: { ...paramsOf(action), userAllId: action.payload.userId },
      }),
    getErrorMessage: () => failure('TRANSFER_OWNERSHIP_DIALOG.ERROR_MESSAGES.TRANSFER_FAILED'),
  }),

  ...actionHandler('DEPRECATE_LIST', {
    resource,
    save: ({ rest }, action) => rest('DELETE lists/:listAllId', { params: paramsOf(action) }),
    getErrorMessage: () => failure('LISTS.ERRORS.DEPRECATION_FAILED'),
  }),

  ...actionHandler('RESTORE_LIST', {
    resource,
    save: ({ rest }, action) => rest('PUT deprecated-lists/:listAllId/restore', { params: paramsOf(action) }),
    getErrorMessage: () => failure('LISTS.ERRORS.RESTORATION_FAILED'),
  }),

  ...actionHandler('DELETE_LIST', {
    resource,
    save: ({ rest }, action) => rest('DELETE deprecated-lists/:listAllId', { params: paramsOf(action) }),
    applyAnswer(draft, removed, { identifiers }, publish) {
      if (draft.lists.get(identifiers.id)) draft.lists.delete(identifiers.id);
      // The state holds no trashed lists, but the archive shows them.
      else if (removed) publish({ resource, identifiers, changes: { removed } });
    },
    getErrorMessage: () => failure('LISTS.ERRORS.DELETION_FAILED'),
  }),
};
