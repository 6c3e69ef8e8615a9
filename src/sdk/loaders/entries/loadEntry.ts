import type { AllId } from '@/shared/records/base';
import type { Entry } from '@/shared/records/entry';
import type { HostContext } from '../../core/HostContext';
import { notFound } from '../fallbacks';
import { takeInEntries } from './takeInEntries';

/** One entry by its id, short id or uuid, also from the trash. A text of digits is no id. */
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
  const [entry] = await takeInEntries(host, [await host.rest('GET lists/:listAllId/entries/:entryAllId', { params })]);
  return entry ?? notFound();
}
