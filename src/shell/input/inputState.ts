// What the keys and the pointer are doing right now. `watchInputState` keeps it current.
import { listen } from '../dom/listen';
import { ObservableValue } from '../ObservableValue';
import type { Scope } from '../Scope';
import { keyCodeOf } from './EventKeyCodes';
import { getClientX, getClientY, isMultiTouchGesture } from './pointerEvents';

const CLICK_TOLERANCE = 5;

const x$ = new ObservableValue<number | undefined>(0);
const y$ = new ObservableValue<number | undefined>(0);
let keys = { code: null as number | null, alt: false, shift: false };
let pressedAt: MouseEvent | undefined;
let didMove = false;

/** Undefined once the last finger is lifted. */
export const clientX$ = x$.readOnly();
export const clientY$ = y$.readOnly();
export let theUserIsDraggingAnElementFromOurOwnSite = false;

export const isAltKeyPressed = () => keys.alt;
export const isShiftKeyPressed = () => keys.shift;
export const getCurrentKeyCode = () => keys.code;

/** True when the click ends a drag or a text selection, and should not count as a click. */
export const didCursorMoveDuringLastClick = () => didMove;

export function watchInputState(scope: Scope): void {
  // Capturing, so that the state is current for every handler and no handler can hide an event from it.
  const watch: typeof listen = (target, types, listener) =>
    scope.add(listen(target, types, listener, { capture: true, passive: true }));

  watch(window, ['keydown', 'keyup'], event => {
    keys = { code: event.type === 'keydown' ? keyCodeOf(event) : null, alt: event.altKey, shift: event.shiftKey };
    // A click made with Enter or Space has no press of its own that would forget the last drag.
    if (!pressedAt) didMove = false;
  });
  // After Alt+Tab, the key comes up in another window.
  scope.add(listen(window, 'blur', () => (keys = { code: null, alt: false, shift: false })));

  watch(window, ['mousemove', 'touchmove', 'touchstart', 'touchend'], event => {
    if (isMultiTouchGesture(event)) return;
    x$.setValue(getClientX(event));
    y$.setValue(getClientY(event));
  });

  watch(window, 'mousedown', event => {
    pressedAt = event;
    didMove = false;
  });
  watch(window, 'mousemove', ({ clientX, clientY }) => {
    if (!pressedAt) return;
    didMove ||=
      Math.max(Math.abs(clientX - pressedAt.clientX), Math.abs(clientY - pressedAt.clientY)) > CLICK_TOLERANCE;
  });
  watch(window, ['mouseup', 'dragend'], () => (pressedAt = undefined));

  watch(
    window,
    ['dragstart', 'dragend'],
    ({ type }) => (theUserIsDraggingAnElementFromOurOwnSite = type === 'dragstart'),
  );

  scope.add(() => {
    pressedAt = undefined;
    didMove = false;
  });
}
