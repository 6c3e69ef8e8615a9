import { debounce, uniqBy } from 'es-toolkit';
import { t } from '@/localization/t';
import { activityTypes } from '@/shared/constants/activityTypes';
import { eventBus } from '@/shared/eventBus';
import type { Entry } from '@/shared/records/entry';
import { appConfig } from '@/shell/appConfig';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { CollectionService, ToastService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { track } from '@/shell/track';

const PAGE_SIZE = 12;
const SHORTEST_QUERY = 2;
/** In ms: how long typing must pause before a search starts, and how soon Enter can start another one. */
const PAUSE = 500;

export const searchTabs = [
  {
    id: 'searchEverywhere',
    isArchive: false,
    title: 'GLOBAL_SEARCH.EVERYWHERE',
    placeholder: 'GLOBAL_SEARCH.SEARCH_EVERYWHERE_CONTENT_PLACEHOLDER',
    icon: 'vx vx-search',
  },
  {
    id: 'searchInArchive',
    isArchive: true,
    title: 'GLOBAL_SEARCH.ARCHIVE',
    placeholder: 'GLOBAL_SEARCH.SEARCH_ARCHIVE_CONTENT_PLACEHOLDER',
    icon: 'vx vx-archive',
  },
] as const;

export type GlobalSearch = ReturnType<typeof createGlobalSearch>;

/** Searches all of the user's lists. The data layer does the work, so a key press only sets a timer here. */
export function createGlobalSearch(scope: Scope) {
  const cache = WorkspacesAndListsLiveCache();
  const query$ = new ObservableValue('');
  const selectedTab$ = new ObservableValue<(typeof searchTabs)[number]>(searchTabs[0]);
  const results$ = new ObservableValue<readonly Entry[]>([]);
  const isLoading$ = new ObservableValue(false);
  const isLoadingMore$ = new ObservableValue(false);
  const hasFailed$ = new ObservableValue(false);
  const thereAreMoreResults$ = new ObservableValue(false);
  const searchNeedsToBeSpecified$ = new ObservableValue(true);
  const beginSearch = scope.newestOnly();
  /** True while the shown results belong to an earlier query. No further results may be added to them. */
  let isBehind = false;

  // Phone keyboards add a blank after each completed word.
  const query = () => query$.getValue().trim();
  const isTooShort = () => query().length < SHORTEST_QUERY;
  const isInArchive = () => selectedTab$.getValue().isArchive;

  /** Right after a sign-in the copies are still on their way. */
  async function haveCopies(listIds: number[]) {
    const copies = await VoxnikStore().getAllListSynchronizations();
    return listIds.every(listId => copies[listId]?.wasSynchronizedAtLeastOnce);
  }

  async function ask(excluded: readonly Entry[], limit: number) {
    const listIds = (await cache.getLists()).map(list => list.id);
    const question = {
      listIds,
      query: query(),
      limit,
      excludeListEntryUUIDs: excluded.map(entry => entry.uuid),
      preferedListId: CollectionService().getList()?.id,
      searchInArchive: isInArchive(),
      loadFromCache: appConfig.get('offlineFirst') && !isInArchive() && (await haveCopies(listIds)),
      includeRelatedLists: false,
      includeRelatedWorkspaces: false,
      includeRelatedListElements: false,
    };
    return VoxnikStore().globalEntries().search(question);
  }

  /** With `isRefresh`, what is on show stays until the same search has been answered again. */
  async function search({ appendResults = false, isRefresh = false } = {}): Promise<void> {
    const isNewest = beginSearch();
    const kept = () => (appendResults ? results$.getValue() : []);
    searchAfterPause.cancel();
    isBehind = false;
    searchNeedsToBeSpecified$.setValue(isTooShort());
    isLoading$.setValue(!isTooShort());
    isLoadingMore$.setValue(appendResults || isRefresh);
    hasFailed$.setValue(false);
    if (!appendResults && !isRefresh) thereAreMoreResults$.setValue(false);
    if (isTooShort()) return results$.setValue([]);

    try {
      const limit = isRefresh ? Math.max(PAGE_SIZE, results$.getValue().length) : PAGE_SIZE;
      const { listEntries, thereAreMoreResults } = await ask(kept(), limit);
      if (!isNewest()) return;
      results$.setValue(uniqBy([...kept(), ...listEntries], entry => entry.uuid));
      thereAreMoreResults$.setValue(thereAreMoreResults);
    } catch (error) {
      if (!isNewest()) return;
      console.error(error);
      hasFailed$.setValue(true);
      const message = t('GLOBAL_SEARCH.ERRORS.SEARCH_FAILED');
      ToastService().create({ type: 'error', message, showOkayButton: true, uniqueKey: 'voxnik-global-search-error' });
    }
    isLoading$.setValue(false);
    isLoadingMore$.setValue(false);
  }

  const searchAnew = () => void search();
  const onEnter = debounce(searchAnew, PAUSE, { edges: ['leading'] });
  const searchAfterPause = debounce(() => {
    onEnter.cancel();
    searchAnew();
  }, PAUSE);
  scope.add(onEnter.cancel);
  scope.add(searchAfterPause.cancel);
  scope.add(selectedTab$.onChange(searchAnew));
  scope.add(
    query$.onChange(() => {
      if (isTooShort()) return searchAnew();
      isBehind = true;
      // Any answer still to come belongs to the previous query and is dropped.
      beginSearch();
      searchAfterPause();
    }),
  );

  function drop(uuids: unknown[]) {
    const gone = new Set(uuids);
    const results = results$.getValue();
    if (results.some(({ uuid }) => gone.has(uuid))) results$.setValue(results.filter(({ uuid }) => !gone.has(uuid)));
  }
  scope.add(
    eventBus.on('voxnik-pushes-missed', () => {
      if (!isBehind && !isTooShort()) void search({ isRefresh: !isLoading$.getValue() });
    }),
  );
  const uuidsOf = (entries: Entry[]) => entries.map(entry => entry.uuid);
  scope.add(eventBus.on('voxnik-collection-listentries-added', added => isInArchive() && drop(uuidsOf(added))));
  scope.add(eventBus.on('voxnik-collection-listentries-removed', gone => isInArchive() || drop(uuidsOf(gone))));
  scope.add(
    eventBus.on('voxnik-activities-added', activities => {
      const deletions = activities.filter(({ type }) => type === activityTypes.TYPE.DELETED_AT);
      drop(deletions.map(({ changedData }) => changedData?.deleted?.listEntryUuid));
    }),
  );
  scope.add(
    eventBus.on('voxnik-collection-listentries-changed', entries => {
      const changed = new Map(entries.map(entry => [entry.uuid, entry]));
      const results = results$.getValue();
      if (results.some(({ uuid }) => changed.has(uuid)))
        results$.setValue(results.map(entry => changed.get(entry.uuid) ?? entry));
    }),
  );

  return {
    query$,
    selectedTab$,
    /** The results with their places. Those from lists to which the user has lost access are left out. */
    results$: scope.ComputedObservableValue([results$, cache.workspaces$], (results, workspaces) => {
      const places = new Map(
        workspaces.flatMap(workspace => workspace.lists.map(list => [list.id, { workspace, list }] as const)),
      );
      return results.flatMap(listEntry => {
        const place = places.get(listEntry.listId);
        return place ? [{ ...place, listEntry }] : [];
      });
    }),
    isLoading$: isLoading$.readOnly(),
    isLoadingMore$: isLoadingMore$.readOnly(),
    hasFailed$: hasFailed$.readOnly(),
    thereAreMoreResults$: thereAreMoreResults$.readOnly(),
    searchNeedsToBeSpecified$: searchNeedsToBeSpecified$.readOnly(),
    onEnter,

    loadMore() {
      track('searchLoadMore');
      void search({ appendResults: !isBehind });
    },
  };
}
