/*
 * Defines the server actions that change many entries of one list together, plus one that adjusts
 * a date element along a dependency. Most actions take their entries from a list of uuids with a
 * filter beside it. Where the selection can be shown, the optimistic step changes the draft
 * through changeSelection and selectedEntries stands in for the answer. In every case save sends
 * the payload to a route under the list, and a failed save becomes a message.
 */
import { applyBulkAction } from '@/shared/entries/applyBulkAction';
import { restoreEntries } from '@/shared/entries/restoreEntries';
import { trashEntries } from '@/shared/entries/trashEntries';
import type { TextKey } from '@/shared/texts/TextKey';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { Data } from '../../core/resources/Data';
import { failure } from '../failure';
import { allId, flag, list, nullable, number, oneOf, optional, orElse, record, text, time } from '../parameters';
import { entryNames } from './entryNames';
import { canShowSelection, changeSelection, selectedEntries, type SelectionAction } from './selection';

const ofManyEntries = { resource: 'LIST_ENTRIES', changesManyEntries: true } as const;
/**
 * The uuids are required, while the filter may be left out or null. BULK_ACTION_LIST_ENTRIES
 * declares its own variant, in which the filter may be null but must be present.
 */
const selection = { listEntryUuids: list, filter: optional(nullable(record)) };
const unset = orElse(flag, false);

const inList = ({ identifiers }: SelectionAction) => ({ listAllId: identifiers.listId });

/**
 * The entry names are looked up when the failure is reported, from the data held at that moment.
 */
const failsWith = (translateId: TextKey) => (data: Data, action: SelectionAction) =>
  failure(translateId, entryNames(data, action.identifiers.listId));

/**
 * Entries that are named one by one change at once, unless they are copied or deleted for good. Which entries a filter
 * means, only the server can say.
 */
export const bulkActions = {
  ...actionHandler('DEPRECATE_LIST_ENTRIES', {
    ...ofManyEntries,
    payloadValidation: {
      ...selection,
      shouldDeleteAll: unset,
      removeEntriesFromReferences: unset,
      deprecatedAt: optional(time),
    },
    // With shouldDeleteAll the uuids don't describe what is meant, so nothing is shown before the
    // server answers.
    isOptimisticUpdatePossible: (data, action) => !action.payload.shouldDeleteAll && canShowSelection(data, action),
    optimistic: (draft, action, build) =>
      changeSelection(draft, action, build, (context, uuids) =>
        trashEntries(context, uuids, action.payload.deprecatedAt),
      ),
    optimisticServerResponse: selectedEntries,
    // The payload is spread last, so its own deprecatedAt wins over the action's timestamp. An
    // action stamped 10:00 with deprecatedAt 09:00 sends 09:00; without that key it sends 10:00.
    save: ({ rest }, action) =>
      rest('POST lists/:listAllId/entries/delete/filter', {
        params: inList(action),
        body: { deprecatedAt: action.timestamp, ...action.payload },
      }),
    getErrorMessage: failsWith('LIST_ENTRIES.ERRORS.DEPRECATING_MULTIPLE_ENTRIES_FAILED'),
  }),

  ...actionHandler('RESTORE_LIST_ENTRIES', {
    ...ofManyEntries,
    payloadValidation: { ...selection, shouldRestoreAll: unset, deprecatedUntil: optional(time) },
    isOptimisticUpdatePossible: (data, action) => !action.payload.shouldRestoreAll && canShowSelection(data, action),
    optimistic: (draft, action, build) => changeSelection(draft, action, build, restoreEntries),
    optimisticServerResponse: selectedEntries,
    save: ({ rest }, action) =>
      rest('POST lists/:listAllId/deprecated-entries/restore/filter', { params: inList(action), body: action.payload }),
    getErrorMessage: failsWith('LIST_ENTRIES.ERRORS.RESTORING_MULTIPLE_ENTRIES_FAILED'),
  }),

  ...actionHandler('DELETE_LIST_ENTRIES', {
    ...ofManyEntries,
    payloadValidation: { ...selection, shouldDeleteAll: unset, deprecatedUntil: optional(time) },
    // There is no optimistic step here, so the entries stay in the draft until the answer names
    // the deleted ones.
    save: ({ rest }, action) =>
      rest('POST lists/:listAllId/deprecated-entries/delete/filter', { params: inList(action), body: action.payload }),
    applyAnswer(draft, deleted, { identifiers: { listId } }) {
      // An answer without a list removes nothing. Otherwise only the entries the server reports
      // are dropped, not the ones that were asked for.
      for (const { uuid } of deleted ?? []) draft.entries(listId).delete(uuid);
    },
    getErrorMessage: failsWith('LIST_ENTRIES.ERRORS.DELETING_MULTIPLE_ENTRIES_FAILED'),
  }),

  ...actionHandler('COPY_LIST_ENTRIES', {
    ...ofManyEntries,
    payloadValidation: { ...selection, shouldCopyAll: unset },
    save: ({ rest }, action) =>
      rest('POST lists/:listAllId/entries/copy/filter', { params: inList(action), body: action.payload }),
    getErrorMessage: failsWith('LIST_ENTRIES.ERRORS.COPYING_MULTIPLE_ENTRIES_FAILED'),
  }),

  ...actionHandler('BULK_ACTION_LIST_ENTRIES', {
    ...ofManyEntries,
    payloadValidation: {
      listElementId: allId,
      listEntryUuids: list,
      selectAll: flag,
      filter: nullable(record),
      returnLimit: number,
      bulkAction: oneOf('set', 'add', 'remove', 'replace'),
      value: { type: 'any' },
      replaceWith: { type: ['any', 'undefined'] },
    },
    // Adding to a number or a text would be shown twice once its own push has arrived.
    isOptimisticUpdatePossible(data, action) {
      const { selectAll, bulkAction, value } = action.payload;
      // Setting a value can be shown whatever its type; the other operations need an array. So
      // 'set' with 5 shows at once, 'add' with ['a'] does too, and 'add' with 5 waits for the
      // server.
      return !selectAll && (bulkAction === 'set' || Array.isArray(value)) && canShowSelection(data, action);
    },
    optimistic: (draft, action, build) =>
      changeSelection(draft, action, build, (context, uuids) => {
        // The payload may name the element by id, shortId or uuid, so all three are compared.
        const element = context.schema.elements.find(({ id, shortId, uuid }) =>
          [id, shortId, uuid].includes(action.payload.listElementId),
        );
        // An element that the schema doesn't contain leaves the entries as they are.
        if (element) applyBulkAction(context, uuids, element, action.payload);
      }),
    optimisticServerResponse: (data, action) => selectedEntries(data, action).slice(0, action.payload.returnLimit),
    // The element and the operation go into the path, and whatever else the payload holds becomes
    // the body. A field added to the payload is therefore sent without further change here.
    save: ({ rest }, { identifiers, payload: { listElementId, bulkAction, ...body } }) =>
      rest('PUT lists/:listAllId/elements/:elementAllId/entries/filter/:bulkAction', {
        params: { listAllId: identifiers.listId, elementAllId: listElementId, bulkAction },
        body,
      }),
    getErrorMessage: () => failure('BULK_OPERATIONS.CHANGING_VALUES_FAILED'),
  }),

  ...actionHandler('ADJUST_DATES_FOR_DEPENDENCIES', {
    ...ofManyEntries,
    payloadValidation: { dependencyElementAllId: allId, dateElementAllId: allId, strategy: text },
    // The two element ids are spread into the params under their payload names, which must match
    // the placeholders in the route.
    save: ({ rest }, { identifiers, payload: { strategy, ...fields } }) =>
      rest('PUT lists/:listAllId/dependencies/:dependencyElementAllId/dates/:dateElementAllId', {
        params: { listAllId: identifiers.listId, ...fields },
        body: { strategy },
      }),
    getErrorMessage: () => failure('BULK_OPERATIONS.CHANGING_VALUES_FAILED'),
  }),
};
