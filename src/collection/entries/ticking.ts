import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { isPointerPressed } from '@/ui/drag/followPress';

/** In ms: longer than people need from one tick to the next. */
export const TICKING_PAUSE = 1000;
/** In ms. Whoever reads what they tick takes longer than the pause, but their mouse is on its way by then. */
const MOUSE_REST = 300;
/** In ms after the last tick. Without a limit, others' new entries would not show as long as the mouse moves. */
const LONGEST_WAIT_FOR_MOUSE = 3000;

const TICK = '.voxnik-badge [role=checkbox], .voxnik-entry-cell-content__checkbox';

const ticking$ = new ObservableValue(false);

/**
 * True while the person ticks one entry after another by pointer. No row or card changes its place meanwhile, so that
 * the next click hits the entry at which it was aimed.
 */
export const isTicking$ = ticking$.readOnly();

const isWritingInCell = () => !!globalThis.document?.activeElement?.matches('[role=gridcell] :read-write');

const rowOf = (element: Element) => element.closest('[list-entry-uuid]')?.getAttribute('list-entry-uuid');

/** Named by uuid, since a table draws other entries into the same elements when it scrolls. */
const tickedRows = new Set<string | null | undefined>();
let tickedAt = 0;
let mouseMovedAt = -Infinity;
let pause: ReturnType<typeof setTimeout>;

/** In ms: for how long the rows must still keep their places. */
function timeLeft(): number {
  // In a table, somebody may be writing in a row that they have ticked. It must not leave before they are done.
  if (isWritingInCell() && tickedRows.has(rowOf(document.activeElement!))) return TICKING_PAUSE;
  // Whoever drags an entry right after a tick drops it between the rows that they see.
  if (isPointerPressed()) return TICKING_PAUSE;
  return Math.min(mouseMovedAt + MOUSE_REST, tickedAt + LONGEST_WAIT_FOR_MOUSE) - performance.now();
}

function endAfter(time: number) {
  clearTimeout(pause);
  pause = setTimeout(() => {
    const left = timeLeft();
    if (left > 0) endAfter(left);
    else endTicking();
  }, time);
}

/** To be called for each tick. */
export function goOnTicking(): void {
  tickedAt = performance.now();
  ticking$.setValue(true);
  endAfter(TICKING_PAUSE);
}

export function endTicking(): void {
  clearTimeout(pause);
  tickedRows.clear();
  ticking$.setValue(false);
}

export function watchTicking(scope: Scope): void {
  function onPointer({ target, type, detail }: MouseEvent) {
    const isByKey = type === 'click' && detail === 0;
    const tick = (target as Element).closest(TICK);
    if (isByKey || !tick) return;
    tickedRows.add(rowOf(tick));
    goOnTicking();
  }
  function onMove({ pointerType }: PointerEvent) {
    if (pointerType === 'mouse') mouseMovedAt = performance.now();
  }
  // Heard at the press as well as at the click, so that no row moves between the two.
  scope.add(listen(document, ['pointerdown', 'click'], onPointer, { capture: true }));
  scope.add(listen(document, 'pointermove', onMove, { capture: true, passive: true }));
  // Every other key ends it, before anything else is done about that key. The animations of rows have heard of the key
  // by then, since they listen on the window: rows that it moves must not slide.
  scope.add(listen(document, 'keydown', () => isWritingInCell() || endTicking(), { capture: true }));
}
