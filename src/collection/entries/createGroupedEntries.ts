import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikStore } from '@/shell/services';
import { createPagedEntries, type PagedEntries } from './createPagedEntries';
import { createRowHold } from './createRowHold';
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
  /** In place of `groupBy`. It runs at every change; its groups, one after the other, are the given entries. */
  buildGroups?(of: { listEntries: readonly Entry[]; listsById: Map<number, ListWithFields> }): EntryGroup[];
  /** The held entries in their order. */
  onListEntriesChanged?(of: { listEntries: readonly Entry[] }): void;
  /** Takes the place of the toast while there are no rows yet. */
  onFirstLoadFailed?(error: unknown): void;
}

export type GroupedEntries = ReturnType<typeof createGroupedEntries>;

/** The entries of several lists as one live column of rows. */
export function createGroupedEntries(scope: Scope, bindings: GroupedEntriesBindings, firstRow = 0) {
  const lists$ = scope.ComputedObservableValue([bindings.lists$], lists => lists.filter(list => !list.deprecated_at));
  const returns$ = new ObservableValue(0);
  /** Without the lists whose fields could not be loaded. */
  const listsById$ = scope.AsyncComputedObservableValue([lists$, returns$], withFields, null);
  /** Null until the first page is there. After that, the rows of a query stay until the next one has its own. */
  const rows$ = new ObservableValue<GroupedRows | null>(null);
  let shown: { query: EntryQuery; paged: PagedEntries; listsById: Map<number, ListWithFields> } | undefined;
  let asking: Scope | undefined;
  let wanted = { start: firstRow, end: firstRow + 1 };
  let isLiveChange = false;
  /** Ahead of `rows$` while the rows are held. */
  let newest = new Stretches<Entry>();
  const hold = createRowHold(scope, () => {
    isLiveChange = true;
    show(newest);
  });

  function reportFailure(error: unknown) {
    if (scope.isDestroyed) return;
    if (bindings.onFirstLoadFailed && !rows$.getValue()) return bindings.onFirstLoadFailed(error);
    console.error(error);
    const message = t('LIST_ENTRIES.ERRORS.LOADING_FAILED', { entryNamePlural: entryNameOf({ plural: true }) });
    ToastService().create({ type: 'error', message, showReloadButton: true, uniqueKey: 'listEntriesLoadingFailed' });
  }

  async function withFields(lists: List[]) {
    const loads = lists.map(async list => {
      const listElements = await VoxnikStore().elements({ listId: list.id }).load().catch(reportFailure);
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
    newest = entries;
    const rows = hold.rows() ?? new GroupedRows(entries, groupsOf(entries.items, shown?.listsById ?? new Map()));
    rows$.setValue(rows);
    isLiveChange = false;
    bindings.onListEntriesChanged?.({ listEntries: rows.entries.items });
  }

  function onLiveChange(changed: Entry[]) {
    isLiveChange = !hold.rows();
    hold.update(changed);
  }

  function onQuery(query: EntryQuery) {
    asking?.destroy();
    asking = scope.child();
    const listsById = listsById$.getValue()!;
    // Only a column of one list has keys.
    const holdsEnd = !voxnikIsOnMobile && query.sources.length === 1;
    const paged = createPagedEntries(asking, { query, wanted, holdsEnd, onLiveChange, onFailure: reportFailure });
    asking.add(
      paged.entries$.stream(entries => {
        if (!entries) return;
        shown = { query, paged, listsById };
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
    listsById$.onChange(listsById => {
      // A list may have a new name, which no query notices.
      if (!shown?.query.sources.every(({ listId }) => listsById?.has(listId))) return;
      shown.listsById = listsById!;
      show(newest);
    }),
  );

  /** Otherwise an empty column says nothing about the lists: they could not be read. */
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
      if (!onLine || state$.getValue() !== 'failed') return;
      returns$.setValue(returns$.getValue() + 1);
      void shown?.paged.want(wanted);
    }),
  );

  return {
    lists$,
    rows$: rows$.readOnly(),
    state$,
    /** While the observers of `rows$` run: true when entries have changed, false when a page has come. */
    isLiveChange: () => isLiveChange,
    sources: () => shown?.query.sources ?? [],
    listsById: () => shown?.listsById,
    listOf: ({ listId }: { listId: number }) => shown?.listsById.get(listId),
    /** -1 for an entry that is not held. */
    positionOf(uuid: string): number {
      const entries = hold.rows()?.entries;
      if (!entries) return shown?.paged.positionOf(uuid) ?? -1;
      const index = entries.items.findIndex(entry => entry.uuid === uuid);
      return index < 0 ? -1 : entries.positionOf(index);
    },

    /** For a tick by pointer: no row comes, goes or moves until a pause, so that the next tick hits what it aims at. */
    holdRows(): void {
      const rows = rows$.getValue();
      if (rows) hold.hold(rows);
    },
    releaseRows: hold.release,

    /** Loads what is missing of these rows and those around them. */
    async loadRows(first: number, last: number): Promise<void> {
      const rows = rows$.getValue();
      if (!rows || last < first) return;
      if (rows.entries.gapWithin({ start: rows.positionAt(first), end: rows.positionAt(last) + 1 })) hold.release();
      wanted = { start: Math.max(0, rows.positionAt(first) - ROWS_AHEAD), end: rows.positionAt(last) + ROWS_AHEAD };
      await shown?.paged.want(wanted);
    },
  };
}
