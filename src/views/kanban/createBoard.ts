import { debounce, groupBy, isEqual } from 'es-toolkit';
import { debounceValueForReloadingViewsAfterFilterChanged } from '@/collection/entries/debounceValueForReloadingViewsAfterFilterChanged';
import type { KanbanViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { ChangeCallbackMixin } from '@/shared/ChangeCallbackMixin';
import { aggegrateModi } from '@/shared/constants/aggregations';
import { filterTermModi } from '@/shared/constants/filters';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { FilterTree, SortObject } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { today$ } from '@/shell/timing/clock';
import { dispatchAndExplain } from '@/ui/dialogs/dispatchAndExplain';
import { followFigures } from '../common/followFigures';
import { BoardFigures } from './BoardFigures';
import { combinationOf, pathOfPlace, type Combination, type Place } from './combinations';
import { createAxis, type Axis } from './createAxis';
import { createCell, type Cell } from './createCell';
import { createNames } from './createNames';

export type Board = ReturnType<typeof createBoard>;

interface Input extends ViewInputs<KanbanViewSettings> {
  fieldX: Element;
  fieldY: Element | undefined;
}

/** So many cards of each cell are loaded with the board. A cell with fewer needs no request of its own. */
const FIRST_CARDS = 30;

const ascending = (column: string): SortObject => ({ column, direction: 'asc' });

/**
 * One board with its columns, swimlanes, cells, counts and names. When another field is chosen for columns or
 * swimlanes, a new board is made.
 */
export function createBoard(scope: Scope, input: Input) {
  const { list$, listElements$, filter$, view } = input;
  const voxnik = VoxnikStore();
  const listId = list$.getValue().id;
  const figures$ = new ObservableValue<BoardFigures | null>(null);
  const filterTree$ = new ObservableValue(filter$.getValue().buildFilterCriteria());
  const cells = new Map<string, Cell>();
  const cardChanges = ChangeCallbackMixin<{ cell: Cell; former: readonly Entry[] }>();
  const beginAsking = scope.newestOnly();
  /**
   * The cards that were loaded with the board, by cell. They are dropped at the first change, since they may be
   * outdated then.
   */
  let firstCards: Record<string, Entry[]> | undefined;
  let changes = 0;
  function onChange() {
    changes++;
    firstCards = undefined;
  }

  const names = createNames(scope, list$.getValue(), input.fieldY ? [input.fieldX, input.fieldY] : [input.fieldX]);
  const followField = (first: Element) =>
    scope.ComputedObservableValue([listElements$], fields => fields.find(({ uuid }) => uuid === first.uuid) ?? first);
  function axisOf(name: 'x' | 'y', field: Element): Axis {
    const countWithoutValue = () => figures$.getValue()?.of({ [name]: [] }).total ?? 0;
    return createAxis(scope, { field$: followField(field), memberIds$: names.memberIdsOf(field), countWithoutValue });
  }
  const x = axisOf('x', input.fieldX);
  const y = input.fieldY && axisOf('y', input.fieldY);
  const fieldX = () => x.field$.getValue();
  const fieldY = () => y?.field$.getValue();

  const summedField = () => listElements$.getValue().find(({ shortId }) => shortId === view.settings.aggregateBy);
  function buildKanbanApiParameters() {
    const summed = summedField();
    return {
      elementIdX: fieldX().id,
      elementIdY: fieldY()?.id ?? null,
      filter: filterTree$.getValue(),
      aggregateParams: summed
        ? { elementId: summed.id, aggregateModus: aggegrateModi.SUM, identifier: 'kanban-aggregations' }
        : null,
    };
  }

  const orderBy$ = scope.ComputedObservableValue([view.settings$], settings => settings.orderBy);
  const orderBy = () => [...(orderBy$.getValue() ?? []), ascending('sortOrder'), ascending('uuid')];
  let lastOrder = orderBy$.getValue();
  scope.add(
    orderBy$.onChange(order => {
      if (!isEqual(order, lastOrder)) onChange();
      lastOrder = order;
    }),
  );
  const placeOf = (entry: Entry): Place => ({
    x: combinationOf(entry, fieldX()),
    y: y && combinationOf(entry, fieldY()!),
  });

  function takeFigures(figures: BoardFigures) {
    figures$.setValue(figures);
    x.take(figures.combinationsOn('x'));
    y?.take(figures.combinationsOn('y'));
  }

  async function start() {
    const isNewest = beginAsking();
    const changesBefore = changes;
    try {
      const cards = { orderBy: orderBy(), skipPerCategory: 0, limitPerCategory: FIRST_CARDS };
      const answer = await voxnik.entries({ listId }).loadForKanbanView({ ...buildKanbanApiParameters(), ...cards });
      if (!isNewest()) return;
      names.learnFrom(answer.kanbanData);
      if (changes === changesBefore) firstCards = groupBy(answer.kanbanData, entry => pathOfPlace(placeOf(entry)));
      const figures = new BoardFigures(answer, fieldX(), fieldY());
      figures$.setValue(figures);
      x.start(answer.kanbanSortedCategoryIdsX);
      y?.start(answer.kanbanSortedCategoryIdsY ?? []);
      takeFigures(figures);
    } catch (error) {
      if (isNewest()) input.onFailure(error);
    }
  }

  /** After a failure, the old figures stay until the next change or connection. */
  async function reloadAggregations(): Promise<void> {
    if (!figures$.getValue()) return start();
    const isNewest = beginAsking();
    const answer = await voxnik
      .entries({ listId })
      .loadAggregationsForKanbanView(buildKanbanApiParameters())
      .catch(console.warn);
    if (answer && isNewest()) takeFigures(new BoardFigures(answer, fieldX(), fieldY()));
  }

  const applyFilterSoon = debounce(() => {
    onChange();
    filterTree$.setValue(filter$.getValue().buildFilterCriteria());
    void reloadAggregations();
  }, debounceValueForReloadingViewsAfterFilterChanged);
  scope.add(applyFilterSoon.cancel);
  scope.add(filter$.onChange(() => applyFilterSoon()));

  let { aggregateBy } = view.settings;
  scope.add(
    view.settings$.onChange(settings => {
      if (settings.aggregateBy === aggregateBy) return;
      ({ aggregateBy } = settings);
      void reloadAggregations();
    }),
  );

  followFigures(scope, listId, reloadAggregations);
  scope.add(
    voxnik.entries({ listId }).subscribe(({ added = [], changed = [] }) => {
      onChange();
      const live = [...added, ...changed].filter(entry => !entry.deprecated_at);
      if (live.length === 0 || !figures$.getValue()) return;
      names.learnFrom(live);
      x.reveal(live.map(entry => combinationOf(entry, fieldX())));
      y?.reveal(live.map(entry => combinationOf(entry, fieldY()!)));
    }),
  );

  scope.add(voxnik.entries({ listId }).onReloadNeeded(onChange));
  // A filter may go by the day.
  scope.add(today$.onChange(onChange));

  /** The entries of this place that pass the list's filter. */
  function buildFilterTree(place: Place): FilterTree {
    const builder = makeFilterTreeBuilder({ listElements: [fieldX(), ...(y ? [fieldY()!] : [])] });
    const term = ({ id: elementId }: Element, value: Combination) =>
      builder.term({ elementId, modus: filterTermModi.SAME_ITEMS, value });
    const terms = [term(fieldX(), place.x), ...(y ? [term(fieldY()!, place.y ?? [])] : [])];
    return builder.filterTree({ terms, baseTree: filterTree$.getValue() });
  }

  const lanes = (): (Combination | undefined)[] => (y ? [...y.combinations$.getValue()] : [undefined]);
  let isReportDue = false;
  function reportVisibleEntries() {
    if (isReportDue) return;
    isReportDue = true;
    queueMicrotask(() => {
      isReportDue = false;
      if (scope.isDestroyed) return;
      const columns = x.combinations$.getValue();
      const inOrder = lanes().flatMap(lane => columns.map(column => cells.get(pathOfPlace({ x: column, y: lane }))));
      input.onVisibleEntries(inOrder.flatMap(cell => cell?.heldEntries() ?? []));
      input.onLoaded();
    });
  }

  const lists$ = scope.ComputedObservableValue(
    [list$, listElements$],
    (list, listElements) => new Map([[list.id, { list, listElements }]]),
  );

  void start();

  return {
    list$,
    view,
    x,
    y,
    /** Null until the board is there. */
    figures$: figures$.readOnly(),
    isFiltered$: scope.ComputedObservableValue([filterTree$], tree => !isFilterEmpty(tree)),
    filterTree$: filterTree$.readOnly(),
    buildFilterTree,
    /** Called at once when a cell's cards have changed, with those that it held before. */
    onCardsChanged: cardChanges.onChange,
    /** From top to bottom. Without a field for swimlanes there is a single lane, which is undefined. */
    lanes,
    reloadAggregations,

    /**
     * The cell object is made once and kept as long as the board, and with it the place to which its cards are
     * scrolled.
     */
    cellAt(place: Place): Cell {
      const path = pathOfPlace(place);
      let cell = cells.get(path);
      if (!cell) {
        cell = createCell(scope, {
          place,
          lists$,
          orderBy,
          filter: () => buildFilterTree(place),
          filterDependencies: [filterTree$, orderBy$],
          firstPage: () =>
            firstCards && {
              skip: 0,
              listEntries: firstCards[path] ?? [],
              filteredTotal: figures$.getValue()!.of(place).filteredTotal,
            },
          onEntriesChanged(former) {
            if (cell) {
              names.learnFrom(cell.heldEntries());
              cardChanges.triggerChange({ cell, former });
            }
            reportVisibleEntries();
          },
        });
        cells.set(path, cell);
      }
      return cell;
    },

    /** Finds a card among those that are loaded. */
    find(uuid: string): { cell: Cell; position: number; entry: Entry } | undefined {
      for (const cell of cells.values()) {
        const position = cell.positionOf(uuid);
        const entry = position < 0 ? undefined : cell.entries$.getValue()?.at(position);
        if (entry) return { cell, position, entry };
      }
      return undefined;
    },

    /** The cell to which a card belongs, according to its values. */
    placeOf,

    members: names.members,
    titleOf: names.titleOf,
    isSorted: () => !!orderBy$.getValue()?.length,

    /** Gives the card the values of the place, and puts it below `anchor` or before all others. */
    move(entry: Entry, to: Place, anchor: Entry | undefined): Promise<unknown> {
      return dispatchAndExplain(
        voxnik.entry(entry).reorder({
          elementIdX: fieldX().id,
          valuesX: [...to.x],
          elementIdY: fieldY()?.id ?? null,
          valuesY: [...(to.y ?? [])],
          beforeAnchorUuid: anchor?.uuid ?? null,
        }),
      );
    },

    /** Puts a column or swimlane behind another, or first. */
    moveCombination(axis: Axis, ids: Combination, behind: Combination | undefined): Promise<unknown> {
      const { id: elementId } = axis.field$.getValue();
      const order = { toSortId: [...ids], beforeAnchorId: behind ? [...behind] : (-1 as const) };
      return dispatchAndExplain(voxnik.categorySortOrder({ listId, elementId }).sort(order));
    },
  };
}
