import { listen } from '../dom/listen';
import type { Scope } from '../Scope';

const TAPPED = 'voxnik-ui-mobile-tapped';
/** A finger that is about to scroll must not make the element flash. */
const PRESS_DELAY = 75;
const CLICK_WAIT = 300;

/** Spread on an element that looks pressed while it is touched, and for `timeout` ms after the tap. */
export const touchFeedback = (timeout?: number | 'keep') => ({
  'voxnik-ui-mobile-tapped-class': '',
  'tapped-class-timeout': timeout === 'keep' ? undefined : timeout,
  'keep-tapped-class': timeout === 'keep' ? '' : undefined,
});

/** Spread on a control inside such an element whose touches are its own. */
export const noTouchFeedback = { 'voxnik-ui-mobile-tapped-class-ignore': '' };

export function showTouchFeedback(scope: Scope): void {
  const onTouchStart = ({ target }: TouchEvent) => {
    if (!(target instanceof Element) || target.closest(`[${TAPPED}-class-ignore]`)) return;
    for (let element: Element | null = target; element; element = element.parentElement)
      if (element.hasAttribute(`${TAPPED}-class`)) followTouch(scope.child(), element);
  };
  scope.add(listen(document.body, 'touchstart', onTouchStart, { passive: true }));
}

function followTouch(touch: Scope, element: Element) {
  const press = () => element.classList.add(TAPPED);
  const release = () => element.classList.remove(TAPPED);
  const after = (delay: number, callback: () => void) => {
    const timer = setTimeout(callback, delay);
    touch.add(() => clearTimeout(timer));
  };
  const once: typeof listen = (target, types, listener) =>
    touch.add(listen(target, types, listener, { capture: true, passive: true, once: true }));

  touch.add(release);
  after(PRESS_DELAY, press);
  once(document, ['touchmove', 'touchcancel'], () => touch.destroy());
  once(document, 'touchend', () => after(CLICK_WAIT, () => touch.destroy()));
  once(document, 'click', ({ target }) => {
    touch.destroy();
    if (!element.contains(target as Node)) return;
    press();
    if (!element.hasAttribute('keep-tapped-class'))
      setTimeout(release, Number.parseInt(element.getAttribute('tapped-class-timeout') ?? '') || 200);
  });
}
