import { afterFrame } from '@/shell/timing/afterFrame';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';

/** Drawing ten cards takes about 3 ms, which delays a key that is pressed meanwhile. */
const ROWS_A_FRAME = 10;

/** `end` is not included. */
export interface RowRange {
  first: number;
  end: number;
}

export const isJump = (from: RowRange, to: RowRange) => from.first > to.end || to.first > from.end;

/**
 * Which rows are on the page. Visible rows are drawn at once. Other rows that are `wanted` are added, and unwanted ones
 * removed, after the frame: nobody sees them, and the frame has to answer a key press.
 */
export function createDrawnRange(scope: Scope, rows: { visible(): RowRange; wanted(): RowRange; count(): number }) {
  const range$ = new ObservableValue<RowRange>({ first: 0, end: 0 });
  let stopWaiting: (() => void) | undefined;
  scope.add(() => stopWaiting?.());

  function growsAtBothEdges() {
    const [{ first, end }, wanted] = [range$.getValue(), rows.wanted()];
    return first > wanted.first && end < wanted.end;
  }

  /** Draws the visible rows, and keeps those of the given rows that are near them. */
  function keep(kept = range$.getValue()) {
    const [visible, wanted, before] = [rows.visible(), rows.wanted(), range$.getValue()];
    if (isJump(kept, visible)) {
      kept = visible;
      stopWaiting?.();
      stopWaiting = undefined;
    }
    const first = Math.max(Math.min(kept.first, visible.first), wanted.first - ROWS_A_FRAME, 0);
    const end = Math.min(Math.max(kept.end, visible.end), wanted.end + ROWS_A_FRAME, rows.count());
    if (first !== before.first || end !== before.end) range$.setValue({ first, end });
    if (first === wanted.first && end === wanted.end) return;
    stopWaiting ??= afterFrame(() => {
      stopWaiting = undefined;
      catchUp(growsAtBothEdges() ? ROWS_A_FRAME / 2 : ROWS_A_FRAME);
    });
  }

  /** Drops what is not wanted, and draws up to so many more rows at each edge. */
  function catchUp(most: number) {
    const [{ first, end }, wanted] = [range$.getValue(), rows.wanted()];
    keep({ first: Math.max(first - most, wanted.first), end: Math.min(end + most, wanted.end) });
  }

  return { range$: range$.readOnly(), keep, catchUp };
}
