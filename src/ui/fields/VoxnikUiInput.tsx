import type { InputHTMLAttributes } from 'preact';
import { voxnikIsOnMobile } from '@/shell/device/device';
import { useMergedRef } from '../useMergedRef';
import { ClearButton } from './ClearButton';
import { useAutofocus } from './useAutofocus';
import { elementAttributes, useTextField, type TextFieldProps } from './useTextField';
import './fields.css';

export interface VoxnikUiInputProps
  extends TextFieldProps, Omit<InputHTMLAttributes<HTMLInputElement>, keyof TextFieldProps | 'onInput'> {
  blurOnEnter?: boolean;
  blurOnEsc?: boolean;
  /** A button that empties the field. Desktop only. */
  clearable?: boolean;
}

/** One line of text. It has no frame of its own: put it in a row, or give it the class "voxnik-field". */
export function VoxnikUiInput({ blurOnEnter, blurOnEsc, clearable, onKeyDown, ref, ...props }: VoxnikUiInputProps) {
  const keys: Record<string, { report?: TextFieldProps['onEnter']; reset?: boolean; blur?: boolean } | undefined> = {
    Enter: { report: props.onEnter, reset: props.resetOnEnter, blur: blurOnEnter },
    Escape: { report: props.onEsc, reset: props.resetOnEsc, blur: blurOnEsc },
  };
  const isUsed = (key: string) => Object.values(keys[key] ?? {}).some(Boolean);
  const input = useMergedRef(ref);
  const { text$, setText, ownsKey, focusHandlers } = useTextField(props, isUsed);
  useAutofocus(input, props.autofocus);

  function handleKey(event: KeyboardEvent) {
    if (!isUsed(event.key) || !ownsKey(event)) return;
    // If the callback moves the focus to a button, the same key press would otherwise click it.
    event.preventDefault();
    if (event.repeat) return;
    const { report, reset, blur } = keys[event.key]!;
    const text = text$.getValue();
    if (reset) setText('');
    report?.(text, event);
    if (blur) input.current?.blur();
  }

  const field = (
    <input
      aria-label={props.id ? undefined : props.placeholder}
      {...(elementAttributes(props) as object)}
      {...focusHandlers}
      ref={input}
      value={text$.getValue()}
      onInput={event => setText(event.currentTarget.value)}
      onKeyDown={event => {
        onKeyDown?.(event);
        handleKey(event);
      }}
    />
  );
  if (!clearable || voxnikIsOnMobile) return field;

  const clear = () => {
    setText('');
    input.current?.focus();
  };
  return (
    <span class="voxnik-ui-clearable">
      {field}
      {text$.getValue() !== '' && <ClearButton onClick={clear} />}
    </span>
  );
}
