// What the keys and the pointer are doing right now. `watchInputState` keeps it current.
import { listen } from '../dom/listen';
import type { Scope } from '../Scope';
import { keyCodeOf } from './EventKeyCodes';

const CLICK_TOLERANCE = 5;

let keyCode: number | null = null;
let pressedAt: MouseEvent | undefined;
let didMove = false;

export let theUserIsDraggingAnElementFromOurOwnSite = false;

export const getCurrentKeyCode = () => keyCode;

/** True when the click ends a drag or a text selection, and should not count as a click. */
export const didCursorMoveDuringLastClick = () => didMove;

export function watchInputState(scope: Scope): void {
  // Capturing, so that the state is current for every handler and no handler can hide an event from it.
  const watch: typeof listen = (target, types, listener) =>
    scope.add(listen(target, types, listener, { capture: true, passive: true }));

  watch(window, ['keydown', 'keyup'], event => {
    keyCode = event.type === 'keydown' ? keyCodeOf(event) : null;
    // Enter and Space make a click without a mouse press, which otherwise resets this after a drag.
    if (!pressedAt) didMove = false;
  });
  // After Alt+Tab the key is released in another window, so its "keyup" never arrives here.
  scope.add(listen(window, 'blur', () => (keyCode = null)));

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
