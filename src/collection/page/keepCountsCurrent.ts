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
  let isCounting = false;
  let isOutdated = false;
  let awaitsSave = false;

  async function recount() {
    isOutdated = true;
    if (isCounting) return;
    isCounting = true;
    while (isOutdated && !scope.isDestroyed) {
      isOutdated = false;
      const narrower = openList.getNarrowerFilter();
      const counts = await Promise.all([
        entries.count({ filter: openList.getFilter()?.buildFilterCriteria() }),
        narrower && entries.count({ filter: narrower }),
      ]).catch(console.warn);
      if (!counts || scope.isDestroyed || openList.getList()?.id !== listId) continue;
      const [all, shown] = counts;
      openList.setEntriesCount(all.total);
      openList.setFilteredEntriesCount(all.filteredTotal);
      if (shown) openList.setShownCount(shown.filteredTotal);
    }
    isCounting = false;
  }

  scope.add(
    entries.subscribe(({ added, removed }) => {
      if (!added?.length && !removed?.length && !openList.getFilter()?.getTotal() && !openList.getNarrowerFilter())
        return;
      awaitsSave = true;
      void recount();
    }),
  );
  // Without an offline copy, the server counts the entries. It knows of a change only after that was saved, so the
  // entries are counted again then.
  scope.add(
    voxnik.onQueueChange(async () => {
      if (!awaitsSave || !(await voxnik.isQueueEmpty())) return;
      awaitsSave = false;
      void recount();
    }),
  );
  scope.add(entries.onReloadNeeded(recount));
  scope.add(openList.onSelectedFilterChanged(filter => filter && recount()));
  scope.add(openList.onNarrowerFilterChanged(recount));
  // A filter may go by the day, and a device often wakes on a new one before it is connected.
  scope.add(today$.onChange(recount));
  scope.add(voxnik.onConnectionChanged(({ onLine }) => onLine && recount()));
  void recount();
}
