import { eventBus } from '@/shared/eventBus';
import { listen } from '@/shell/dom/listen';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { followPointer, swallowClicks, TOUCH_CLICK_DELAY } from './followPointer';
import { isPointerHeld } from './followPress';
import { limitOffset, locksOpen, openOffset, readSwipe, type Side } from './swipeGeometry';

const DELAY = 'swipe-menu-delay-deactivation';
const CLASS = 'voxnik-ui-swipeable';

/** While one row stands open, no other starts to slide. */
let isMenuLocked = false;

/** The gestures of one swipe menu. `widthOf` is asked once the side is drawn. */
export function createSwipe(scope: Scope, menu: { has(side: Side): boolean; widthOf(side: Side): number }) {
  /** The side that is uncovered, from the start of a slide until the row is back. */
  const side$ = new ObservableValue<Side | null>(null);
  let row: HTMLElement;
  /** What the current state has started ends when the next is entered. */
  let state = scope.child();

  function enter() {
    state.destroy();
    return (state = scope.child());
  }

  function after(owner: Scope, delay: number, callback: () => void) {
    const timer = setTimeout(callback, delay);
    owner.add(() => clearTimeout(timer));
  }

  /** Set as an attribute, since rendering the row again would remove a class. */
  function moveRow(offset: number, how: 'following' | 'gliding') {
    row.setAttribute('swipeable', how);
    row.style.setProperty('--swipe', `${offset}px`);
  }

  function onPress(press: PointerEvent) {
    if (press.pointerType === 'mouse' || !press.isPrimary || isMenuLocked || side$.getValue()) return;
    if ((press.target as Element).closest('[swipeable]') !== row) return;
    let side: Side | undefined;
    let offset = 0;
    const gesture = enter().child();
    followPointer(gesture, press, {
      onMove(travel) {
        offset = travel.x;
        if (!side) {
          const meaning = readSwipe(travel);
          if (meaning === 'scroll' || isPointerHeld()) return gesture.destroy();
          if (!meaning || !menu.has(meaning)) return;
          side = meaning;
          side$.setValue(side);
          row.classList.add(`${CLASS}--active`, `${CLASS}--active--${side}`);
        }
        moveRow(limitOffset(offset, openOffset(side, menu.widthOf(side))), 'following');
      },
      onRelease() {
        if (!side) return;
        swallowClicks(TOUCH_CLICK_DELAY);
        settle(offset, openOffset(side, menu.widthOf(side)));
      },
      onCancel: close,
    });
  }

  function keepSlidingTouch(event: TouchEvent) {
    if (row.getAttribute('swipeable') === 'following' && event.cancelable) event.preventDefault();
  }

  const settle = (offset: number, open: number) => (locksOpen(offset, open) ? lock(open) : close());

  function lock(open: number) {
    const locked = enter();
    isMenuLocked = true;
    row.classList.add(`${CLASS}--open`);
    moveRow(open, 'gliding');
    locked.add(() => {
      isMenuLocked = false;
      row.classList.remove(`${CLASS}--open`);
    });
    locked.add(listen(window, 'pointerdown', press => onPressWhileLocked(locked, press, open), { capture: true }));
  }

  function onPressWhileLocked(locked: Scope, press: PointerEvent, open: number) {
    const target = press.target as Element;
    let offset: number | undefined;
    followPointer(locked.child(), press, {
      onMove(travel) {
        const meaning = readSwipe(travel);
        if (meaning === 'scroll' || (meaning && !row.contains(target))) return close();
        if (meaning || offset !== undefined) moveRow((offset = limitOffset(open + travel.x, open)), 'following');
      },
      onRelease() {
        if (offset !== undefined) {
          swallowClicks(TOUCH_CLICK_DELAY);
          return settle(offset, open);
        }
        // A tap on a row only closes the menu.
        if (target.closest('[swipeable]') && !target.closest('.voxnik-ui-swipe-menu')) {
          swallowClicks(TOUCH_CLICK_DELAY);
          return close();
        }
        // The menu closes a moment later, so that its button is still under the finger when the click event comes.
        const delay = Number(target.closest(`[${DELAY}]`)?.getAttribute(DELAY) ?? 0);
        locked.add(listen(window, 'click', () => after(locked, delay, close), { capture: true }));
        after(locked, Math.max(delay, TOUCH_CLICK_DELAY), close);
      },
      onCancel: close,
    });
  }

  function close() {
    if (!side$.getValue()) return;
    const closing = enter();
    moveRow(0, 'gliding');
    void Promise.allSettled(
      row
        .getAnimations()
        .filter(isGlide)
        .map(({ finished }) => finished),
    ).then(() => {
      if (!closing.isDestroyed) rest();
    });
  }

  function rest() {
    row.setAttribute('swipeable', '');
    row.style.removeProperty('--swipe');
    row.classList.remove(`${CLASS}--active`, `${CLASS}--active--left`, `${CLASS}--active--right`);
    side$.setValue(null);
  }

  return {
    side$: side$.readOnly(),
    attach(element: HTMLElement) {
      row = element;
      rest();
      scope.add(listen(row, 'pointerdown', onPress));
      // Without this, a quick swipe starts inertial scrolling, and the browser uses the next tap only to stop that.
      scope.add(listen(row, 'touchmove', keepSlidingTouch, { passive: false }));
      scope.add(eventBus.on('voxnik-ui-drag-and-drop.drag', close));
      scope.add(() => {
        rest();
        row.removeAttribute('swipeable');
      });
    },
    /** Resolves once the row is back in its place. */
    onSlidingFinished: () =>
      new Promise<void>(resolve =>
        ObservableValue.when(
          side$,
          side => !side,
          () => resolve(),
        ),
      ),
  };
}

const isGlide = (animation: Animation) =>
  animation instanceof CSSTransition && animation.transitionProperty === '--swipe';
