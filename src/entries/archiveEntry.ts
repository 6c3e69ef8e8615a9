import type { Entry } from '@/shared/records/entry';
import { loader } from '@/shell/loader';
import { VoxnikStore } from '@/shell/services';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';

const loadOffer = loader(() => import('./offerRestore'));

/**
 * To be called with what the person has archived. Moving and deleting for good also put entries into the trash, but are
 * not to be told here.
 */
export function tellOfArchived(entries: readonly Entry[]): void {
  loadOffer.quietly().then(({ offerRestore }) => offerRestore(entries), console.warn);
}

/** Also tells the person, and offers to restore the entry. */
export async function archiveEntry(entry: Entry, how?: { removeEntriesFromReferences?: boolean }): Promise<void> {
  const archived = await dispatchAndExplain(VoxnikStore().entry(entry).deprecate(how));
  if (archived) tellOfArchived([archived]);
}
