import type { RefObject } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { listen } from '@/shell/dom/listen';
import type { GroupedEntries } from './createGroupedEntries';

/** In ms. What a key does is shown at once: setting a screen of rows in motion costs half a frame. */
const AFTER_A_KEY = 200;
/** So many changes, each within this many ms of the last, simply appear: moving the rows costs two layouts for each. */
const BURST = { length: 5, gap: 100 };
const TIMING = { duration: 200, easing: 'cubic-bezier(0.2, 0.8, 0.2, 1)' };

/** The boxes inside the list's rows: moving those disturbs no measuring. */
const rowsIn = (area: Element) => [...area.querySelectorAll<HTMLElement>('.voxnik-virtual-list__row > *')];

/**
 * After a live change, new rows unfold and the others slide to their places. Only transforms are animated, and only in
 * the view, so the layout is final at once. Rows that come by scrolling or paging simply appear.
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
    // A change that left no row where it was has nothing to show by moving.
    if (!places.some(({ row }) => before.has(row))) return;
    for (const { row, top } of places) {
      const from = before.get(row);
      if (!isInView(top)) continue;
      if (from === undefined) row.animate({ opacity: [0.4, 1], scale: ['1 0.6', '1 1'] }, TIMING);
      else if (Math.abs(from - top) >= 1) row.animate({ transform: [`translateY(${from - top}px)`, 'none'] }, TIMING);
    }
  });
}
