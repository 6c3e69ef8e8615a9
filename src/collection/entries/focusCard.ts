import { ROW_INDEX } from '@/ui/scroll/scrollGeometry';

/** The focus follows the selection, so that a screen reader says the entry and Tab reaches its tick. */
export function focusCard(area: HTMLElement, rowIndex: number) {
  if (document.activeElement?.matches(':read-write')) return;
  const findCard = () => area.querySelector<HTMLElement>(`[${ROW_INDEX}="${rowIndex}"] .voxnik-badge a`);
  // A row with the focus would be kept through the jump, and stand in the way of reusing the others.
  if (!findCard()) area.querySelector<HTMLElement>(':focus')?.blur();
  // Queued behind the render that brings the row.
  queueMicrotask(() => findCard()?.focus({ preventScroll: true }));
}
