import { groupingKey } from '@/shared/questions/groupByFields';
import type { Element } from '@/shared/records/element';
import type { BoardFigures as Row, KanbanAggregations } from '@/shared/requests/entryAnswers';
import { pathOf, type Combination } from './combinations';

/** The figures of a cell, a column or a swimlane. */
export interface Figures {
  total: number;
  filteredTotal: number;
  /** Sums of the field that the board adds up. */
  aggregation: number;
  filteredAggregation: number;
}

const none: Figures = { total: 0, filteredTotal: 0, aggregation: 0, filteredAggregation: 0 };

/** The counts and sums of a board, as they were last loaded. They are never changed here, but loaded again. */
export class BoardFigures {
  readonly #rows = new Map<string, Figures>();
  readonly #combinations = { x: [] as Combination[], y: [] as Combination[] };

  constructor(answer: KanbanAggregations, fieldX: Element, fieldY: Element | undefined) {
    const { kanbanCountData: counts, kanbanAggregationData: sums } = answer;
    const ids = (row: Row, field: Element | undefined) => field && ((row[groupingKey(field)] ?? []) as Combination);
    const take = (rows: Row[], x: Element | undefined, y: Element | undefined) => {
      for (const row of rows) {
        const key = this.#keyOf(ids(row, x), ids(row, y));
        this.#rows.set(key, { ...none, ...this.#rows.get(key), ...row });
      }
    };
    take([...counts.totalPerColumn, ...sums.aggregationsPerColumn], fieldX, undefined);
    if (fieldY) {
      take([...counts.totalPerSection, ...sums.aggregationsPerSection], undefined, fieldY);
      take([...counts.totalPerCell, ...sums.aggregationsPerCell], fieldX, fieldY);
    }
    this.#combinations.x = counts.totalPerColumn.map(row => ids(row, fieldX)!);
    this.#combinations.y = fieldY ? counts.totalPerSection.map(row => ids(row, fieldY)!) : [];
  }

  #keyOf = (x: Combination | undefined, y: Combination | undefined) => `${x ? pathOf(x) : ''} ${y ? pathOf(y) : ''}`;

  /** Without `y` the figures are those of the column, without `x` those of the swimlane. */
  of({ x, y }: { x?: Combination; y?: Combination }): Figures {
    return this.#rows.get(this.#keyOf(x, y)) ?? none;
  }

  /** All combinations that occur in entries of the list, even in those that do not pass the filter. */
  combinationsOn(axis: 'x' | 'y'): readonly Combination[] {
    return this.#combinations[axis];
  }
}
