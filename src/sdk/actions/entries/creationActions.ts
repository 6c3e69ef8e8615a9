/*
 * Creates entries and subentries, first in the draft and then on the server. The place in the list
 * is worked out once in prepare and handed to both steps, so the shown entry and the request agree
 * on it. The request body is reduced with the help of the list's elements, which are fetched if
 * they aren't held. If the entry turns out to exist already, it can be loaded in place of the
 * creation's answer.
 */
import { isError, type ErrorRecord } from '@/shared/constants/errorCodes';
import { createEntry, createSubentry } from '@/shared/entries/createEntry';
import { newSortOrder } from '@/shared/entries/entryOrder';
import { reduceListEntryCreateOptionsToDatabaseRelevantData } from '@/shared/entries/reduceListEntryCreateOptionsToDatabaseRelevantData';
import { valueOf, type EntryValues } from '@/shared/records/entry';
import { actionHandler, type SaveContext } from '../../core/engine/ActionHandler';
import type { NewEntryValues } from '../../core/protocol/actions/EntryActions';
import type { ByUuidInList } from '../../core/protocol/resources';
import type { Data, Draft } from '../../core/resources/Data';
import { presentEntry } from '../../core/resources/presentEntry';
import { failure } from '../failure';
import { orExisting } from '../outdatedSaves';
import { record, text } from '../parameters';
import { entryParams } from './onEntry';
import { isSchemaCached, writeContext } from './writeContext';

/**
 * Where a new entry goes, passed from prepare to the optimistic step and to save.
 */
interface Place {
  sortOrder: number | string;
  /** False if the device holds only a part of the list: then the server finds the place. */
  isFinal: boolean;
}

function placeOf(data: Data, listId: number, { sortOrder }: NewEntryValues): Place {
  // An explicit sort order is taken as it is and is final, whatever part of the list is held. Only
  // 'highest', 'lowest' or a missing value needs working out.
  if (sortOrder != null && sortOrder !== 'highest' && sortOrder !== 'lowest') return { sortOrder, isFinal: true };
  // The payload's choice comes first, then the user's setting, then 'lowest'. So a payload with
  // 'highest' beats a setting of 'lowest'.
  const end = sortOrder ?? data.currentUser.get()?.settings?.defaultSortOrderForNewEntries ?? 'lowest';
  return {
    sortOrder: newSortOrder((data as Draft).entries(listId), end),
    isFinal: data.listSynchronizations.get(listId)?.wasSynchronizedAtLeastOnce === true,
  };
}

/** Only the server gives ids. */
const shownValues = ({ id, shortId, ...values }: EntryValues, uuid: string, { sortOrder }: Place) => ({
  ...values,
  uuid,
  sortOrder,
});

/**
 * A place that isn't final is left out of the body. The values then go as the caller gave them, so
 * a wish such as 'highest' still reaches the server.
 */
async function bodyOf({ data, rest }: SaveContext, listId: number, values: EntryValues, place: Place) {
  const held = data.elements(listId);
  // Reducing the values needs the elements, so an unknown schema costs one more request before the
  // creation itself.
  return reduceListEntryCreateOptionsToDatabaseRelevantData({
    createOptions: place.isFinal ? { ...values, sortOrder: place.sortOrder } : values,
    listElements: held.isKnown
      ? held.all()
      : await rest('GET lists/:listAllId/elements', { params: { listAllId: listId } }),
  });
}

function creationFailure(data: Data, values: EntryValues, { listId, uuid }: ByUuidInList, error: ErrorRecord) {
  const title = data
    .elements(listId)
    .all()
    .find(element => element.isPrimary);
  // Candidates for the name in the message, after a displayString in the values themselves: the
  // one of the held entry, then the text typed into the primary element. If none is found, the
  // name is empty.
  const typed = data.entries(listId).get(uuid)?.displayString ?? (title && valueOf(values, title, 'text'));
  const displayString = String(values.displayString ?? typed ?? '');
  return isError(error, 'RESOURCE_ALREADY_EXISTS')
    ? failure('STORE.ERROR_MESSAGES.CREATE_ENTRY_EXISTS', { displayString })
    : failure('STORE.ERROR_MESSAGES.CREATE_ENTRY_FAILED', { displayString });
}

export const creationActions = {
  ...actionHandler('CREATE_LIST_ENTRY', {
    resource: 'LIST_ENTRY',
    prepare: (data, { identifiers, payload }) => placeOf(data, identifiers.listId, payload),
    creates: ({ identifiers }) => [identifiers.uuid],
    isOptimisticUpdatePossible: (data, { identifiers }) => isSchemaCached(data, identifiers.listId),
    optimistic(draft, { identifiers: { listId, uuid }, payload, prepared, timestamp }, { appType }) {
      // An entry already present under this uuid isn't created again, which matters when the step
      // is replayed over data that has it.
      if (presentEntry(draft, listId, uuid)) return;
      createEntry(writeContext(draft, listId, timestamp, appType), shownValues(payload, uuid, prepared));
    },
    async save(context, { identifiers, payload, prepared }) {
      const { rest } = context;
      // The identifiers are spread last, so their uuid and list win over fields of the same name
      // in the payload.
      const body = await bodyOf(context, identifiers.listId, { ...payload, ...identifiers }, prepared);
      return orExisting(
        rest('POST lists/:listAllId/entries', { params: { listAllId: identifiers.listId }, body }),
        () => rest('GET lists/:listAllId/entries/:entryAllId', { params: entryParams(identifiers) }),
      );
    },
    getErrorMessage: (data, { identifiers, payload }, error) => creationFailure(data, payload, identifiers, error),
  }),

  ...actionHandler('CREATE_SUBENTRY', {
    resource: 'LIST_ENTRY',
    payloadValidation: {
      subentry: { ...record, customCheck: subentry => typeof (subentry as EntryValues).uuid === 'string' },
      listElementUuid: text,
    },
    // A subentry is placed among the entries of the whole list, by the same rules as any other
    // entry.
    prepare: (data, { identifiers, payload }) => placeOf(data, identifiers.listId, payload.subentry),
    creates: ({ payload }) => [payload.subentry.uuid],
    // The parent must be held in this very list, because the subentry is linked to it in the
    // draft.
    isOptimisticUpdatePossible: (data, { identifiers: { listId, uuid } }) =>
      isSchemaCached(data, listId) && data.entries(listId).get(uuid) !== undefined,
    // In this action identifiers.uuid names the parent, and the new entry's uuid is inside the
    // payload.
    optimistic(draft, { identifiers: { listId, uuid }, payload, prepared, timestamp }, { appType }) {
      const { subentry, listElementUuid } = payload;
      if (presentEntry(draft, listId, subentry.uuid)) return;
      const context = writeContext(draft, listId, timestamp, appType);
      createSubentry(context, uuid, { uuid: listElementUuid }, shownValues(subentry, subentry.uuid, prepared));
    },
    // Gives both entries in the form of the server's answer, or undefined if either of them isn't
    // held.
    optimisticServerResponse(data, { identifiers: { listId, uuid }, payload }) {
      const [parentEntry, subentry] = [uuid, payload.subentry.uuid].map(key => data.entries(listId).get(key));
      return parentEntry && subentry && { parentEntry, subentry };
    },
    async save(context, { identifiers, payload: { subentry, listElementUuid }, prepared }) {
      const { rest } = context;
      const load = (uuid: string) =>
        rest('GET lists/:listAllId/entries/:entryAllId', { params: entryParams({ ...identifiers, uuid }) });
      // The fallback loads both entries and joins them into the form applyAnswer expects, so it
      // needs no case of its own.
      return orExisting(
        rest('POST lists/:listAllId/entries/:entryAllId/elements/:elementAllId/subentries', {
          params: { ...entryParams(identifiers), elementAllId: listElementUuid },
          body: await bodyOf(context, identifiers.listId, subentry, prepared),
        }),
        async () => ({ subentry: await load(subentry.uuid), parentEntry: await load(identifiers.uuid) }),
      );
    },
    applyAnswer(draft, answer) {
      // Each entry is stored under the list it names itself, and a part missing from the answer is
      // skipped.
      for (const entry of [answer?.subentry, answer?.parentEntry]) if (entry) draft.entries(entry.listId).set(entry);
    },
    // The parent's uuid is replaced by the subentry's, so that the message names the entry that
    // couldn't be created.
    getErrorMessage: (data, { identifiers, payload: { subentry } }, error) =>
      creationFailure(data, subentry, { ...identifiers, uuid: subentry.uuid }, error),
  }),
};
