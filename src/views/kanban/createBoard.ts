import { debounce } from 'es-toolkit';
import { followListUsers } from '@/access/members/followListUsers';
import { debounceValueForReloadingViewsAfterFilterChanged } from '@/collection/entries/debounceValueForReloadingViewsAfterFilterChanged';
import type { KanbanViewSettings } from '@/collection/viewModel/viewSettings';
import type { ViewInputs } from '@/collection/viewTypes/ViewModule';
import { t } from '@/localization/t';
import { aggegrateModi } from '@/shared/constants/aggregations';
import { elementCategoryOf } from '@/shared/constants/elementCategories';
import { filterTermModi } from '@/shared/constants/filters';
import { isFilterEmpty } from '@/shared/filters/getAllFilterTerms';
import { makeFilterTreeBuilder } from '@/shared/filters/makeFilterTreeBuilder';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';
import type { FilterTree, SortObject } from '@/shared/records/view';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { VoxnikStore } from '@/shell/services';
import { followFigures } from '../common/followFigures';
import { BoardFigures } from './BoardFigures';
import { combinationOf, pathOfPlace, type Combination, type Place } from './combinations';
import { createAxis, type Axis } from './createAxis';
import { createCell, type Cell } from './createCell';

export type Board = ReturnType<typeof createBoard>;

interface Input extends ViewInputs<KanbanViewSettings> {
  fieldX: Element;
  fieldY: Element | undefined;
}

const isPersons = (field: Element | undefined) => field && elementCategoryOf(field)?.name === 'Persons';
const ascending = (column: string): SortObject => ({ column, direction: 'asc' });

/** One board: its columns, swimlanes, cells, counts and names. Another field for either axis makes another board. */
export function createBoard(scope: Scope, input: Input) {
  const { list$, listElements$, filter$, view } = input;
  const voxnik = VoxnikStore();
  const listId = list$.getValue().id;
  const figures$ = new ObservableValue<BoardFigures | null>(null);
  const filterTree$ = new ObservableValue(filter$.getValue().buildFilterCriteria());
  const cells = new Map<string, Cell>();
  const beginAsking = scope.newestOnly();

  const members =
    isPersons(input.fieldX) || isPersons(input.fieldY) ? followListUsers(scope, list$.getValue()) : undefined;
  const users$ = members?.users$ ?? new ObservableValue(null);

  const followField = (first: Element) =>
    scope.ComputedObservableValue([listElements$], fields => fields.find(({ uuid }) => uuid === first.uuid) ?? first);
  function axisOf(name: 'x' | 'y', field: Element): Axis {
    const memberIds$ = scope.ComputedObservableValue([users$], users =>
      isPersons(field) ? (users ?? []).map(({ id }) => id) : [],
    );
    const countWithoutValue = () => figures$.getValue()?.of({ [name]: [] }).total ?? 0;
    return createAxis(scope, { field$: followField(field), memberIds$, countWithoutValue });
  }
  const x = axisOf('x', input.fieldX);
  const y = input.fieldY && axisOf('y', input.fieldY);
  const fieldX = () => x.field$.getValue();
  const fieldY = () => y?.field$.getValue();

  const summedField = () => listElements$.getValue().find(({ shortId }) => shortId === view.settings.aggregateBy);
  function question() {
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

  function takeFigures(figures: BoardFigures) {
    figures$.setValue(figures);
    x.take(figures.combinationsOn('x'));
    y?.take(figures.combinationsOn('y'));
  }

  async function start() {
    const isNewest = beginAsking();
    try {
      const paging = { skipPerCategory: 0, limitPerCategory: 0 };
      const answer = await voxnik.entries({ listId }).loadForKanbanView({ ...question(), ...paging });
      if (!isNewest()) return;
      const figures = new BoardFigures(answer, fieldX(), fieldY());
      figures$.setValue(figures);
      x.start(answer.kanbanSortedCategoryIdsX);
      y?.start(answer.kanbanSortedCategoryIdsY ?? []);
      takeFigures(figures);
    } catch (error) {
      if (isNewest()) input.onFailure(error);
    }
  }

  /** A failed question leaves the last figures; the next change or connection asks again. */
  async function askForFigures(): Promise<void> {
    if (!figures$.getValue()) return start();
    const isNewest = beginAsking();
    const answer = await voxnik.entries({ listId }).loadAggregationsForKanbanView(question()).catch(console.warn);
    if (answer && isNewest()) takeFigures(new BoardFigures(answer, fieldX(), fieldY()));
  }

  const applyFilterSoon = debounce(() => {
    filterTree$.setValue(filter$.getValue().buildFilterCriteria());
    void askForFigures();
  }, debounceValueForReloadingViewsAfterFilterChanged);
  scope.add(applyFilterSoon.cancel);
  scope.add(filter$.onChange(() => applyFilterSoon()));

  let { aggregateBy } = view.settings;
  scope.add(
    view.settings$.onChange(settings => {
      if (settings.aggregateBy === aggregateBy) return;
      ({ aggregateBy } = settings);
      void askForFigures();
    }),
  );

  followFigures(scope, listId, askForFigures);
  scope.add(
    voxnik.entries({ listId }).subscribe(({ added = [], changed = [] }) => {
      const live = [...added, ...changed].filter(entry => !entry.deprecated_at);
      if (live.length === 0 || !figures$.getValue()) return;
      x.reveal(live.map(entry => combinationOf(entry, fieldX())));
      y?.reveal(live.map(entry => combinationOf(entry, fieldY()!)));
    }),
  );

  /** The entries of this place that pass the list's filter, or with `baseTree` another one. */
  function filterOf(place: Place, baseTree: FilterTree | null = filterTree$.getValue()): FilterTree {
    const builder = makeFilterTreeBuilder({ listElements: [fieldX(), ...(y ? [fieldY()!] : [])] });
    const term = ({ id: elementId }: Element, value: Combination) =>
      builder.term({ elementId, modus: filterTermModi.SAME_ITEMS, value });
    const terms = [term(fieldX(), place.x), ...(y ? [term(fieldY()!, place.y ?? [])] : [])];
    return builder.filterTree({ terms, baseTree });
  }

  /** One after the other; none for a combination without a value. */
  function namesOf(field: Element, ids: Combination): string[] {
    if (isPersons(field))
      return ids.map(id => users$.getValue()?.find(user => user.id === id)?.displayname ?? t('UNKOWN_USER'));
    const labels = field.elementData.predefinedCategories;
    return ids.map(id => labels?.find(label => label.id === id)?.name ?? t('UNKOWN_CATEGORY'));
  }
  const titleOf = (field: Element, ids: Combination) =>
    namesOf(field, ids).join(', ') || t('NO_VALUE_FOR_ELEMENT', { element: field.name });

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
  const orderBy$ = scope.ComputedObservableValue([view.settings$], settings => settings.orderBy);

  void start();

  return {
    list$,
    view,
    x,
    y,
    /** Null until the board is there. */
    figures$: figures$.readOnly(),
    isFiltered$: scope.ComputedObservableValue([filterTree$], tree => !isFilterEmpty(tree)),
    filterOf,
    /** From top to bottom; without a field for them there is one, which is undefined. */
    lanes,
    askForFigures,

    /** Its cards keep their place for as long as the board lives, however far it is scrolled away. */
    cellAt(place: Place): Cell {
      const path = pathOfPlace(place);
      let cell = cells.get(path);
      if (!cell) {
        cell = createCell(scope, {
          place,
          lists$,
          orderBy: () => [...(orderBy$.getValue() ?? []), ascending('sortOrder'), ascending('uuid')],
          filter: () => filterOf(place),
          filterDependencies: [filterTree$, orderBy$],
          onEntriesChanged: reportVisibleEntries,
        });
        cells.set(path, cell);
      }
      return cell;
    },

    /** Among the cards that are loaded. */
    find(uuid: string): { cell: Cell; position: number; entry: Entry } | undefined {
      for (const cell of cells.values()) {
        const position = cell.positionOf(uuid);
        const entry = position < 0 ? undefined : cell.entries$.getValue()?.at(position);
        if (entry) return { cell, position, entry };
      }
      return undefined;
    },

    /** A card's place among these, as its values say. */
    placeOf: (entry: Entry): Place => ({
      x: combinationOf(entry, fieldX()),
      y: y && combinationOf(entry, fieldY()!),
    }),

    members: () => users$.getValue() ?? [],
    namesOf,
    titleOf,
    isSorted: () => !!orderBy$.getValue()?.length,

    /** Gives the card the values of the place, and puts it below `anchor` or before all others. */
    move(entry: Entry, to: Place, anchor: Entry | undefined): Promise<unknown> {
      return voxnik.dispatch(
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
      return voxnik.dispatch(voxnik.categorySortOrder({ listId, elementId }).sort(order));
    },
  };
}
