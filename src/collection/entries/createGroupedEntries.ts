import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import type { Entry } from '@/shared/records/entry';
import type { List } from '@/shared/records/list';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService, VoxnikStore } from '@/shell/services';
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
  /** In place of `groupBy`. It runs at every change; its groups, one after the other, are the given entries. */
  buildGroups?(of: { listEntries: readonly Entry[]; listsById: Map<number, ListWithFields> }): EntryGroup[];
  /** The held entries in their order. */
  onListEntriesChanged?(of: { listEntries: readonly Entry[] }): void;
}

export type GroupedEntries = ReturnType<typeof createGroupedEntries>;

/** The entries of several lists as one live column of rows. */
export function createGroupedEntries(scope: Scope, bindings: GroupedEntriesBindings) {
  const lists$ = scope.ComputedObservableValue([bindings.lists$], lists => lists.filter(list => !list.deprecated_at));
  /** Without the lists whose fields could not be loaded. */
  const listsById$ = scope.AsyncComputedObservableValue([lists$], withFields, null);
  /** Null until the first page is there. After that, the rows of a query stay until the next one has its own. */
  const rows$ = new ObservableValue<GroupedRows | null>(null);
  let shown: { query: EntryQuery; paged: PagedEntries; listsById: Map<number, ListWithFields> } | undefined;
  let asking: Scope | undefined;
  let wanted = { start: 0, end: 1 };
  let isLiveChange = false;

  function reportFailure(error: unknown) {
    if (scope.isDestroyed) return;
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
    rows$.setValue(new GroupedRows(entries, groupsOf(entries.items, shown?.listsById ?? new Map())));
    isLiveChange = false;
    bindings.onListEntriesChanged?.({ listEntries: entries.items });
  }

  function onQuery(query: EntryQuery) {
    asking?.destroy();
    asking = scope.child();
    const listsById = listsById$.getValue()!;
    const onLiveChange = () => void (isLiveChange = true);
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
      show(rows$.getValue()!.entries);
    }),
  );

  return {
    lists$,
    rows$: rows$.readOnly(),
    state$: scope.ComputedObservableValue([rows$], rows =>
      !rows ? 'loading' : rows.groups.length ? 'shown' : shown ? 'empty' : 'failed',
    ),
    /** While the observers of `rows$` run: true when entries have changed, false when a page has come. */
    isLiveChange: () => isLiveChange,
    sources: () => shown?.query.sources ?? [],
    listsById: () => shown?.listsById,
    listOf: ({ listId }: { listId: number }) => shown?.listsById.get(listId),
    /** -1 for an entry that is not held. */
    positionOf: (uuid: string) => shown?.paged.positionOf(uuid) ?? -1,

    /** Loads what is missing of these rows and those around them. */
    async loadRows(first: number, last: number): Promise<void> {
      const rows = rows$.getValue();
      if (!rows || last < first) return;
      wanted = { start: Math.max(0, rows.positionAt(first) - ROWS_AHEAD), end: rows.positionAt(last) + ROWS_AHEAD };
      await shown?.paged.want(wanted);
    },
  };
}
