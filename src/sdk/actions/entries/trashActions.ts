import { isError } from '@/shared/constants/errorCodes';
import { restoreEntries } from '@/shared/entries/restoreEntries';
import { trashEntries } from '@/shared/entries/trashEntries';
import { actionHandler } from '../../core/engine/ActionHandler';
import { failure } from '../failure';
import { unlessGone } from '../outdatedSaves';
import { flag, orElse, time } from '../parameters';
import { entryNames } from './entryNames';
import { changeEntry, entryParams, isListEntryCached, namedEntry, titleOf } from './onEntry';

export const trashActions = {
  ...actionHandler('DEPRECATE_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    payloadValidation: { deprecated_at: time, removeEntriesFromReferences: orElse(flag, false) },
    isOptimisticUpdatePossible: isListEntryCached,
    optimistic: (draft, action, build) =>
      changeEntry(draft, action, build, ({ context, entry }) => {
        trashEntries(context, [entry.uuid], action.payload.deprecated_at);
      }),
    optimisticServerResponse: namedEntry,
    save: ({ rest }, { identifiers, payload }) =>
      unlessGone(
        rest('DELETE lists/:listAllId/entries/:entryAllId', { params: entryParams(identifiers), body: payload }),
      ),
    getErrorMessage(data, action) {
      const entry = namedEntry(data, action);
      return entry
        ? failure('STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED', { displayString: titleOf(entry) })
        : failure('STORE.ERROR_MESSAGES.DEPRECATE_ENTRY_FAILED_GENERIC');
    },
  }),

  ...actionHandler('RESTORE_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    isOptimisticUpdatePossible: isListEntryCached,
    optimistic: (draft, action, build) =>
      changeEntry(draft, action, build, ({ context, entry }) => restoreEntries(context, [entry.uuid])),
    optimisticServerResponse: namedEntry,
    save: ({ rest }, { identifiers }) =>
      rest('PUT lists/:listAllId/entries/:entryAllId/restore', { params: entryParams(identifiers) }),
    getErrorMessage(data, action) {
      const entry = namedEntry(data, action);
      return failure('LIST_ENTRIES.ERRORS.RESTORING_ONE_ENTRY_FAILED', {
        ...entryNames(data, action.identifiers.listId),
        displayString: entry && titleOf(entry),
      });
    },
  }),

  // Never follows a move, and spares an entry that somebody has taken out of the trash meanwhile.
  ...actionHandler('DELETE_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    optimistic(draft, { identifiers: { listId, uuid } }) {
      if (draft.entries(listId).get(uuid)?.deprecated_at) draft.entries(listId).delete(uuid);
    },
    optimisticServerResponse: () => undefined,
    async save({ rest }, { identifiers }) {
      const params = entryParams(identifiers);
      try {
        return await rest('DELETE lists/:listAllId/deprecated-entries/:entryAllId', { params });
      } catch (error) {
        if (!isError(error, 'NOT_FOUND')) throw error;
        // The server also answers "not found" for a list that the user has lost. Then the entry must not count as
        // deleted: the list may be given back, and a deleted uuid is never taken in again.
        const entry = await unlessGone(rest('GET lists/:listAllId/entries/:entryAllId', { params }));
        if (entry?.uuid === identifiers.uuid) throw error;
        await rest('GET lists/:listAllId/updated-at', { params });
        return null;
      }
    },
    applyAnswer(draft, spared, { identifiers: { listId, uuid } }) {
      if (spared) draft.entries(spared.listId).set(spared);
      else draft.entries(listId).delete(uuid);
    },
    getErrorMessage(data, { identifiers: { listId, uuid } }) {
      const entry = data.entries(listId).get(uuid);
      return entry
        ? failure('STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED', { displayString: titleOf(entry) })
        : failure('STORE.ERROR_MESSAGES.DELETE_ENTRY_FAILED_GENERIC');
    },
  }),
};
