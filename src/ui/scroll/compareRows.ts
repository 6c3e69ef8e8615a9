import { itemAt, type Sequence } from './Sequence';

const NEARBY = Array.from({ length: 25 }, (_, step) => [step + 1, -step - 1]).flat();

/** Tells where rows went between two versions of a list, by looking at a fixed number of places. */
export function compareRows<Row>(before: Sequence<Row>, after: Sequence<Row>, keyOf: (row: Row) => unknown) {
  const growth = after.length - before.length;
  const shifts = [0, growth, ...NEARBY];

  function isSame(index: number, shift: number) {
    const [was, is] = [itemAt(before, index), itemAt(after, index + shift)];
    return was !== undefined && is !== undefined && keyOf(was) === keyOf(is);
  }

  return {
    /** -1 for a row that has gone, or gone far. */
    newIndexOf(index: number): number {
      const shift = shifts.find(shift => isSame(index, shift));
      return shift === undefined ? -1 : index + shift;
    },

    /**
     * By how many places changes above have pushed the row. It is followed only together with the row above it, so that
     * a row which itself moves away does not take the view along.
     */
    pushOf(index: number): number {
      const keepsPair = (shift: number) => isSame(index, shift) && (index === 0 || isSame(index - 1, shift));
      return shifts.find(keepsPair) ?? (isSame(index, growth) ? growth : 0);
    },
  };
}
