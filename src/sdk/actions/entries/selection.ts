import { groupBy } from 'es-toolkit';
import type { WriteContext } from '@/shared/entries/WriteContext';
import type { IsoTime } from '@/shared/records/base';
import type { Entry } from '@/shared/records/entry';
import type { BuildConstants } from '../../core/protocol/BuildConstants';
import type { InList } from '../../core/protocol/resources';
import type { Data, Draft } from '../../core/resources/Data';
import { presentEntry } from '../../core/resources/presentEntry';
import { isSchemaCached, writeContext } from './writeContext';

export interface SelectionAction {
  identifiers: InList;
  payload: { listEntryUuids: string[] };
  timestamp: IsoTime;
}

/** The named entries, each from the list that it is in by now. */
export const selectedEntries = (data: Data, { identifiers, payload }: SelectionAction): Entry[] =>
  payload.listEntryUuids.flatMap(uuid => presentEntry(data, identifiers.listId, uuid) ?? []);

export const canShowSelection = (data: Data, { identifiers: { listId }, payload }: SelectionAction) =>
  isSchemaCached(data, listId) && payload.listEntryUuids.some(uuid => data.entries(listId).get(uuid));

/** Calls `change` once for each list that holds some of the named entries. */
export function changeSelection(
  draft: Draft,
  action: SelectionAction,
  { appType }: BuildConstants,
  change: (context: WriteContext, uuids: string[]) => unknown,
): void {
  for (const [listId, entries] of Object.entries(groupBy(selectedEntries(draft, action), entry => entry.listId))) {
    const uuids = entries.map(entry => entry.uuid);
    change(writeContext(draft, Number(listId), action.timestamp, appType), uuids);
  }
}
