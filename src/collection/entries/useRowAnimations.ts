import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { animateLive } from '@/shell/dom/animateLive';
import { listen } from '@/shell/dom/listen';
import type { GroupedEntries } from './createGroupedEntries';

/**
 * In ms. Changes that follow a key press this soon are not animated: starting the animation of a full screen costs half
 * a frame.
 */
const AFTER_A_KEY = 200;
/**
 * From this many changes on, each within `gap` ms of the last, rows are not animated any more: each animated change
 * costs two layouts.
 */
const BURST = { length: 5, gap: 100 };
const TIMING = { duration: 200, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' };

/** The elements inside the rows are moved and not the rows, which the list measures. */
const rowsIn = (area: Element) => [...area.querySelectorAll<HTMLElement>('.voxnik-virtual-list__row > *')];

/**
 * Animates changes of entries: new rows unfold, and the others slide to their places. Only transforms of visible rows
 * are animated, so the layout is final at once. Rows that appear by scrolling or loading are not animated.
 */
export function useRowAnimations(
  column: GroupedEntries,
  area: RefObject<HTMLElement | null>,
  isDragging: () => boolean,
) {
  const topsBefore = useRef<Map<Element, number> | null>(null);
  const lastKey = useRef(-Infinity);

  useLayoutEffect(
    () => listen(window, ['keydown', 'keyup'], ({ timeStamp }) => (lastKey.current = timeStamp), { capture: true }),
    [],
  );
  useLayoutEffect(() => {
    const reducedMotion = matchMedia('(prefers-reduced-motion: reduce)');
    const isUnwanted = () =>
      isDragging() || reducedMotion.matches || document.hidden || performance.now() - lastKey.current < AFTER_A_KEY;
    let [lastChange, changesInARow] = [-Infinity, 0];
    return column.rows$.onChange(() => {
      if (!area.current || !column.isLiveChange() || isUnwanted()) return;
      changesInARow = performance.now() - lastChange < BURST.gap ? changesInARow + 1 : 1;
      lastChange = performance.now();
      if (changesInARow > BURST.length) return;
      topsBefore.current ??= new Map(rowsIn(area.current).map(row => [row, row.getBoundingClientRect().top]));
    });
  }, []);

  useLayoutEffect(() => {
    const before = topsBefore.current;
    topsBefore.current = null;
    if (!before || !area.current) return;
    const view = area.current.getBoundingClientRect();
    const isInView = (top: number) => top < view.bottom && top > view.top - 100;
    const places = rowsIn(area.current).map(row => ({ row, top: row.parentElement!.getBoundingClientRect().top }));
    // If none of the former rows is left, there is no movement to show.
    if (!places.some(({ row }) => before.has(row))) return;
    for (const { row, top } of places) {
      const from = before.get(row);
      if (!isInView(top)) continue;
      if (from === undefined) animateLive(row, { opacity: [0.4, 1], scale: ['1 0.6', '1 1'] }, TIMING);
      else if (Math.abs(from - top) >= 1)
        animateLive(row, { transform: [`translateY(${from - top}px)`, 'none'] }, TIMING);
    }
  });
}
