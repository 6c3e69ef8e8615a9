import { voxnikIsOnMobile } from '../device/device';
import { listen } from '../dom/listen';
import { moveAroundFocus } from '../dom/moveAroundFocus';
import type { Scope } from '../Scope';
import { watchInputState } from './inputState';
import { isMultiTouchGesture } from './pointerEvents';
import { showTouchFeedback } from './showTouchFeedback';

/** Installs what the whole page needs for keys, mouse and touch. */
export function watchInput(scope: Scope): void {
  watchInputState(scope);
  moveAroundFocus(scope);
  scope.add(listen(window, ['dragover', 'drop'], keepPageOnDrop));
  if (!voxnikIsOnMobile) return;

  showTouchFeedback(scope);
  scope.add(
    listen(document, 'touchstart', event => isMultiTouchGesture(event) && event.preventDefault(), { passive: false }),
  );
  // Prevents the zoom by double tap. Cancelling the second tap would do that too, but lose one of two tasks that are
  // ticked in quick succession.
  const { style } = document.documentElement;
  style.touchAction = 'manipulation';
  scope.add(() => (style.touchAction = ''));
}

/** The browser would open a file or link that is dropped beside a drop zone. Text may still be dropped into a field. */
function keepPageOnDrop(event: DragEvent) {
  const isTextIntoField =
    (event.target as Partial<Element>).matches?.(':read-write') && !event.dataTransfer?.types.includes('Files');
  if (!isTextIntoField) event.preventDefault();
}
