import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { isError } from '@/shared/constants/errorCodes';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikStore } from '@/shell/services';
import type { Toast } from '@/ui/toasts/Toast';
import { createPagedEntries, type PagedEntries } from './createPagedEntries';
import type { EntryQuery, ListWithFields } from './EntrySource';
import { followQuery, type SourceBindings } from './followQuery';
import { GroupedRows } from './GroupedRows';
import { groupEntries, type EntryGroup, type GroupId } from './groupEntries';
import { Stretches } from './Stretches';

/** Rows beyond each edge of the view that are loaded before anybody scrolls there. */
const ROWS_AHEAD = 50;

type EntryInColumn = ListWithFields & { listEntry: Entry };

export interface GroupedEntriesBindings extends SourceBindings {
  lists$: ReadOnlyObservableValue<List[]>;
  /** The order must keep the entries of one group together. */
  groupBy?(of: EntryInColumn): GroupId;
  /** By default the group's id. */
  getTitleForGroup?(of: EntryInColumn & { groupId: GroupId }): string | null;
  /**
   * Can be given in place of `groupBy`. Called at every change. Its groups must contain all given entries in their
   * order.
   */
  buildGroups?(of: { listEntries: readonly Entry[]; listsById: Map<number, ListWithFields> }): EntryGroup[];
  /** Called with the loaded entries in their order. */
  onListEntriesChanged?(of: { listEntries: readonly Entry[] }): void;
  /** Called when the first load fails. Without it, and for later failures, a toast tells the person. */
  onFirstLoadFailed?(error: unknown): void;
}

export type GroupedEntries = ReturnType<typeof createGroupedEntries>;

/** The entries of one or more lists as one column of rows, kept up to date. */
export function createGroupedEntries(scope: Scope, bindings: GroupedEntriesBindings, firstRow = 0) {
  const lists$ = scope.ComputedObservableValue([bindings.lists$], lists => lists.filter(list => !list.deprecated_at));
  const returns$ = new ObservableValue(0);
  /** Lists whose fields could not be loaded are missing. */
  const listsById$ = scope.AsyncComputedObservableValue([lists$, returns$], withFields, null);
  /**
   * Null until the first page is loaded. After a change of the query, the old rows stay until the new ones are loaded.
   */
  const rows$ = new ObservableValue<GroupedRows | null>(null);
  let shown: { query: EntryQuery; paged: PagedEntries; listsById: Map<number, ListWithFields> } | undefined;
  let asking: Scope | undefined;
  let wanted = { start: firstRow, end: firstRow + 1 };
  let isLiveChange = false;
  let failure: Toast | undefined;

  function reportFailure(error: unknown) {
    if (scope.isDestroyed) return;
    if (bindings.onFirstLoadFailed && !rows$.getValue()) return bindings.onFirstLoadFailed(error);
    console.error(error);
    const message = t('LIST_ENTRIES.ERRORS.LOADING_FAILED', { entryNamePlural: entryNameOf({ plural: true }) });
    const uniqueKey = 'listEntriesLoadingFailed';
    failure = ToastService().create({ type: 'error', message, showReloadButton: true, uniqueKey });
  }
  scope.add(() => failure?.dismiss());

  /** Whether all wanted rows are there, from every list. */
  const isComplete = () => !!shown?.paged.isLoaded() && listsById$.getValue()?.size === lists$.getValue().length;

  /** A list that has just gone, as all do at a sign-out, leaves the column without a word. */
  function onListFailure(error: unknown) {
    if (!rows$.getValue() || !isError(error, 'NOT_FOUND')) reportFailure(error);
  }

  async function withFields(lists: List[]) {
    const loads = lists.map(async list => {
      const listElements = await VoxnikStore().elements({ listId: list.id }).load().catch(onListFailure);
      return listElements ? [[list.id, { list, listElements }] as const] : [];
    });
    return new Map<number, ListWithFields>((await Promise.all(loads)).flat());
  }

  function groupsOf(listEntries: readonly Entry[], listsById: Map<number, ListWithFields>): EntryGroup[] {
    const { buildGroups, groupBy, getTitleForGroup = ({ groupId }) => String(groupId) } = bindings;
    if (buildGroups) return buildGroups({ listEntries, listsById });
    if (!groupBy) return [{ id: null, title: null, listEntries }];
    const inColumn = (listEntry: Entry) => ({ ...listsById.get(listEntry.listId)!, listEntry });
    return groupEntries(
      listEntries,
      entry => groupBy(inColumn(entry)),
      (groupId, entry) => getTitleForGroup({ ...inColumn(entry), groupId }),
    );
  }

  function show(entries: Stretches<Entry>) {
    // Entries that keep their places also stay in their groups.
    const groups = shown?.paged.isBehind() && rows$.getValue()?.groups;
    rows$.setValue(new GroupedRows(entries, groups || groupsOf(entries.items, shown?.listsById ?? new Map())));
    isLiveChange = false;
    if (isComplete()) failure?.dismiss();
    bindings.onListEntriesChanged?.({ listEntries: entries.items });
  }

  /** False while a list is missing whose entries are still shown. */
  function takeNewestLists(): boolean {
    const listsById = listsById$.getValue();
    if (!shown?.query.sources.every(({ listId }) => listsById?.has(listId))) return false;
    shown.listsById = listsById!;
    return true;
  }

  function onQuery(query: EntryQuery) {
    asking?.destroy();
    asking = scope.child();
    // The end is loaded ahead only for a key that jumps there, and only columns of one list have keys.
    const holdsEnd = !voxnikIsOnMobile && query.sources.length === 1;
    const paged = createPagedEntries(asking, {
      query,
      wanted,
      holdsEnd,
      onLiveChange: () => (isLiveChange = true),
      onFailure: reportFailure,
    });
    const asked = { query, paged, listsById: listsById$.getValue()! };
    asking.add(
      paged.entries$.stream(entries => {
        if (!entries) return;
        shown = asked;
        takeNewestLists();
        show(entries);
      }),
    );
  }

  function onFailure(error: unknown) {
    reportFailure(error);
    if (!rows$.getValue()) show(new Stretches());
  }

  followQuery(scope, listsById$, bindings, { onQuery, onFailure });
  scope.add(
    listsById$.onChange(() => {
      // A list may have been renamed. That does not change the query, but titles may show the name.
      if (takeNewestLists()) show(rows$.getValue()!.entries);
    }),
  );

  /** False when the lists could not be read. An empty column then does not mean that there are no entries. */
  function hasAnswer() {
    if (!shown) return false;
    const { query, paged, listsById } = shown;
    return query.sources.length > 0 ? paged.hasAnswer() : listsById.size > 0 || lists$.getValue().length === 0;
  }

  const state$ = scope.ComputedObservableValue([rows$], rows =>
    !rows ? 'loading' : rows.groups.length ? 'shown' : hasAnswer() ? 'empty' : 'failed',
  );
  scope.add(
    VoxnikStore().onConnectionChanged(({ onLine }) => {
      if (!onLine || state$.getValue() === 'loading' || isComplete()) return;
      returns$.setValue(returns$.getValue() + 1);
      void shown?.paged.want(wanted, ROWS_AHEAD);
    }),
  );

  return {
    lists$,
    rows$: rows$.readOnly(),
    state$,
    /**
     * To be called by observers of `rows$`. True when the rows differ because entries have changed, false when a page
     * was loaded.
     */
    isLiveChange: () => isLiveChange,
    sources: () => shown?.query.sources ?? [],
    listsById: () => shown?.listsById,
    listOf: ({ listId }: { listId: number }) => shown?.listsById.get(listId),
    /** -1 for an entry that is not shown. */
    positionOf: (uuid: string) => shown?.paged.positionOf(uuid) ?? -1,
    /** False as soon as an entry has left, even while its row keeps its place. */
    contains: (uuid: string) => !!shown?.paged.contains(uuid),

    /** Loads those of the rows from `first` to `last` that are missing, and some around them. */
    async loadRows(first: number, last: number): Promise<void> {
      const rows = rows$.getValue();
      if (!rows || last < first) return;
      wanted = { start: rows.positionAt(first), end: rows.positionAt(last) + 1 };
      await shown?.paged.want(wanted, ROWS_AHEAD);
    },
  };
}
