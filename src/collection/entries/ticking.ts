import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { isPointerPressed } from '@/ui/drag/followPress';

/** In ms: longer than people need from one tick to the next. */
export const TICKING_PAUSE = 1000;

const TICK = '.voxnik-badge [role=checkbox], .voxnik-entry-cell-content__checkbox';

const ticking$ = new ObservableValue(false);

/**
 * True while the person ticks one entry after another by pointer. No row or card changes its place meanwhile, so that
 * the next click hits the entry at which it was aimed.
 */
export const isTicking$ = ticking$.readOnly();

/** In a table, somebody may be writing in a row that they have ticked. It must not leave before they are done. */
const isWritingInCell = () => !!globalThis.document?.activeElement?.matches('[role=gridcell] :read-write');

let pause: ReturnType<typeof setTimeout>;

function endSoon() {
  clearTimeout(pause);
  // Whoever drags an entry right after a tick drops it between the rows that they see.
  pause = setTimeout(() => (isWritingInCell() || isPointerPressed() ? endSoon() : endTicking()), TICKING_PAUSE);
}

/** To be called for each tick. */
export function goOnTicking(): void {
  ticking$.setValue(true);
  endSoon();
}

export function endTicking(): void {
  clearTimeout(pause);
  ticking$.setValue(false);
}

export function watchTicking(scope: Scope): void {
  function onPointer({ target, type, detail }: MouseEvent) {
    const isByKey = type === 'click' && detail === 0;
    if (!isByKey && (target as Element).closest(TICK)) goOnTicking();
  }
  // Heard at the press as well as at the click, so that no row moves between the two.
  scope.add(listen(document, ['pointerdown', 'click'], onPointer, { capture: true }));
  // Every other key ends it, before anything else is done about that key. The animations of rows have heard of the key
  // by then, since they listen on the window: rows that it moves must not slide.
  scope.add(listen(document, 'keydown', () => isWritingInCell() || endTicking(), { capture: true }));
}
