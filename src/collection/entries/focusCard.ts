import { ROW_INDEX } from '@/ui/scroll/scrollGeometry';

/** Gives a selected card the focus, so that a screen reader says the entry and Tab reaches its tick. */
export function focusCard(area: HTMLElement, rowIndex: number) {
  if (document.activeElement?.matches(':read-write')) return;
  const findCard = () => area.querySelector<HTMLElement>(`[${ROW_INDEX}="${rowIndex}"] .voxnik-badge a`);
  // The list keeps a row that has the focus. After a jump to a distant row, it could not reuse its other rows.
  if (!findCard()) area.querySelector<HTMLElement>(':focus')?.blur();
  // Called after the current render, which may only now draw the card.
  queueMicrotask(() => findCard()?.focus({ preventScroll: true }));
}
