import { listen } from '@/shell/dom/listen';
import { isKey } from '@/shell/input/EventKeyCodes';
import type { Scope } from '@/shell/Scope';

/**
 * Others may remove the control that the keyboard is on, such as a button of a comment that they delete. The page has
 * the focus then, and the Enter or Space that was meant for the control would act on the list behind the panel, or
 * submit the dialog. So it does nothing.
 */
export function dropLatePresses(scope: Scope): void {
  let control: Element | null = null;
  let box: Element | null = null;
  const forget = () => void (control = null);

  function onFocus({ target }: FocusEvent) {
    control = target instanceof Element && target.matches(':focus-visible') ? target : null;
    box = control && control.closest('.voxnik-ui-dialog');
  }

  function onKey(event: KeyboardEvent) {
    const isGone = control && !control.isConnected && box?.isConnected && document.activeElement === document.body;
    // After any other key, people go on elsewhere, or have removed the control themselves.
    if (!isGone || !isKey(event, 'Enter', 'Space')) return forget();
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  scope.add(listen(window, 'focusin', onFocus));
  scope.add(listen(window, 'pointerdown', forget, { capture: true }));
  scope.add(listen(window, 'keydown', onKey, { capture: true }));
}
