import { useLayoutEffect, useRef } from 'preact/hooks';
import { useLatest } from '@/shell/components/useLatest';
import { listen } from '@/shell/dom/listen';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { matchShortcut } from '@/shell/input/matchShortcut';
import { useKeys } from '@/shell/input/useKeys';
import { Scope } from '@/shell/Scope';
import { openDialogContainers$ } from '@/ui/dialogs/openDialogContainers';
import type { ControlEdit } from './createControlEdit';

type Edit = Pick<ControlEdit<{}>, 'copy$' | 'start' | 'update' | 'accept' | 'reset'>;

export interface ControlOptions {
  canEdit: boolean;
  /** True when the editor handles this Enter itself. */
  handlesEnter?: boolean | ((event: KeyboardEvent) => boolean);
  setToReadWhenKeyboardWillHideOnIOS?: boolean;
  /** Gives the editor the focus. By default, the first text field in the control gets it. */
  focusMe?(): void;
}

/**
 * Clicks that have ended an edit. When the editor closes, the rows move, and such a click may hit another control. It
 * must not begin an edit there.
 */
const endingClicks = new WeakSet<Event>();

/**
 * Ends the edit when the person clicks elsewhere or leaves the control by Tab. Dialogs that were opened during the edit
 * belong to it.
 */
function endOnLeaving(scope: Scope, root: HTMLElement, edit: Edit) {
  const earlierDialogs = openDialogContainers$.getValue();
  const hasOwnDialog = () => openDialogContainers$.getValue().some(open => !earlierDialogs.includes(open));
  const isOutside = (target: unknown): target is Element =>
    target instanceof Element && target.isConnected && !root.contains(target) && !hasOwnDialog();
  const watch: typeof listen = (target, types, listener) =>
    scope.add(listen(target, types, listener, { capture: true }));

  watch(window, 'click', event => {
    if (!isOutside(event.target) || (event.detail > 0 && didCursorMoveDuringLastClick())) return;
    endingClicks.add(event);
    void edit.accept();
  });
  watch(window, 'mousedown', ({ target }) => {
    if (isOutside(target) && target.closest('[details-view-dnd-item-handle]')) void edit.accept();
  });
  watch(window, 'keyup', ({ key }) => {
    if (key === 'Tab' && isOutside(document.activeElement)) void edit.accept();
  });
  // When the person goes to another window, for example to copy something, the value is saved but the edit goes on.
  watch(root, 'focusout', ({ target, relatedTarget }) => {
    if (!document.hasFocus() ? target === document.activeElement : isOutside(relatedTarget)) void edit.update();
  });
}

/**
 * The behaviour that all controls in the details share. A click begins an edit. Enter, a click outside or leaving by
 * Tab saves it, and Esc drops it. During the edit, the control handles all keys. Spread `root` on the control's
 * outermost element. While it is read, it must contain a button, such as a row with `opener`, for the keyboard to begin
 * an edit and to return the focus to.
 */
export function useControl(edit: Edit, options: ControlOptions) {
  const latest = useLatest(options);
  const ref = useRef<HTMLDivElement>(null);
  const wasEndedByKey = useRef(false);
  const isEditing = edit.copy$.getValue() !== null;

  function onKey(event: KeyboardEvent) {
    const action = matchShortcut('controlsInDetailsViewScope', event)?.type;
    if (!isEditing || !action || event.defaultPrevented || event.isComposing) return;
    const { handlesEnter } = latest.current;
    const isEditorsEnter = typeof handlesEnter === 'function' ? handlesEnter(event) : handlesEnter;
    const isButtonsEnter = !event.ctrlKey && !event.metaKey && (event.target as Element).matches?.('button, a');
    if (action === 'ACCEPT_CONTROL' && (isEditorsEnter || isButtonsEnter)) return;
    event.preventDefault();
    wasEndedByKey.current = true;
    if (action === 'CLOSE') edit.reset();
    else void edit.accept();
  }
  // The editor's own fields get the keys first. From there, the events reach this handler through `root`.
  useKeys({ isActive: isEditing, onKey });

  useLayoutEffect(() => {
    const root = ref.current!;
    if (wasEndedByKey.current) root.querySelector('button')?.focus({ preventScroll: true });
    wasEndedByKey.current = false;
    if (!isEditing) return;

    const { focusMe, setToReadWhenKeyboardWillHideOnIOS } = latest.current;
    if (focusMe) focusMe();
    else root.querySelector<HTMLElement>('input, textarea, [contenteditable]')?.focus();
    root.scrollIntoView({ block: 'nearest' });
    const scope = new Scope();
    endOnLeaving(scope, root, edit);
    if (setToReadWhenKeyboardWillHideOnIOS) scope.add(listen(window, 'keyboardWillHide', () => void edit.accept()));
    return () => scope.destroy();
  }, [isEditing]);

  /** Buttons in the control that must not begin an edit prevent the default of their click. */
  function onClick(event: MouseEvent) {
    if (!options.canEdit || isEditing || event.defaultPrevented || endingClicks.has(event)) return;
    if (
      (event.detail > 0 && didCursorMoveDuringLastClick()) ||
      (event.target as Element).closest('a, [voxnik-inline-component]')
    )
      return;
    edit.start();
  }

  return { isEditing, root: { ref, onClick, onKeyDown: onKey }, opener: options.canEdit ? { onClick } : {} };
}

declare global {
  interface WindowEventMap {
    /** Sent by the phone shell. */
    keyboardWillHide: Event;
  }
}
