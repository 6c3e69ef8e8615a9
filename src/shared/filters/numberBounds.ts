import { filterTermModi } from '../constants/filters';

const { LESS_OR_EQUAL, GREATER_OR_EQUAL } = filterTermModi;

/** The number of a term, which stands under the key of its comparison. */
export const boundOf = (modus: string | null, { numberFrom, numberTo }: Record<string, unknown>): unknown =>
  (modus === LESS_OR_EQUAL ? (numberTo ?? numberFrom) : (numberFrom ?? numberTo)) ?? null;

/** The values of a term that compares with this number. */
export const numberBounds = (modus: string | null, bound: unknown) => ({
  numberFrom: modus === LESS_OR_EQUAL ? null : bound,
  numberTo: modus === GREATER_OR_EQUAL ? null : bound,
});
