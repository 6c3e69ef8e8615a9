import type { AllId } from '@/shared/records/base';
import type { Entry } from '@/shared/records/entry';
import { isRefusal } from '../../core/engine/savingOnce';
import type { HostContext } from '../../core/HostContext';
import { notFound } from '../fallbacks';
import { takeInEntries } from './takeInEntries';

/**
 * One entry by its id, short id or uuid, also from the trash. A text of digits is no id. Whoever sees an entry can open
 * it: if the server cannot be reached, the answer is the entry as it was last seen.
 */
export async function loadEntry(host: HostContext, listId: number, allId: AllId): Promise<Entry> {
  await host.ensureListStateIsLoaded(listId);
  const entries = host.data.entries(listId);
  const held =
    typeof allId === 'number'
      ? entries.find(allId < 0 ? 'provisionalId' : 'id', allId)
      : (entries.get(allId) ?? entries.find('shortId', allId));
  const isUnsaved = held?.id === undefined;
  if (held && (isUnsaved || host.isListAvailableOffline(listId))) return held;

  const params = { listAllId: listId, entryAllId: held?.uuid ?? allId };
  try {
    const sent = await host.rest('GET lists/:listAllId/entries/:entryAllId', { params });
    return (await takeInEntries(host, [sent]))[0] ?? notFound();
  } catch (error) {
    // Asked again, since the data may have been cleared meanwhile.
    const lastSeen = held && entries.get(held.uuid);
    if (lastSeen && !isRefusal(error)) return lastSeen;
    throw error;
  }
}
