import { debounce, isEqual } from 'es-toolkit';
import { t } from '@/localization/t';
import { activityTypes } from '@/shared/constants/activityTypes';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { debounceValueForReloadingViewsAfterFilterChanged } from '../entries/debounceValueForReloadingViewsAfterFilterChanged';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { BulkOperationService, CollectionServiceSelectedEntries, ToastService, VoxnikStore } from '@/shell/services';
import { DialogClosed } from '@/ui/dialogs/DialogClosed';
import type { ListFilter } from '../filter/ListFilter';
import { queryArchive } from './queryArchive';

/** In ms. A change of many entries is published in several parts, after which the archive is loaded only once. */
const RELOAD_DELAY = 60;

export type ListArchive = ReturnType<typeof createListArchive>;

/**
 * A list's archived entries, with a filter of their own. Restoring and deleting apply to the selected entries, or to
 * all that pass the filter if none is selected. The filter is then always the one of the visible rows, even if another
 * is being edited.
 */
export function createListArchive(scope: Scope, { list }: { list: List }) {
  const voxnik = VoxnikStore();
  const selections = CollectionServiceSelectedEntries();
  const ofList = voxnik.entries({ listId: list.id });
  const key = { listId: list.id, deprecatedEntries: true };
  const resetSelection = () => selections.resetSelection(key);

  let filter: ListFilter | null = null;
  const criteria = () => (filter?.getTotal() ? filter.buildFilterCriteria() : null);
  const ask = () => queryArchive(scope.child(), { list, criteria: criteria(), onHiddenChanged: resetSelection });
  let asked = ask();
  /**
   * The query whose rows are shown. After a change of the filter, it is the former one until the new one has an answer.
   */
  const shown$ = new ObservableValue(asked);
  const isBehindFilter$ = new ObservableValue(false);

  function applyFilter() {
    if (isEqual(criteria(), asked.criteria)) return checkProgress();
    if (asked !== shown$.getValue()) asked.end();
    const next = (asked = ask());
    next.onAnswered(() => {
      shown$.getValue().end();
      shown$.setValue(next);
      resetSelection();
      checkProgress();
    });
  }
  const checkProgress = () =>
    isBehindFilter$.setValue(asked !== shown$.getValue() || !isEqual(criteria(), asked.criteria));
  const applyFilterSoon = debounce(applyFilter, debounceValueForReloadingViewsAfterFilterChanged);

  function setFilter(changed: ListFilter | null) {
    filter = changed;
    checkProgress();
    if (!scope.isDestroyed) applyFilterSoon();
  }

  const reloadSoon = debounce(() => void asked.entries.reload(), RELOAD_DELAY);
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
    // The server's counts include changes only after these were saved.
    voxnik.onQueueChange(queue => queue.length === 0 && reloadSoon()),
    voxnik.onConnectionChanged(() => reloadSoon()),
    reloadSoon.cancel,
    applyFilterSoon.cancel,
    resetSelection,
  ];
  for (const end of ends) scope.add(end);

  const filteredTotal = () => shown$.getValue().entries.entries$.getValue()?.length ?? 0;
  const selectedCount = () => selections.countSelectedListEntries({ ...key, filteredCount: filteredTotal() });
  const isSelectionActive = () => selections.getSelectAllFlag(key) || selectedCount() > 0;
  const actionCount = () => (isSelectionActive() ? selectedCount() : filteredTotal());
  /**
   * True when an action applies to all entries that pass the filter. The selected uuids are then those to leave out.
   */
  const isAllMeant = () => !isSelectionActive() || selections.getSelectAllFlag(key);

  function meant() {
    const shown = shown$.getValue();
    const isUnchanged = shown.remember();
    /**
     * Cancels an action on "all" if entries were archived while the person was being asked: they have not seen these.
     */
    async function verify() {
      if (await isUnchanged()) return;
      ToastService().create({ type: 'warning', message: t('LIST_ARCHIVE_DIALOG.CHANGED_MEANWHILE') });
      if (!scope.isDestroyed) reloadSoon();
      throw new DialogClosed('archiveChanged');
    }
    return {
      list,
      filter: shown.criteria,
      listEntryUuids: selections.getSelectedListEntryUuids(key),
      count: actionCount(),
      ...(isAllMeant() && { verify, deprecatedUntil: shown.lastArchivedAt() }),
    };
  }

  /** Until the answer has come, the person may have selected others. Those stay selected. */
  async function finish(operation: Promise<Entry[]>) {
    const isAll = () => selections.getSelectAllFlag(key);
    const selected = () => selections.getSelectedListEntryUuids(key);
    const exceptions = isAll() ? selected() : undefined;
    const gone = new Set((await operation)?.map(({ uuid }) => uuid));
    const isSelected = (listEntryUuid: string) =>
      selections.isListEntrySelected({ listId: list.id, listEntryUuid, isDeprecated: true });
    if (!isAll()) selections.replaceSelection({ ...key, selectedUuids: selected().filter(uuid => !gone.has(uuid)) });
    else if (exceptions) selections.replaceSelection({ ...key, selectedUuids: exceptions.filter(isSelected) });
    if (!scope.isDestroyed) reloadSoon();
  }

  // Getters in this object read signals. Markup that calls them is drawn again when the value changes.
  return {
    shown$: shown$.readOnly(),
    /** True while the filter has changed, but the rows are still those of the old one. */
    isBehindFilter$: isBehindFilter$.readOnly(),
    getFilter: () => filter,
    setFilter,
    /** Applies a changed filter at once, without waiting for further changes. */
    applyFilterNow: applyFilterSoon.flush,
    clearFilter() {
      setFilter(null);
      applyFilterSoon.flush();
    },
    total: () => shown$.getValue().total$.getValue(),
    filteredTotal,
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
