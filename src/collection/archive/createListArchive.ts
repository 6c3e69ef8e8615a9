import { debounce } from 'es-toolkit';
import { activityTypes } from '@/shared/constants/activityTypes';
import { eventBus } from '@/shared/eventBus';
import type { List } from '@/shared/records/list';
import type { Scope } from '@/shell/Scope';
import { BulkOperationService, CollectionServiceSelectedEntries, VoxnikStore } from '@/shell/services';
import { createScrollableEntries } from '../cards/createScrollableEntries';

/** In ms: a change of many entries arrives in several notices. */
const RELOAD_DELAY = 60;

export type ListArchive = ReturnType<typeof createListArchive>;

/**
 * A list's archived entries. Only the server knows them all; without it, those of the local copy are shown. Restoring
 * and deleting apply to the selection or, when there is none, to the whole archive.
 */
export function createListArchive(scope: Scope, { list }: { list: List }) {
  const voxnik = VoxnikStore();
  const selections = CollectionServiceSelectedEntries();
  const ofList = voxnik.entries({ listId: list.id });
  const key = { listId: list.id, deprecatedEntries: true };
  const archived = () => ({ allowDeprecated: true, onlyDeprecated: true, loadFromCache: !voxnik.isOnline() });

  const entries = createScrollableEntries(scope, {
    count: async () => (await ofList.loadAggregationsForTableView(archived())).filteredTotal,
    load: slice => ofList.load({ ...archived(), ...slice, orderBy: { column: 'sortOrder', direction: 'ASC' } }),
  });

  const reloadSoon = debounce(() => void entries.reload(), RELOAD_DELAY);
  const resetSelection = () => selections.resetSelection(key);
  const ends = [
    ofList.subscribe(({ added = [], changed = [], removed = [] }) => {
      if (added.length + removed.length > 0 || changed.some(entry => entry.deprecated_at)) reloadSoon();
    }),
    ofList.onReloadNeeded(() => {
      resetSelection();
      reloadSoon();
    }),
    eventBus.on('voxnik-activities-added', activities => {
      if (activities.some(({ type, listId }) => type === activityTypes.TYPE.DELETED_AT && listId === list.id))
        reloadSoon();
    }),
    // The server's count knows nothing of changes that still wait.
    voxnik.onQueueChange(queue => queue.length === 0 && reloadSoon()),
    voxnik.onConnectionChanged(() => reloadSoon()),
    reloadSoon.cancel,
    resetSelection,
  ];
  for (const end of ends) scope.add(end);

  const total = () => entries.entries$.getValue()?.length ?? 0;
  const selectedCount = () => selections.countSelectedListEntries({ ...key, filteredCount: total() });
  const isSelectionActive = () => selections.getSelectAllFlag(key) || selectedCount() > 0;
  const actionCount = () => (isSelectionActive() ? selectedCount() : total());
  /** The uuids are then the exceptions. */
  const isAllMeant = () => !isSelectionActive() || selections.getSelectAllFlag(key);
  const meant = () => ({ list, listEntryUuids: selections.getSelectedListEntryUuids(key), count: actionCount() });

  async function finish(operation: Promise<unknown>) {
    await operation;
    resetSelection();
    if (!scope.isDestroyed) reloadSoon();
  }

  // What is read here in markup is followed.
  return {
    entries,
    total,
    selectedCount,
    isSelectionActive,
    actionCount,
    isAllMeant,
    resetSelection,
    selectAll: () => selections.setSelectAllFlag({ ...key, selectAll: true }),
    reverseSelection: () => selections.reverseSelection(key),
    restoreSelectedEntries: () =>
      finish(BulkOperationService().restoreListEntriesViaFilter({ ...meant(), shouldRestoreAll: isAllMeant() })),
    deleteSelectedEntries: () =>
      finish(BulkOperationService().deleteListEntriesViaFilter({ ...meant(), shouldDeleteAll: isAllMeant() })),
  };
}
