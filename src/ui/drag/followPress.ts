import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import type { Point } from './dragGeometry';
import { followPointer, swallow, swallowClicks, TOUCH_CLICK_DELAY } from './followPointer';

const CLICK_TOLERANCE = 5;
const LONG_PRESS = 500;
/** A finger that travels further, across plus down, before the long press is over, wants to scroll. */
const SCROLL_DISTANCE = 40;
const EXPECT_DRAG = 'voxnik-ui-drag-and-drop-mobile-expect-dragstart';

let isPressed = false;
let isHeld = false;

/** True while a press on an item may still become a drag, and during the drag. */
export const isPointerPressed = () => isPressed;

/** True from a long press, or the start of a mouse drag, until the pointer is released. */
export const isPointerHeld = () => isHeld;

/**
 * For `touchmove`. Browsers only call listeners that were added before the touch began, so containers always have this
 * one.
 */
export function keepHeldTouch(event: TouchEvent): void {
  if (isHeld && event.cancelable) event.preventDefault();
}

export interface PressedDrag {
  move(pointer: Point): void;
  drop(): void;
  cancel(): void;
}

/** Turns a press on `item` into a drag: a mouse by moving, a finger by resting first. */
export function followPress(
  gesture: Scope,
  press: PointerEvent,
  item: HTMLElement,
  { mayHold, start }: { mayHold(): boolean; start(): PressedDrag | undefined },
): void {
  const isMouse = press.pointerType === 'mouse';
  const trigger = (name: string) =>
    item.dispatchEvent(new Event(`voxnik-mobile-drag-and-drop:${name}`, { bubbles: true }));
  isPressed = true;
  gesture.add(() => (isPressed = false));
  let holds = false;
  let drag: PressedDrag | undefined;

  function hold() {
    holds = isHeld = true;
    gesture.add(() => (isHeld = false));
  }

  function onLongPress() {
    if (!mayHold()) return gesture.destroy();
    hold();
    item.classList.add(EXPECT_DRAG);
    trigger('start');
    gesture.add(() => {
      item.classList.remove(EXPECT_DRAG);
      trigger('end');
    });
  }

  gesture.add(listen(window, ['dragstart', 'selectstart'], event => event.preventDefault()));
  if (!isMouse) {
    const timer = setTimeout(onLongPress, LONG_PRESS);
    gesture.add(() => clearTimeout(timer));
    gesture.add(listen(window, 'contextmenu', swallow, { capture: true }));
    // A touch keeps its first target, and its events stop bubbling once that has left the page.
    gesture.add(listen(press.target!, 'touchmove', keepHeldTouch, { passive: false }));
  }
  gesture.add(() => drag?.cancel());

  followPointer(gesture, press, {
    onMove({ x, y }, event) {
      if (!holds) {
        if (!isMouse) return Math.abs(x) + Math.abs(y) > SCROLL_DISTANCE ? gesture.destroy() : undefined;
        if (Math.max(Math.abs(x), Math.abs(y)) <= CLICK_TOLERANCE) return;
        hold();
      }
      if (!drag) {
        item.classList.remove(EXPECT_DRAG);
        drag = start();
        if (!drag) return gesture.destroy();
        // The item may leave the page during the drag, and nothing that the pointer passes should react to it.
        document.documentElement.setPointerCapture(press.pointerId);
      }
      drag.move({ x: event.clientX, y: event.clientY });
    },
    onRelease() {
      if (holds) swallowClicks(isMouse ? 0 : TOUCH_CLICK_DELAY);
      drag?.drop();
    },
  });
}
