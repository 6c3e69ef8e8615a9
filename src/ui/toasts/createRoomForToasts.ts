import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ToastService } from '@/shell/services';

/** Between the last row and the toasts. */
const GAP = 16;

/**
 * Marks a pane that can only be scrolled because of the room below its last row. It shows no scroll bar, since one that
 * came with the toasts would make the rows narrower, and their texts wrap.
 */
export const FITS = 'voxnik-ui-scrollpane-fits';

/** How much of the pane's lower end lies behind the stack of toasts. */
function coveredHeight(pane: HTMLElement, stack: HTMLElement): number {
  // The outer pane brings this one above the toasts.
  if (pane.parentElement?.closest('[voxnik-ui-drag-and-drop-scroll]')) return 0;
  const [{ bottom, right }, toasts] = [pane.getBoundingClientRect(), stack.getBoundingClientRect()];
  if (right <= toasts.left) return 0;

  const end = Math.min(bottom, innerHeight);
  const top = Math.max(toasts.top, stack.parentElement!.getBoundingClientRect().top);
  // While a phone's menu is open, the toasts stand at the top of the screen. Later they return to its lower end.
  const isAway = toasts.bottom < innerHeight / 2;
  const covered = isAway ? toasts.bottom - top : end - top;
  return covered > 0 ? Math.ceil(covered) + GAP : 0;
}

/**
 * The room that a pane leaves below its last row, so that this row can be scrolled above toasts that don't go by
 * themselves. When they are gone, only as much of it goes as is out of view, because the browser would otherwise push the
 * rows down.
 */
export function createRoomForToasts(scope: Scope) {
  const room$ = new ObservableValue(0);

  function attach(pane: HTMLElement): void {
    const stack = document.querySelector<HTMLElement>('.voxnik-ui-toasts');
    if (!stack) return;
    let needed = 0;

    function settle() {
      const room = room$.getValue();
      if (room === needed) return;
      const below = Math.max(Math.floor(pane.scrollHeight - pane.clientHeight - pane.scrollTop), 0);
      const outOfView = pane.scrollTop > 0 ? below : room;
      room$.setValue(Math.max(needed, room - outOfView));
    }

    const observer = new ResizeObserver(() => {
      needed = ToastService().hasLasting() ? coveredHeight(pane, stack) : 0;
      settle();
    });
    for (const element of [pane, stack]) observer.observe(element);
    scope.add(() => observer.disconnect());
    scope.add(listen(pane, 'scroll', settle, { passive: true }));
  }

  return { room$: room$.readOnly(), attach };
}
