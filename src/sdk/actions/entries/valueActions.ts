import { dayjs } from '@/shared/dates/dayjs';
import { updateEntry, type UpdateAction } from '@/shared/entries/updateEntry';
import type { EntryValues } from '@/shared/records/entry';
import { getUserSettingsWithDefaults } from '@/shared/settings/settingsWithDefaults';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { Data } from '../../core/resources/Data';
import { failure } from '../failure';
import { changeEntry, entryParams, namedEntry, titleOf, updateFailure } from './onEntry';
import { isSchemaCached } from './writeContext';

const fieldOf = (data: Data, listId: number, key: string) => data.elements(listId).get(key.split('_')[0] ?? '');

/** The entries of such a list could not be shown in the field that refers to them. */
function refersToUnheldList(data: Data, listId: number, key: string): boolean {
  const childListId = fieldOf(data, listId, key)?.elementData.childList?.id;
  return childListId !== undefined && !data.listSynchronizations.get(childListId)?.wasSynchronizedAtLeastOnce;
}

/** The first of the written values, if it can be put into words. */
function lostValue(data: Data, listId: number, values: EntryValues): string | number | undefined {
  const [key = '', value] = Object.entries(values).find(([key, value]) => value && fieldOf(data, listId, key)) ?? [];
  if (typeof value !== 'string') return typeof value === 'number' ? value : undefined;
  const settings = data.currentUser.get()?.settings;
  if (!settings || !/_(date|endDate)$/.test(key)) return value;
  const { dateFormat, timeFormat } = getUserSettingsWithDefaults({ userSettings: settings });
  return dayjs(value).format(`${dateFormat} ${timeFormat}`);
}

export const valueActions = {
  ...actionHandler('UPDATE_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    isOptimisticUpdatePossible: (data, { identifiers: { listId }, payload }) =>
      isSchemaCached(data, listId) && !Object.keys(payload).some(key => refersToUnheldList(data, listId, key)),
    optimistic: (draft, action, build) =>
      changeEntry(draft, action, build, ({ context, entry, translate }) => {
        const updateAction = action.payload.updateAction as UpdateAction | undefined;
        updateEntry(context, entry.uuid, translate(action.payload), updateAction);
      }),
    optimisticServerResponse: namedEntry,
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/entries/:entryAllId', { params: entryParams(identifiers), body: payload }),
    getErrorMessage(data, action) {
      const entry = namedEntry(data, action);
      const value = lostValue(data, action.identifiers.listId, action.payload);
      if (value === undefined) return updateFailure(data, action);
      return failure('STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE', {
        displayString: entry ? titleOf(entry) : '',
        value,
      });
    },
  }),

  ...actionHandler('UPDATE_CHECKLISTS_OF_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    isOptimisticUpdatePossible: (data, action) => namedEntry(data, action) !== undefined,
    optimistic(draft, action) {
      const entry = namedEntry(draft, action);
      if (entry) draft.entries(entry.listId).patch(entry.uuid, { checklists: action.payload });
    },
    optimisticServerResponse: namedEntry,
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/entries/:entryAllId/checklists', {
        params: entryParams(identifiers),
        body: { checklists: payload },
      }),
    getErrorMessage: updateFailure,
  }),

  ...actionHandler('CONVERT_CHECKLIST_OF_LIST_ENTRY_TO_SUBENTRIES', {
    resource: 'LIST_ENTRY',
    async save({ rest }, { identifiers, payload: { checklistUuid, listElementUuid } }) {
      const answer = await rest(
        'PUT lists/:listAllId/entries/:entryAllId/checklists/:checklistUuid/convert-to-subentries/:elementAllId',
        { params: { ...entryParams(identifiers), checklistUuid, elementAllId: listElementUuid } },
      );
      return answer?.listEntry;
    },
    getErrorMessage: updateFailure,
  }),
};
