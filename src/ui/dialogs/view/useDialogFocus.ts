import { useLayoutEffect, useRef } from 'preact/hooks';
import { voxnikIsOnMobilePhone } from '@/shell/device/device';
import { AUTOFOCUS_MARK } from '../../fields/useAutofocus';
import { DialogClosed } from '../DialogClosed';
import type { DialogContainer } from '../DialogContainer';
import type { DialogPage } from '../DialogPage';

const FIELDS = 'input, textarea, [contenteditable]';
const TAB_STOPS = `${FIELDS}, a[href], button, select, summary, iframe, [tabindex]`;

/**
 * For each dialog box, the elements that had the focus before it. A dialog opened from a menu gives the focus back to
 * the menu's button, because the menu itself is gone by then.
 */
const originsOfBoxes = new WeakMap<Element, unknown[]>();

function originsOfFocus(): unknown[] {
  const focused = globalThis.document?.activeElement;
  const box = focused?.closest('.voxnik-ui-dialog');
  return [focused, box, ...((box && originsOfBoxes.get(box)) ?? [])];
}

/**
 * For a question that opens only after an answer of the server. The function that it returns cancels it if the person has
 * gone to another text field by then, where a question would take their Enter. The field to which a menu gives the focus
 * back is no other.
 */
export function guardLateQuestion(): () => void {
  const origins = originsOfFocus();
  return () => {
    const focused = globalThis.document?.activeElement;
    if (focused?.matches(':read-write') && !origins.includes(focused)) throw new DialogClosed('turnedToTextField');
  };
}

/** Focuses the first that still takes the focus. */
function focusFirst(candidates: unknown[]) {
  for (const candidate of candidates) {
    if (!(candidate instanceof HTMLElement) || candidate === document.body) continue;
    // On a phone the dialog was closed with a key of the on-screen keyboard. The browser would take that for keyboard
    // use and show a focus ring.
    candidate.focus({ preventScroll: true, ...(voxnikIsOnMobilePhone && { focusVisible: false }) });
    if (document.activeElement === candidate && !candidate.closest('[inert]')) return;
  }
}

/** Tab goes round in a box that lies over the page. */
export function keepTabInside(event: KeyboardEvent, box: HTMLElement): void {
  if (event.key !== 'Tab' || event.defaultPrevented) return;
  const stops = [...box.querySelectorAll<HTMLElement>(TAB_STOPS)].filter(
    each =>
      (each.tabIndex >= 0 || each.isContentEditable) &&
      !each.matches(':disabled, [inert] *') &&
      each.getClientRects().length > 0 &&
      getComputedStyle(each).visibility === 'visible',
  );
  if (event.shiftKey) stops.reverse();
  const isAtTheEnd = event.target === box ? event.shiftKey || stops.length === 0 : event.target === stops.at(-1);
  if (!isAtTheEnd) return;
  event.preventDefault();
  stops[0]?.focus();
}

/**
 * A new page puts the focus on the box, so that Enter submits, unless a field has taken it; a closed one gives it back.
 * Panels that come by themselves leave the focus alone.
 */
export function useDialogFocus(container: DialogContainer, box: { current: HTMLElement | null }): void {
  const pages = container.isLeaving$.getValue() ? [] : container.pages;
  const isFloating = container.mode$.getValue() !== 'inline';
  const origins = useRef(new Map<DialogPage, unknown[]>()).current;
  // Read while rendering, before a field of the new page takes the focus.
  const opened = pages.filter(page => !origins.has(page));
  for (const page of opened) origins.set(page, [...originsOfFocus(), page.config.toggleElement]);
  const hadFocus = !!box.current?.contains(document.activeElement);

  useLayoutEffect(() => {
    const element = box.current!;
    if (!originsOfBoxes.has(element)) originsOfBoxes.set(element, [...origins.values()][0] ?? []);
    const closed = [...origins.keys()].filter(page => !pages.includes(page));
    const wayBack = closed.flatMap(page => origins.get(page));
    for (const page of closed) origins.delete(page);

    const focused = document.activeElement ?? document.body;
    const isLost = focused === document.body || (element.contains(focused) && !!focused.closest('[inert]'));
    if (opened.length > 0) {
      const isOpenedByKey = focused.matches('a:focus-visible');
      const isWanted =
        isFloating || hadFocus || isOpenedByKey || origins.get(opened[0]!)?.[0] === container.config.toggleElement;
      if (isWanted && (isLost || !element.contains(focused))) element.focus({ preventScroll: true });
    } else if (closed.length > 0 && (isFloating || hadFocus) && (isLost || focused === element)) {
      focusFirst(
        pages.length > 0
          ? [...wayBack.filter(each => each instanceof Node && element.contains(each)), element]
          : wayBack,
      );
    }
  });

  useLayoutEffect(() => {
    if (isFloating && !box.current!.contains(document.activeElement)) box.current!.focus({ preventScroll: true });
  }, [isFloating]);

  const isHidden = container.isHidden();
  useLayoutEffect(() => {
    if (isHidden || !container.isCalled) return;
    container.isCalled = false;
    focusFirst([box.current!.querySelector(`[${AUTOFOCUS_MARK}]`), box.current]);
  }, [isHidden]);

  // Fields report their text when they lose the focus. So the focus leaves the field before the close handler runs.
  useLayoutEffect(() => {
    let field: Element | null = null;
    return container.closing$.onChange(closing => {
      const focused = document.activeElement;
      if (closing) {
        field = focused?.matches(FIELDS) && box.current?.contains(focused) ? focused : null;
        if (field) box.current?.focus({ preventScroll: true });
      } else if (focused === box.current && !container.pages.some(page => page.isClosed)) focusFirst([field]);
    });
  }, []);
}
