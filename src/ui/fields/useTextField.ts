import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { isComposing } from '@/shell/input/EventKeyCodes';
import { useKeys } from '@/shell/input/useKeys';
import { ObservableValue } from '@/shell/ObservableValue';
import { useLatest } from '@/shell/components/useLatest';
import type { Autofocus } from './useAutofocus';

export interface TextFieldProps {
  /** Holds the text, in both directions. */
  model?: ObservableValue<string>;
  /** The field takes this text whenever it changes; in between, it keeps what is typed. */
  value?: string;
  onChange?: (value: string) => void;
  onEnter?: (value: string, event: KeyboardEvent) => void;
  onEsc?: (value: string, event: KeyboardEvent) => void;
  onFocus?: (value: string, event: FocusEvent) => void;
  /** Also called, without an event, when the field is removed while it has the focus. */
  onBlur?: (value: string, event: FocusEvent | null) => void;
  resetOnEnter?: boolean;
  resetOnEsc?: boolean;
  /** False leaves the shortcuts working while the field has the focus. */
  exclusiveKeys?: boolean;
  autofocus?: Autofocus;
  class?: string;
}

/** Enter sends. Shift+Enter breaks the line where there is a real keyboard, and while composing, Enter picks a word. */
export const isSendingEnter = (event: KeyboardEvent) =>
  event.key === 'Enter' && !isComposing(event) && (voxnikIsOnMobile || !event.shiftKey);

/**
 * What all text fields share: the text, and the keys while they have the focus. A field without a use for Esc leaves
 * it to the dialog around it, and one without a use for Enter leaves it Ctrl+Enter or Cmd+Enter, which submits.
 */
export function useTextField(props: TextFieldProps, uses: (key: string, text: string) => boolean) {
  const { model, value, exclusiveKeys = true } = props;
  const latest = useLatest(props);
  const [own$] = useState(() => new ObservableValue(value ?? ''));
  const text$ = model ?? own$;
  const hasFocus = useRef(false);
  const access = useKeys({
    isActive: false,
    accepts({ key, ctrlKey, metaKey }) {
      const isForDialog = key === 'Escape' || (key === 'Enter' && (ctrlKey || metaKey));
      return !isForDialog || uses(key, text$.getValue());
    },
  });

  useLayoutEffect(() => {
    if (value !== undefined) own$.setValue(value);
  }, [value]);
  useLayoutEffect(
    () => () => {
      if (!hasFocus.current) return;
      // Removing the element may still fire a blur.
      hasFocus.current = false;
      latest.current.onBlur?.((latest.current.model ?? own$).getValue(), null);
    },
    [],
  );

  return {
    text$,
    setText(text: string) {
      if (text === text$.getValue()) return;
      text$.setValue(text);
      latest.current.onChange?.(text);
    },
    /** False while something above the field, such as a menu of suggestions, has claimed the key. */
    ownsKey: (event: KeyboardEvent) => !isComposing(event) && (!exclusiveKeys || access.hasKeyListenerAccess(event)),
    focusHandlers: {
      onFocus(event: FocusEvent) {
        hasFocus.current = true;
        if (exclusiveKeys) access.requestExclusiveKeyAccess();
        props.onFocus?.(text$.getValue(), event);
      },
      onBlur(event: FocusEvent) {
        if (!hasFocus.current) return;
        hasFocus.current = false;
        access.releaseExclusiveKeyAccess();
        props.onBlur?.(text$.getValue(), event);
      },
    },
  };
}

/** The props of a field that are attributes of its element. */
export function elementAttributes<Props extends TextFieldProps>(props: Props) {
  const { model, value, onChange, onEnter, onEsc, onFocus, onBlur, ...notText } = props;
  const { resetOnEnter, resetOnEsc, exclusiveKeys, autofocus, ...attributes } = notText;
  return attributes;
}
