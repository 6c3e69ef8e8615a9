import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { Entry } from '@/shared/records/entry';
import type { Data } from '../../core/resources/Data';
import { presentEntry } from '../../core/resources/presentEntry';

/** An entry that a payload names by number. Its uuid outlasts the first save, which a provisional number does not. */
export interface EntryReference {
  listEntryUuid?: string;
}

export function referTo(data: Data, listId: number, entryId: number): EntryReference {
  const entry = data.entries(listId).find(entryId < 0 ? 'provisionalId' : 'id', entryId);
  if (!entry && entryId < 0) throw VoxnikErrorCodes.NOT_FOUND;
  return { listEntryUuid: entry?.uuid };
}

export const referredEntry = (data: Data, listId: number, { listEntryUuid }: EntryReference): Entry | undefined =>
  listEntryUuid === undefined ? undefined : presentEntry(data, listId, listEntryUuid);
