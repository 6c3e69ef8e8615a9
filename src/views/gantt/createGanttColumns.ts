import { partition } from 'es-toolkit';
import { listUserConfig } from '@/collection/viewModel/listUserConfig';
import { saveIfAllowed } from '@/collection/viewModel/saveIfAllowed';
import type { GanttViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { loadFacesOf } from '@/controls/fieldTypes';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { FilterTree } from '@/shared/records/view';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { ObservableValue, type ReadOnlyObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { mayInList } from '@/ui/permissions/mayInList';
import type { VirtualGridApi } from '@/ui/scroll/VirtualGrid';
import { followAggregations } from '../common/aggregation/followAggregations';
import { createCellCursor } from '../common/cells/createCellCursor';
import { fitColumns, withLeftOut } from './fitColumns';

/** In px. */
const USUAL_WIDTH = 150;
export const LEAST_WIDTH = 85;

/** The column that opens entries. */
export const DETAILS = 'details';
const detailsWish = { key: DETAILS, width: 50, leastWidth: 50 };

interface Rows {
  rows$: ReadOnlyObservableValue<readonly Entry[]>;
  rowOf(uuid: string): number;
  orderBy$: ReadOnlyObservableValue<readonly { elementId?: number; direction?: string }[]>;
  /** Passes the entries that the chart can show. */
  filterTree$: ReadOnlyObservableValue<FilterTree>;
  grid$: ObservableValue<VirtualGridApi | null>;
}

/** The fields beside the timeline, with their cells, figures and sorting. A phone has no room for any. */
export function createGanttColumns(scope: Scope, inputs: ViewInputs<GanttViewSettings>, rows: Rows) {
  const { list$, listElements$, view } = inputs;
  const { rows$, rowOf, orderBy$, filterTree$, grid$ } = rows;

  /** Null until their cells can be drawn. */
  const drawable$ = scope.AsyncComputedObservableValue(
    [listElements$],
    async fields => {
      await loadFacesOf(fields).catch(error => {
        if (!drawable$.getValue()) inputs.onFailure(error);
        throw error;
      });
      return fields;
    },
    null,
  );
  /** In px: the width of the whole grid, including the timeline. Set by the component. */
  const paneWidth$ = new ObservableValue(Infinity);
  const wanted$ = scope.ComputedObservableValue([drawable$, view.settings$], fields =>
    voxnikIsOnMobilePhone ? [] : listUserConfig(view, fields ?? []),
  );
  /** The widths of the columns beside the timeline, by the uuid of the field. */
  const widths$ = scope.ComputedObservableValue([wanted$, paneWidth$], (fields, paneWidth) => {
    if (voxnikIsOnMobilePhone) return new Map<string, number>();
    const wishes = fields.map(field => ({
      key: field.uuid,
      width: Number.parseInt(view.getWidthOfElement(field) ?? '', 10) || USUAL_WIDTH,
      leastWidth: LEAST_WIDTH,
    }));
    const [titles, others] = partition(wishes, ({ key }) => !!fields.find(({ uuid }) => uuid === key)!.isPrimary);
    return fitColumns([...titles, detailsWish, ...others], paneWidth);
  });
  const columns$ = scope.ComputedObservableValue([wanted$, widths$], (fields, widths) =>
    fields.filter(({ uuid }) => widths.has(uuid)),
  );

  const directionOf = ({ id }: Element): 'asc' | 'desc' | undefined => {
    const [first] = orderBy$.getValue();
    if (first?.elementId !== id) return undefined;
    return String(first.direction).toLowerCase() === 'desc' ? 'desc' : 'asc';
  };

  return {
    hasFaces: () => drawable$.getValue() !== null,
    columns$,
    widths$,
    paneWidth$,
    mayMoveColumns: () => mayInList(list$.getValue(), 'updateListViews'),
    /** All columns of the view in their order, from the new order of those that have room. */
    withColumnsLeftOut: (order: readonly Element[]) => withLeftOut(order, wanted$.getValue()),
    aggregations$: followAggregations(scope, { listId: list$.getValue().id, view, listElements$, filterTree$ }),
    cursor: createCellCursor(scope, {
      list$,
      listElements$,
      columns$,
      rows$,
      entriesAt: (first, last) => rows$.getValue().slice(first, last + 1),
      rowOf,
      rowsPerPage: () => Math.max(1, grid$.getValue()?.viewport$.getValue().rows.completelyVisible.total ?? 1),
      tabStaysInRow: true,
      titlesNameField: true,
      scrollTo: ({ row }) => grid$.getValue()?.scrollTo({ rowIndex: row }),
    }),

    /** How the rows are sorted by the field, if they are. */
    directionOf,
    /** Ascending, descending, and back to the order of the outline. */
    orderByListElement(field: Element): void {
      const direction = directionOf(field) === 'asc' ? 'desc' : 'asc';
      const isLast = directionOf(field) === 'desc';
      view.extendSettings({ orderBy: isLast ? null : [{ elementId: field.id, direction }] });
      saveIfAllowed(view).catch(reportDialogFailure);
    },
  };
}
