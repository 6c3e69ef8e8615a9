import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';

/** In ms. With twice as much, ordinary clicks on a row that has just come would do nothing. */
const TIME_TO_SEE = 250;

/**
 * For rows that may come under the pointer of somebody who is about to click another one: a click does nothing on a row
 * that has only just taken its place. Keys and screen readers name the row that they mean, so theirs count. While there
 * are such rows, the list is busy.
 */
export function dropClicksOnNewRows(scope: Scope, root: HTMLElement) {
  let places = new Map<Element, { top: number; since: number }>();
  let pressedAt = Infinity;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const topOf = (row: Element) => Math.round(row.getBoundingClientRect().top);

  function onClick(event: MouseEvent) {
    const place = places.get((event.target as Element).closest('.voxnik-ui-list__row')!);
    // A finger may have been down for longer than that.
    const aimedAt = Math.min(event.timeStamp - TIME_TO_SEE, pressedAt);
    // The next click may follow no press: in Firefox, a screen reader's does not.
    pressedAt = Infinity;
    if (!place || place.since <= aimedAt || event.detail === 0) return;
    event.preventDefault();
    event.stopPropagation();
  }

  scope.add(listen(window, 'pointerdown', ({ timeStamp }) => void (pressedAt = timeStamp), { capture: true }));
  scope.add(listen(window, 'click', onClick, { capture: true }));

  return {
    /** To be called before other rows come: people scroll, and dialogs slide in. */
    measure(): void {
      for (const [row, place] of places) place.top = topOf(row);
    },

    setRows(rows: readonly Element[]): void {
      const now = performance.now();
      const placed = rows.map(row => {
        const [top, place] = [topOf(row), places.get(row)];
        return [row, place?.top === top ? place : { top, since: now }] as const;
      });
      places = new Map(placed);
      if (!placed.some(([, { since }]) => since === now)) return;
      root.setAttribute('aria-busy', 'true');
      clearTimeout(timer);
      timer = setTimeout(() => root.removeAttribute('aria-busy'), TIME_TO_SEE);
    },
  };
}
