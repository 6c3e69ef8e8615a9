import type { Scope } from '@/shell/Scope';
import { CollectionService, VoxnikStore } from '@/shell/services';
import { today$ } from '@/shell/timing/clock';

/**
 * Asks the data layer for the counts after every change, one request at a time. That takes the same time for a list of
 * any length, because the data layer keeps the counts. Adding up events here would go wrong if one is missed or
 * repeated.
 */
export function keepCountsCurrent(scope: Scope, listId: number): void {
  const openList = CollectionService();
  const voxnik = VoxnikStore();
  const entries = voxnik.entries({ listId });
  let counting: Promise<void> | undefined;
  let isOutdated = false;
  let awaitsSave = false;
  /** Set while the last attempt has failed, so that the counts are still the former ones. */
  let failure: unknown;

  async function count() {
    while (isOutdated && !scope.isDestroyed) {
      isOutdated = false;
      failure = undefined;
      const narrower = openList.getNarrowerFilter();
      const counts = await Promise.all([
        entries.count({ filter: openList.getFilter()?.buildFilterCriteria() }),
        narrower && entries.count({ filter: narrower }),
      ]).catch((error: unknown) => console.warn((failure = error)));
      if (!counts || scope.isDestroyed || openList.getList()?.id !== listId) continue;
      const [all, shown] = counts;
      openList.setEntriesCount(all.total);
      openList.setFilteredEntriesCount(all.filteredTotal);
      if (shown) openList.setShownCount(shown.filteredTotal);
    }
    counting = undefined;
  }

  function recount() {
    isOutdated = true;
    counting ??= count();
  }

  openList.whenCounted = async () => {
    if (failure) recount();
    await counting;
    if (failure) throw failure;
  };

  scope.add(
    entries.subscribe(({ added, removed }) => {
      if (!added?.length && !removed?.length && !openList.getFilter()?.getTotal() && !openList.getNarrowerFilter())
        return;
      awaitsSave = true;
      recount();
    }),
  );
  // Without an offline copy, the server counts the entries. It knows of a change only after that was saved, so the
  // entries are counted again then.
  scope.add(
    voxnik.onQueueChange(async () => {
      if (!awaitsSave || !(await voxnik.isQueueEmpty())) return;
      awaitsSave = false;
      recount();
    }),
  );
  scope.add(entries.onReloadNeeded(recount));
  scope.add(openList.onSelectedFilterChanged(filter => filter && recount()));
  scope.add(openList.onNarrowerFilterChanged(recount));
  // A filter may go by the day, and a device often wakes on a new one before it is connected.
  scope.add(today$.onChange(recount));
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && recount()));
  recount();
}
