import { debounce } from 'es-toolkit';
import { draftEntry } from '@/collection/addItem/draftEntry';
import { debounceValueForReloadingViewsAfterFilterChanged } from '@/collection/entries/debounceValueForReloadingViewsAfterFilterChanged';
import { listUserConfig } from '@/collection/viewModel/listUserConfig';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { TableViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { loadFacesOf } from '@/controls/fieldTypes';
import { entryNameOf } from '@/localization/entryNameOf';
import { t } from '@/localization/t';
import { goToEntryState } from '@/platform/url/routeTargets';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService } from '@/shell/services';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import type { Sequence } from '@/ui/scroll/Sequence';
import type { VirtualGridApi } from '@/ui/scroll/VirtualGrid';
import type { Toast } from '@/ui/toasts/Toast';
import { followAggregations } from '../common/aggregation/followAggregations';
import { createCellCursor } from '../common/cells/createCellCursor';
import { createTableRows } from './createTableRows';
import { getFakeListEntry } from './getFakeListEntry';
import { rowHeight } from './tableColumns';

export interface TableSort {
  fieldUuid: string;
  direction: 'asc' | 'desc';
}

export type TableView = ReturnType<typeof createTableView>;

/** One list as a table: its columns, its sorting, its rows, the figures of the columns and the cursor in the cells. */
export function createTableView(scope: Scope, inputs: ViewInputs<TableViewSettings>) {
  const { list$, listElements$, filter$, view } = inputs;
  const { id: listId } = list$.getValue();
  const grid$ = new ObservableValue<VirtualGridApi | null>(null);

  // ---- Columns

  /** Null until their cells can be drawn. */
  const fields$ = scope.AsyncComputedObservableValue(
    [listElements$],
    async fields => {
      await loadFacesOf(fields).catch(error => {
        if (!fields$.getValue()) inputs.onFailure(error);
        throw error;
      });
      return fields;
    },
    null,
  );
  const columns$ = scope.ComputedObservableValue([fields$, view.settings$], fields =>
    listUserConfig(view, fields ?? []),
  );

  // ---- Sorting and filter

  const sortedField = listElements$.getValue().find(({ shortId }) => shortId === view.settings.sortBy);
  const sort$ = new ObservableValue<TableSort | null>(
    sortedField
      ? { fieldUuid: sortedField.uuid, direction: view.settings.sortDirection === 'desc' ? 'desc' : 'asc' }
      : null,
  );
  const findSortedField = () => listElements$.getValue().find(({ uuid }) => uuid === sort$.getValue()?.fieldUuid);

  const filterTree$ = new ObservableValue(filter$.getValue().buildFilterCriteria());
  const applyFilterSoon = debounce(
    () => filterTree$.setValue(filter$.getValue().buildFilterCriteria()),
    debounceValueForReloadingViewsAfterFilterChanged,
  );
  scope.add(applyFilterSoon.cancel);
  scope.add(filter$.onChange(() => applyFilterSoon()));

  // ---- Rows

  let failure: Toast | undefined;
  scope.add(() => failure?.dismiss());

  function onFailure(error: unknown) {
    if (!rows.rows$.getValue()) return inputs.onFailure(error);
    console.error(error);
    failure = ToastService().create({
      type: 'error',
      message: t('LIST_ENTRIES.ERRORS.LOADING_FAILED', {
        entryNamePlural: entryNameOf({ list: list$.getValue(), plural: true }),
      }),
      uniqueKey: 'listEntriesLoadingFailed',
      showReloadButton: true,
      onReloadButtonClicked() {
        failure?.dismiss();
        rows.retry();
      },
    });
  }

  const rows = createTableRows(scope, {
    of$: scope.ComputedObservableValue({ list: list$, listElements: listElements$ }, of => of),
    orderBy() {
      const field = findSortedField();
      return field ? { elementId: field.id, direction: sort$.getValue()!.direction } : [];
    },
    filter: () => filterTree$.getValue(),
    filterDependencies: [filterTree$, sort$],
    staysInOrder() {
      const field = findSortedField();
      const isByAge =
        !field || (elementCategoryOf(field)?.name === 'Created_at' && sort$.getValue()!.direction === 'asc');
      return isByAge && filter$.getValue().getTotal() === 0;
    },
    onFailure,
  });
  scope.add(
    rows.rows$.onChange(shown => {
      if (rows.isLoaded()) failure?.dismiss();
      inputs.onVisibleEntries(shown!.items);
      inputs.onLoaded();
    }),
  );

  // ---- Cells

  const savedRows$ = scope.ComputedObservableValue([rows.rows$], (saved): Sequence<Entry> => ({
    length: saved?.total ?? 0,
    at: row => saved?.at(row),
  }));
  const rowCount = () => savedRows$.getValue().length;
  const newEntry = () =>
    getFakeListEntry({ list: list$.getValue(), listElements: listElements$.getValue() }, filterTree$.getValue());
  const cursor = createCellCursor(scope, {
    list$,
    listElements$,
    columns$,
    rows$: savedRows$,
    entriesAt: (first, last) => rows.entriesBetween(first, last + 1),
    rowOf: rows.rowOf,
    rowsPerPage: () => Math.max(1, Math.ceil((grid$.getValue()?.pane.clientHeight ?? 0) / rowHeight()) - 1),
    scrollTo: ({ row, fieldUuid }) => grid$.getValue()?.scrollTo({ rowIndex: row, columnKey: fieldUuid }),
    makeNewEntry: newEntry,
  });

  /** The rows of the stored entries, followed by the new row if there is one. */
  const shownRows$ = scope.ComputedObservableValue([savedRows$, cursor.newEntry$], (saved, begun): Sequence<Entry> => {
    const { length } = saved;
    if (!begun || rows.rowOf(begun.uuid) >= 0) return saved;
    return { length: length + 1, at: row => (row === length ? begun : saved.at(row)) };
  });

  /** Takes the focus from the button that was pressed. Otherwise Enter would press that again. */
  const focusGrid = () => grid$.getValue()?.pane.focus({ preventScroll: true });

  return {
    list$,
    listElements$,
    filter$,
    view,
    columns$,
    sort$: sort$.readOnly(),
    isLoaded: () => !!rows.rows$.getValue() && !!fields$.getValue(),
    shownRows$,
    sortOrderIsInconsistent$: rows.sortOrderIsInconsistent$,
    wantRows: rows.want,
    /** -1 for an entry that has no row. */
    rowOf(uuid: string): number {
      const row = rows.rowOf(uuid);
      return row < 0 && cursor.newEntry$.getValue()?.uuid === uuid ? rowCount() : row;
    },
    aggregations$: followAggregations(scope, { listId, view, listElements$, filterTree$ }),
    cursor,
    /** The drawn grid. Set by the component. */
    grid$,

    /** From unsorted to ascending, to descending, and back. */
    sortByListElement(field: Element) {
      const { fieldUuid, direction } = sort$.getValue() ?? {};
      const next = fieldUuid !== field.uuid ? 'asc' : direction === 'asc' ? 'desc' : null;
      sort$.setValue(next && { fieldUuid: field.uuid, direction: next });
      view.extendSettings({ sortBy: next && field.shortId, sortDirection: next ?? 'asc' });
      saveIfAllowed(view).catch(reportDialogFailure);
    },

    scrollDown: () => grid$.getValue()?.scrollTo({ rowIndex: rowCount() }),

    /** Adds an entry after the last row. On phones it is opened, since people do not type into cells there. */
    createEntryAndScrollDown() {
      // At once, so that a blank that is typed while the entry is created does not press the button again.
      if (!voxnikIsOnMobile) focusGrid();
      return cursor.add(async () => {
        const draft = await draftEntry({ list: list$.getValue(), text: '', filter: filterTree$.getValue() });
        const { uuid, shortId, displayString } = await draft.create();
        if (voxnikIsOnMobile) void goToEntryState({ entryShortId: shortId ?? uuid, entryName: displayString });
        const [first] = columns$.getValue();
        return first && !voxnikIsOnMobile ? { entryUuid: uuid, fieldUuid: first.uuid } : null;
      });
    },

    /** Scrolls to the column of a new field, and puts the cursor into its first row. */
    onElementAdded({ uuid: fieldUuid }: Element): void {
      const findColumn = (columns: Element[]) => columns.some(({ uuid }) => uuid === fieldUuid);
      scope.add(
        ObservableValue.when(columns$, findColumn, async () => {
          grid$.getValue()?.scrollTo({ rowIndex: 0, columnKey: fieldUuid });
          const [entry] = await rows.entriesBetween(0, 1);
          if (!entry || voxnikIsOnMobile) return;
          await cursor.select({ entryUuid: entry.uuid, fieldUuid });
          focusGrid();
        }),
      );
    },
  };
}
