import { aggegrateModi } from '../constants/aggregations';
import { getPrimaryColumn } from '../entries/getPrimaryColumn';
import type { Element } from '../records/element';
import type { Entry } from '../records/entry';

/**
 * The sum, average, least or greatest of a field's numbers. Entries without a number count in the average's divisor.
 * Null when there is nothing to go by, which is not the same as 0; an unknown modus gives 0.
 */
export function summarize(entries: readonly Entry[], listElement: Element, modus: unknown): number | null {
  const column = getPrimaryColumn({ listElement });
  let [sum, least, greatest] = [0, Infinity, -Infinity];
  for (const entry of entries) {
    const value = entry[column];
    const number = typeof value === 'string' ? parseFloat(value) : value;
    if (typeof number !== 'number' || !Number.isFinite(number)) continue;
    sum += number;
    least = Math.min(least, number);
    greatest = Math.max(greatest, number);
  }
  const hasNumbers = least <= greatest;
  switch (modus) {
    case aggegrateModi.MIN:
      return hasNumbers ? least : null;
    case aggegrateModi.MAX:
      return hasNumbers ? greatest : null;
    case aggegrateModi.SUM:
      return hasNumbers || !entries.length ? sum : null;
    case aggegrateModi.AVG:
      return hasNumbers ? sum / entries.length : entries.length ? null : 0;
    default:
      console.warn('Unknown number aggregation:', modus);
      return 0;
  }
}
