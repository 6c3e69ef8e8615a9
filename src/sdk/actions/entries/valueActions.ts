import { difference } from 'es-toolkit';
import { dayjs } from '@/shared/dates/dayjs';
import { mergeChecklists } from '@/shared/edits/mergeChecklists';
import { mergeEntryValues } from '@/shared/edits/mergeEntryValues';
import { updateEntry, type UpdateAction } from '@/shared/entries/updateEntry';
import type { Checklist, EntryValues } from '@/shared/records/entry';
import { getUserSettingsWithDefaults } from '@/shared/settings/settingsWithDefaults';
import { actionHandler } from '../../core/engine/ActionHandler';
import type { ActionPayload, QueuedAction } from '../../core/protocol/actions';
import type { Data } from '../../core/resources/Data';
import { changeEntry, entryParams, namedEntry, updateFailure, valueFailure } from './onEntry';
import { isSchemaCached } from './writeContext';

const fieldOf = (data: Data, listId: number, key: string) => data.elements(listId).get(key.split('_')[0] ?? '');

/** Of a list without a copy, the device can name only the entries that the field refers to already. */
function addsUnknownEntries(data: Data, action: QueuedAction<'UPDATE_LIST_ENTRY'>, key: string): boolean {
  const childListId = fieldOf(data, action.identifiers.listId, key)?.elementData.childList?.id;
  if (childListId === undefined || data.listSynchronizations.get(childListId)?.wasSynchronizedAtLeastOnce) return false;
  const [held, written] = [namedEntry(data, action)?.[key], action.payload[key]].map(uuids => [uuids ?? []].flat());
  return action.payload.updateAction !== 'remove' && difference(written!, held!).length > 0;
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

/** The subtasks that the edit has added or renamed. */
function lostItems({ checklists, mergeBase }: ReturnType<typeof checklistEdit>): string | undefined {
  const textsOf = (all: Checklist[] = []) => all.flatMap(({ items }) => items.map(item => item.text));
  return difference(textsOf(checklists), textsOf(mergeBase?.checklists)).join('\n') || undefined;
}

const checklistEdit = (payload: ActionPayload<'UPDATE_CHECKLISTS_OF_LIST_ENTRY'>) =>
  Array.isArray(payload) ? { checklists: payload } : payload;

export const valueActions = {
  ...actionHandler('UPDATE_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    isOptimisticUpdatePossible: (data, action) =>
      isSchemaCached(data, action.identifiers.listId) &&
      !Object.keys(action.payload).some(key => addsUnknownEntries(data, action, key)),
    optimistic: (draft, action, build) =>
      changeEntry(draft, action, build, ({ context, entry, translate }) => {
        const { mergeBase, ...values } = action.payload;
        const updateAction = (values.updateAction ?? 'replace') as UpdateAction;
        const base = mergeBase && updateAction === 'replace' ? translate(mergeBase) : {};
        updateEntry(
          context,
          entry.uuid,
          mergeEntryValues(context.schema, entry, translate(values), base),
          updateAction,
        );
      }),
    optimisticServerResponse: namedEntry,
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/entries/:entryAllId', { params: entryParams(identifiers), body: payload }),
    getErrorMessage: (data, action) =>
      valueFailure(data, action, lostValue(data, action.identifiers.listId, action.payload)),
  }),

  ...actionHandler('UPDATE_CHECKLISTS_OF_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    isOptimisticUpdatePossible: (data, action) => namedEntry(data, action) !== undefined,
    optimistic(draft, action) {
      const entry = namedEntry(draft, action);
      if (!entry) return;
      const { checklists: edited, mergeBase } = checklistEdit(action.payload);
      const checklists = mergeBase?.checklists
        ? mergeChecklists(entry.checklists, edited, mergeBase.checklists)
        : edited;
      draft.entries(entry.listId).patch(entry.uuid, { checklists });
    },
    optimisticServerResponse: namedEntry,
    save: ({ rest }, { identifiers, payload }) =>
      rest('PUT lists/:listAllId/entries/:entryAllId/checklists', {
        params: entryParams(identifiers),
        body: checklistEdit(payload),
      }),
    getErrorMessage: (data, action) => valueFailure(data, action, lostItems(checklistEdit(action.payload))),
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
