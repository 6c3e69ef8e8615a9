import type { TextareaHTMLAttributes } from 'preact';
import { classNames } from '../classNames';
import { useMergedRef } from '../useMergedRef';
import { useAutofocus } from './useAutofocus';
import { elementAttributes, isSendingEnter, useTextField, type TextFieldProps } from './useTextField';
import './fields.css';

export interface VoxnikUiTextareaProps
  extends
    Omit<TextFieldProps, 'resetOnEnter' | 'resetOnEsc'>,
    Omit<TextareaHTMLAttributes<HTMLTextAreaElement>, keyof TextFieldProps | 'onInput' | 'onKeyDown'> {
  rows?: number;
  /** False keeps the height that the field was dragged to when the focus leaves it. */
  shrinkOnBlur?: boolean;
}

/** A framed text area, at least `rows` lines high. With `onEnter`, Enter sends instead of breaking the line. */
export function VoxnikUiTextarea({ rows, shrinkOnBlur = true, ref, ...props }: VoxnikUiTextareaProps) {
  const area = useMergedRef(ref);
  const uses = (key: string) => !!(key === 'Escape' ? props.onEsc : props.onEnter);
  const { text$, setText, ownsKey, focusHandlers } = useTextField(props, uses);
  useAutofocus(area, props.autofocus);

  function handleKey(event: KeyboardEvent) {
    if (!ownsKey(event)) return;
    if (event.key === 'Escape') props.onEsc?.(text$.getValue(), event);
    else if (props.onEnter && isSendingEnter(event)) {
      event.preventDefault();
      props.onEnter(text$.getValue(), event);
    }
  }

  return (
    <textarea
      aria-label={props.id ? undefined : props.placeholder}
      {...(elementAttributes(props) as object)}
      {...focusHandlers}
      ref={area}
      class={classNames('voxnik-textarea voxnik-field', shrinkOnBlur && 'voxnik-textarea--shrinks', props.class)}
      style={{ '--rows': rows || 2 }}
      rows={rows || 2}
      value={text$.getValue()}
      onInput={event => setText(event.currentTarget.value)}
      onKeyDown={handleKey}
    />
  );
}
