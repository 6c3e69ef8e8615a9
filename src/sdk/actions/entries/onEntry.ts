import type { WriteContext } from '@/shared/entries/WriteContext';
import type { IsoTime } from '@/shared/records/base';
import type { Entry, EntryValues } from '@/shared/records/entry';
import { shorten } from '@/shared/text/shorten';
import type { BuildConstants } from '../../core/protocol/BuildConstants';
import type { ByUuidInList } from '../../core/protocol/resources';
import type { Data, Draft } from '../../core/resources/Data';
import { presentEntry } from '../../core/resources/presentEntry';
import { failure } from '../failure';
import { isSchemaCached, schemaOf, translateValues, writeContext } from './writeContext';

export interface EntryAction {
  identifiers: ByUuidInList;
  timestamp: IsoTime;
}

export const entryParams = ({ listId, uuid }: ByUuidInList) => ({ listAllId: listId, entryAllId: uuid });

export const namedEntry = (data: Data, { identifiers }: EntryAction) =>
  presentEntry(data, identifiers.listId, identifiers.uuid);

export const isListEntryCached = (data: Data, action: EntryAction) =>
  isSchemaCached(data, action.identifiers.listId) && namedEntry(data, action) !== undefined;

interface Target {
  context: WriteContext;
  entry: Entry;
  /** From the fields of the list that the action names to those of the entry's list. */
  translate(values: EntryValues): EntryValues;
}

/** Changes the entry that an action names, in whichever list it is by now. Does nothing if it is not held. */
export function changeEntry(
  draft: Draft,
  action: EntryAction,
  { appType }: BuildConstants,
  change: (target: Target) => void,
): void {
  const entry = namedEntry(draft, action);
  if (!entry) return;
  const context = writeContext(draft, entry.listId, action.timestamp, appType);
  const { listId } = action.identifiers;
  const translate = (values: EntryValues) =>
    listId === entry.listId ? values : translateValues(values, schemaOf(draft, listId), context.schema);
  change({ context, entry, translate });
}

export const titleOf = (entry: Entry) => shorten(entry.displayString, 100);

export function updateFailure(data: Data, action: EntryAction) {
  const entry = namedEntry(data, action);
  return failure('STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED', { displayString: entry && titleOf(entry) });
}

/** `value` is what was not saved, if that can be put into words. */
export function valueFailure(data: Data, action: EntryAction, value: string | number | undefined) {
  if (value === undefined) return updateFailure(data, action);
  const entry = namedEntry(data, action);
  return failure('STORE.ERROR_MESSAGES.UPDATE_ENTRY_FAILED_WITH_VALUE', {
    displayString: entry ? titleOf(entry) : '',
    value,
  });
}
