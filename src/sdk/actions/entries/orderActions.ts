import { sortOrderBelow } from '@/shared/entries/entryOrder';
import { moveInOutline } from '@/shared/entries/moveInOutline';
import { cellValues } from '@/shared/entries/cellValues';
import { reorderEntry } from '@/shared/entries/reorderEntry';
import { storeOrder } from '@/shared/entries/storeOrder';
import { updateEntry } from '@/shared/entries/updateEntry';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { Draft } from '../../core/resources/Data';
import { failure } from '../failure';
import { allId, flag, list, nullable, number, orElse, orNull, record, text } from '../parameters';
import { changeEntry, entryParams, isListEntryCached, namedEntry, titleOf, updateFailure } from './onEntry';
import { isSchemaCached, schemaOf, writeContext } from './writeContext';

export const orderActions = {
  ...actionHandler('REORDER_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    payloadValidation: {
      elementIdX: orNull(allId),
      elementIdY: orNull(allId),
      beforeAnchorUuid: orNull(text),
      valuesX: orElse(list, []),
      valuesY: orElse(list, []),
      shouldBeLastInGroup: orElse(flag, false),
    },
    /** Finding the place below an anchor walks the list, so it is kept for as long as the anchor stays where it is. */
    prepare(data, { identifiers: { listId, uuid }, payload: { beforeAnchorUuid } }) {
      const entries = (data as Draft).entries(listId);
      const anchor = beforeAnchorUuid && beforeAnchorUuid !== uuid ? entries.get(beforeAnchorUuid) : undefined;
      const sortOrder = anchor ? sortOrderBelow(entries, anchor, uuid) : null;
      return anchor && sortOrder !== null ? { anchorSortOrder: anchor.sortOrder, sortOrder } : null;
    },
    isOptimisticUpdatePossible(data, action) {
      const { beforeAnchorUuid } = action.payload;
      const isAnchorCached = !beforeAnchorUuid || data.entries(action.identifiers.listId).get(beforeAnchorUuid);
      return Boolean(isAnchorCached) && isListEntryCached(data, action);
    },
    optimistic: (draft, action, build) =>
      changeEntry(draft, action, build, ({ context, entry, translate }) => {
        const { identifiers, payload, prepared } = action;
        const { beforeAnchorUuid, shouldBeLastInGroup } = payload;
        const values = translate(cellValues(schemaOf(draft, identifiers.listId), payload));
        if (prepared && context.entries.get(beforeAnchorUuid ?? '')?.sortOrder === prepared.anchorSortOrder) {
          values.sortOrder = prepared.sortOrder;
        } else reorderEntry(context, entry.uuid, { beforeAnchorUuid, shouldBeLastInGroup });
        updateEntry(context, entry.uuid, values);
      }),
    optimisticServerResponse: namedEntry,
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/entries/:entryAllId/reorder', { params: entryParams(identifiers), body: payload }),
    getErrorMessage(data, action) {
      // Somebody who ticks a task or drops it in another column has changed it, whatever its place.
      if (action.payload.elementIdX != null) return updateFailure(data, action);
      const entry = namedEntry(data, action);
      return entry
        ? failure('STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED', { displayString: titleOf(entry) })
        : failure('STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC');
    },
  }),

  ...actionHandler('SAVE_VOLATILE_LIST_SORT_ORDER', {
    resource: 'LIST_ENTRIES',
    changesManyEntries: true,
    payloadValidation: { orderBy: record },
    isOptimisticUpdatePossible: (data, { identifiers }) => isSchemaCached(data, identifiers.listId),
    optimistic: (draft, { identifiers, payload, timestamp }, { appType }) =>
      storeOrder(writeContext(draft, identifiers.listId, timestamp, appType), payload.orderBy),
    // Whole lists never cross to the page: the screens hear of each entry that has changed its place.
    optimisticServerResponse: () => [],
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/entries/save-volatile-sort-order', {
        params: { listAllId: identifiers.listId },
        body: payload,
      }),
    getErrorMessage: () => failure('STORE.ERROR_MESSAGES.REORDER_ENTRIES_FAILED_GENERIC'),
  }),

  ...actionHandler('UPDATE_PATH_OF_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    payloadValidation: {
      beforeAnchorAllId: nullable(allId),
      elementAllId: allId,
      targetDepth: number,
      connected: flag,
    },
    optimistic: (draft, action, build) =>
      changeEntry(draft, action, build, ({ context, entry }) => {
        // An entry that has moved to another list has left this outline.
        if (entry.listId === action.identifiers.listId) moveInOutline(context, entry.uuid, action.payload);
      }),
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/entries/:entryAllId/path', { params: entryParams(identifiers), body: payload }),
    getErrorMessage: updateFailure,
  }),
};
