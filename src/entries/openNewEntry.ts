import type { EntryInList } from './EntryInterfaces';
import { openEntry } from './openEntry';

/** The uuid of a new entry whose details are opening. */
let newUuid: string | undefined;

/** Opens the details with the title in edit mode. */
export function openNewEntry(entry: EntryInList): void {
  newUuid = entry.listEntry.uuid;
  openEntry(entry);
}

/** True once, for the details that `openNewEntry` has opened. */
export function takeTitleRequest(uuid: string): boolean {
  const isWanted = uuid === newUuid;
  if (isWanted) newUuid = undefined;
  return isWanted;
}
