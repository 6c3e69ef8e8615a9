import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import type { Point } from './dragGeometry';

interface PointerHandlers {
  /** `travel` is the way since the press. */
  onMove(travel: Point, event: PointerEvent): void;
  onRelease?(): void;
  /** The browser took the pointer for itself, as it does for scrolling, or the window lost it. */
  onCancel?(): void;
}

/** Follows one pressed pointer anywhere on the page. The gesture's scope ends with the press, and may end it earlier. */
export function followPointer(gesture: Scope, press: PointerEvent, handlers: PointerHandlers): void {
  function end(handler?: () => void) {
    try {
      handler?.();
    } finally {
      gesture.destroy();
    }
  }
  function onEvent(event: PointerEvent) {
    if (event.pointerId !== press.pointerId) return;
    if (event.type === 'pointerup') end(handlers.onRelease);
    else if (event.type === 'pointercancel') end(handlers.onCancel);
    else handlers.onMove({ x: event.clientX - press.clientX, y: event.clientY - press.clientY }, event);
  }
  gesture.add(listen(window, ['pointermove', 'pointerup', 'pointercancel'], onEvent, { capture: true }));
  gesture.add(listen(window, 'blur', () => end(handlers.onCancel)));
}

export function swallow(event: Event): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}

/** Keeps the end of a gesture from counting as a click. A mouse clicks at once, a finger up to `duration` ms later. */
export function swallowClicks(duration: number): void {
  const ends = [
    listen(window, 'click', swallow, { capture: true }),
    listen(window, ['pointerdown', 'keydown'], stop, { capture: true }),
  ];
  function stop() {
    ends.forEach(end => end());
  }
  setTimeout(stop, duration);
}

export const TOUCH_CLICK_DELAY = 200;
