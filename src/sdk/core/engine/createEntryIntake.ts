import { groupBy } from 'es-toolkit';
import type { Entry } from '@/shared/records/entry';
import type { Data, Draft } from '../resources/Data';
import { byKind, type Publication } from '../resources/eventsOf';
import type { PublishOptions } from '../resources/State';

export type EntryIntake = ReturnType<typeof createEntryIntake>;

/** Takes in whole entries, whether they come as news, as the answer to a read or with that to a save. */
export function createEntryIntake({ data, publish }: { data: Data; publish(publication: Publication): void }) {
  /**
   * Entries that came as the answer to a read, of which the screens were not told. The news that follows changes nothing
   * in the state, but the screens must hear of the new entry then.
   */
  const unannounced = new WeakSet<object>();

  return (draft: Draft, listEntries: Entry[], { publish: audience = 'all', user }: PublishOptions = {}): void => {
    const overdue: Entry[] = [];
    for (const entry of listEntries) {
      const entries = draft.entries(entry.listId);
      const held = entries.get(entry.uuid);
      entries.set(entry);
      if (!held && audience === 'known') unannounced.add(entry);
      if (held && audience === 'all' && unannounced.delete(held) && entries.get(entry.uuid) === held)
        overdue.push(entry);
    }
    for (const group of Object.values(groupBy(overdue, entry => entry.listId))) {
      const { listId } = group[0]!;
      const pairs = group
        .flatMap(({ uuid }) => data.entries(listId).get(uuid) ?? [])
        .map(shown => ({ old: undefined, new: shown }));
      for (const changes of byKind(pairs, user))
        publish({ resource: 'LIST_ENTRIES', identifiers: { listId }, changes });
    }
  };
}
