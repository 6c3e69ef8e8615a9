import type { HTMLAttributes, RefObject } from 'preact';
import { useEffect, useLayoutEffect, useRef } from 'preact/hooks';
import { browser } from '@/shell/device/device';
import { placeCaretAtEndOfContentEditableElement } from '@/shell/input/caret';
import { listen } from '@/shell/dom/listen';
import { sessionStore } from '@/shell/device/storage';
import { classNames } from '../classNames';
import { useMergedRef } from '../useMergedRef';
import { editableText, untrimmedText } from './editableText';
import { useAutofocus } from './useAutofocus';
import { elementAttributes, isSendingEnter, useTextField, type TextFieldProps } from './useTextField';
import './fields.css';

export interface VoxnikUiDynamicInputProps
  extends TextFieldProps, Omit<HTMLAttributes<HTMLDivElement>, keyof TextFieldProps | 'children' | 'onInput'> {
  placeholder?: string;
  initialValue?: string;
  /** Keeps the unsent text for the session; a kept one wins over `initialValue`. For another key, mount it anew. */
  storageKey?: string;
  /** The blanks at the text's ends count. */
  keepsBlanks?: boolean;
}

/**
 * Inserts the text as one step of the browser's undo history. "insertText" would double empty lines in Chromium and make
 * blocks of lines in WebKit; "insertHTML" loses line ends in Firefox, and the last ones in WebKit.
 */
function insertAtCaret(text: string) {
  const lines = text.replace(/\r\n?/g, '\n');
  if (browser.engine === 'gecko') return void document.execCommand('insertText', false, lines);
  const start = browser.engine === 'webkit' ? lines.replace(/\n+$/, '') : lines;
  const escaped = Object.assign(document.createElement('div'), { textContent: start });
  document.execCommand('insertHTML', false, escaped.innerHTML);
  for (let end = start.length; end < lines.length; end++) document.execCommand('insertLineBreak');
}

/** iOS gives the focus to an editable block when a touch merely lands near it. */
function useIosFocusGuard(box: RefObject<HTMLElement | null>) {
  useEffect(() => {
    if (!browser.isIos) return;
    return listen(document, ['touchstart', 'touchend', 'touchcancel'], ({ type, target }) => {
      const block = box.current;
      if (!block || block === document.activeElement) return;
      if (type !== 'touchstart') setTimeout(() => (block.contentEditable = 'plaintext-only'));
      else if (!block.contains(target as Node)) block.contentEditable = 'false';
    });
  }, []);
}

/** A text box that grows with its lines. Its text is trimmed unless `keepsBlanks` is set; Esc empties it unless `resetOnEsc` is false. */
export function VoxnikUiDynamicInput(allProps: VoxnikUiDynamicInputProps) {
  const { placeholder, initialValue, storageKey, keepsBlanks, onKeyDown, onPaste, ref, ...props } = allProps;
  const textOf = keepsBlanks ? untrimmedText : editableText;
  const { onEnter, onEsc, resetOnEnter, resetOnEsc = true } = props;
  const box = useMergedRef(ref);
  // True when the whole window has lost the focus. On return the browser restores the caret by itself.
  const keepsCaret = useRef(false);
  const uses = (key: string, text: string) =>
    key === 'Escape' ? !!onEsc || (resetOnEsc && text !== '') : !!onEnter || !!resetOnEnter;
  const { text$, setText, ownsKey, focusHandlers } = useTextField(props, uses);

  useLayoutEffect(() => {
    const startText = (storageKey && sessionStore.getItem(storageKey)) || initialValue;
    if (startText) setText(startText);
  }, []);
  // Not set through JSX: rendering the text again would move the caret and clear the undo history.
  useLayoutEffect(
    () =>
      text$.stream((text, lastText) => {
        const block = box.current!;
        if (storageKey && (text || lastText)) sessionStore.setItem(storageKey, text);
        // `textOf` forces a layout, which is not needed to see whether the box is empty.
        if (text ? text === textOf(block) : !block.textContent.trim()) return;
        block.textContent = text;
        if (block === document.activeElement) placeCaretAtEndOfContentEditableElement(block);
      }),
    [text$],
  );
  useAutofocus(box, props.autofocus);
  useIosFocusGuard(box);

  function handleKey(event: KeyboardEvent) {
    if (!ownsKey(event)) return;
    if (isSendingEnter(event) && (onEnter || resetOnEnter)) {
      event.preventDefault();
      onEnter?.(text$.getValue(), event);
      if (resetOnEnter) setText('');
    } else if (event.key === 'Escape') {
      if (resetOnEsc) setText('');
      onEsc?.(text$.getValue(), event);
    }
  }

  return (
    <div
      role="textbox"
      aria-multiline
      aria-label={placeholder}
      aria-placeholder={placeholder}
      enterkeyhint={onEnter && 'send'}
      {...(elementAttributes(props) as object)}
      ref={box}
      class={classNames('voxnik-ui-dynamic-input', props.class)}
      contenteditable="plaintext-only"
      onBlur={event => {
        keepsCaret.current = event.currentTarget === document.activeElement;
        focusHandlers.onBlur(event);
      }}
      onFocus={event => {
        if (!keepsCaret.current) placeCaretAtEndOfContentEditableElement(event.currentTarget);
        focusHandlers.onFocus(event);
      }}
      onInput={({ currentTarget: block, inputType }) => {
        // Deleting the last letter leaves a line break behind, which would hide the placeholder.
        if (inputType?.startsWith('delete') && block.innerText === '\n') block.replaceChildren();
        setText(textOf(block));
      }}
      onKeyDown={event => {
        onKeyDown?.(event);
        handleKey(event);
      }}
      onPaste={event => {
        // Inserted here and not by the browser after the event, so that `onPaste` already finds the text in the model.
        const pasted = event.clipboardData?.getData('text/plain');
        if (pasted) {
          event.preventDefault();
          insertAtCaret(pasted);
        }
        onPaste?.(event);
      }}
    />
  );
}
