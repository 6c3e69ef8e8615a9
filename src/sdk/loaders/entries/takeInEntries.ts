import { groupBy } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import type { HostContext } from '../../core/HostContext';
import { asAnswer, storeInBackground } from '../fallbacks';

/**
 * Merges entries that the server sent, of any lists, and gives them back as the person sees them: with the waiting
 * changes, and without those that have meanwhile been deleted or no longer pass `isWanted`.
 */
export async function takeInEntries(
  host: HostContext,
  sent: Entry[],
  isWanted: (entry: Entry) => boolean = () => true,
): Promise<Entry[]> {
  const groups = Object.values(groupBy(sent, entry => entry.listId));
  const assertSession = host.guardSession();
  await host.ensureListStateIsLoaded(...groups.map(([first]) => first!.listId));
  assertSession();
  for (const listEntries of groups) {
    storeInBackground(host.merges.onListEntriesArrived({ listId: listEntries[0]!.listId, listEntries, ...asAnswer }));
  }
  return sent.flatMap(({ listId, uuid }) => host.data.entries(listId).get(uuid) ?? []).filter(isWanted);
}
