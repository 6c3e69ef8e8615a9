import type { RefObject } from 'preact';
import { useContext, useLayoutEffect } from 'preact/hooks';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { NearestDialogPage } from '../dialogs/useDialog';

export interface AutofocusOptions {
  /** Off by default: the keyboard would cover half the screen. */
  onMobile?: boolean;
  onDesktop?: boolean;
  timeout?: number;
  timeoutOnMobile?: number;
  selectText?: boolean;
  /** False leaves the focus with an element that has it. */
  stealFocus?: boolean;
}

export type Autofocus = boolean | AutofocusOptions;

/** Marks a field that takes the focus when its dialog opens, for a panel that is called back. */
export const AUTOFOCUS_MARK = 'voxnik-ui-autofocus';

/** Focuses the element once, when it is first shown. */
export function useAutofocus(element: RefObject<HTMLElement | null>, autofocus: Autofocus | undefined): void {
  const page = useContext(NearestDialogPage);
  useLayoutEffect(() => {
    if (!autofocus) return;
    const options = autofocus === true ? {} : autofocus;
    const { onMobile = false, onDesktop = true, timeout = 0, timeoutOnMobile = timeout, stealFocus = true } = options;
    if (!(voxnikIsOnMobile ? onMobile : onDesktop)) return;
    element.current?.setAttribute(AUTOFOCUS_MARK, '');
    if (page?.config.comesByItself) return;

    function focus() {
      const field = element.current;
      if (!field || (!stealFocus && document.activeElement !== document.body)) return;
      field.focus();
      if (!options.selectText) return;
      if (field instanceof HTMLInputElement || field instanceof HTMLTextAreaElement) field.select();
      else getSelection()?.selectAllChildren(field);
    }

    const delay = voxnikIsOnMobile ? timeoutOnMobile : timeout;
    if (delay <= 0) return focus();
    const timer = setTimeout(focus, delay);
    return () => clearTimeout(timer);
  }, []);
}
