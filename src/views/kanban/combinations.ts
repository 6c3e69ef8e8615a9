import { groupingKey } from '@/shared/questions/groupByFields';
import type { Element } from '@/shared/records/element';
import type { Entry } from '@/shared/records/entry';

/**
 * The ids of the labels or people that make a column or swimlane, in ascending order. If it is empty, this is the
 * column for entries without a value.
 */
export type Combination = readonly number[];

/** A cell of the board. `y` is missing on a board without swimlanes. */
export interface Place {
  x: Combination;
  y?: Combination;
}

export const pathOf = (ids: Combination | undefined): string => ids?.join('-') || '-';
export const pathOfPlace = ({ x, y }: Place): string => `${pathOf(y)} ${pathOf(x)}`;
export const isSame = (a: Combination, b: Combination): boolean => pathOf(a) === pathOf(b);
export const indexOfCombination = (all: readonly Combination[], ids: Combination): number =>
  all.findIndex(each => isSame(each, ids));

export const combinationOf = (entry: Entry, field: Element): Combination =>
  ((entry[groupingKey(field)] ?? []) as number[]).toSorted((a, b) => a - b);
