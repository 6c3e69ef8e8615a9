import type { ComponentChildren, Ref } from 'preact';
import { useImperativeHandle, useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { describeError } from '@/localization/describeError';
import { isComposing } from '@/shell/input/EventKeyCodes';
import { placeCaretAtEndOfContentEditableElement } from '@/shell/input/caret';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { useKeysWhileFocused } from '@/shell/input/useKeys';
import { listen } from '@/shell/dom/listen';
import { useLatest } from '@/shell/components/useLatest';
import { classNames } from '../classNames';
import { createInlineEdit, type InlineEditOwner, type InlineEditState } from './createInlineEdit';
import { editableText } from './editableText';
import { isSendingEnter } from './useTextField';
import { VoxnikInlineEditInterface } from './VoxnikInlineEditInterface';
import './fields.css';

export interface InlineEditApi {
  start(options?: { selectText?: boolean }): void;
  end(): void;
  /** While true, neither Enter, nor losing the focus, nor `end` ends the edit. */
  setKeepOpen(flag: boolean): void;
  focus(): void;
}

export interface VoxnikInlineEditProps extends InlineEditOwner {
  /** The editor's spoken name. */
  label: string;
  /** What is shown while nobody edits, where that is more than `value`: formatted text, or a placeholder. */
  children?: ComponentChildren;
  /** With "none", only `api` and the container's triggers start the edit. */
  startOn?: 'click' | 'dblclick' | 'contextmenu' | 'none';
  /** Asked when the text first appears. True starts the edit. */
  startsOpen?: () => boolean;
  multiline?: boolean;
  onEdit?: (value: string, oldValue: string) => void;
  api?: Ref<InlineEditApi>;
  /** For the text and for its editor, so that both look the same. */
  class?: string;
}

const { classes, attributes } = VoxnikInlineEditInterface;
const containerOf = (element: Element | null | undefined) => element?.closest(`[${attributes.container}]`);

/** A text that is edited where it stands. */
export function VoxnikInlineEdit(props: VoxnikInlineEditProps) {
  const { value, children = value, startOn = 'click' } = props;
  const owner = useLatest(props);
  const [edit] = useState(() => createInlineEdit(owner));
  const shown = useRef<HTMLSpanElement>(null);
  const editor = useRef<HTMLSpanElement>(null);
  const state = edit.state$.getValue();
  // Read while rendering, because the text that has the focus is hidden right after.
  const opener = useMemo(() => document.activeElement, [!state]);

  useImperativeHandle(
    props.api ?? null,
    () => ({
      start: edit.start,
      setKeepOpen: edit.setKeepOpen,
      end: () => void (editor.current && edit.end(editableText(editor.current))),
      focus: () => void (editor.current && placeCaretAtEndOfContentEditableElement(editor.current)),
    }),
    [],
  );

  useLayoutEffect(() => {
    if (props.startsOpen?.()) edit.start();
    const container = containerOf(shown.current);
    if (!container) return;
    return listen(container, 'click', ({ target }) => {
      const trigger = (target as Element).closest(`[${attributes.trigger}]`);
      if (containerOf(trigger) === container && !didCursorMoveDuringLastClick()) edit.start();
    });
  }, []);

  function startByPointer(event: MouseEvent) {
    if (event.type !== startOn || (event.target as Element).closest('a')?.closest('.voxnik-inline-edit')) return;
    if (startOn === 'click' && didCursorMoveDuringLastClick()) return;
    event.preventDefault();
    edit.start();
  }

  function startByKey(event: KeyboardEvent) {
    if (event.target !== event.currentTarget || !['Enter', ' '].includes(event.key)) return;
    event.preventDefault();
    edit.start();
  }

  return (
    <>
      <span
        ref={shown}
        class={classNames('voxnik-inline-edit', props.multiline && classes.multiline, props.class)}
        hidden={!!state}
        {...(startOn === 'click' && { role: 'button', tabIndex: 0, onKeyDown: startByKey })}
        onClick={startByPointer}
        onDblClick={startByPointer}
        onContextMenu={startByPointer}
      >
        {children}
      </span>
      {state && <Editor {...props} editor={editor} state={state} opener={opener} end={edit.end} />}
    </>
  );
}

interface EditorProps extends VoxnikInlineEditProps {
  editor: { current: HTMLSpanElement | null };
  state: InlineEditState;
  /** Gets the focus back. */
  opener: Element | null;
  end: ReturnType<typeof createInlineEdit>['end'];
}

function Editor({ editor, state, opener, end, label, multiline, onEdit, class: className }: EditorProps) {
  const keys = useKeysWhileFocused();

  useLayoutEffect(() => {
    const field = editor.current!;
    const container = containerOf(field);
    field.textContent = state.oldValue;
    placeCaretAtEndOfContentEditableElement(field);
    if (state.selectText) getSelection()?.selectAllChildren(field);
    container?.classList.add(classes.inProgress);

    return () => {
      container?.classList.remove(classes.inProgress);
      void end(editableText(field), true);
      if (field !== document.activeElement || !(opener instanceof HTMLElement)) return;
      queueMicrotask(() => document.activeElement === document.body && opener.focus({ preventScroll: true }));
    };
  }, []);

  function handleKey(event: KeyboardEvent & { currentTarget: HTMLElement }) {
    const field = event.currentTarget;
    const isEnding = multiline ? isSendingEnter(event) : event.key === 'Enter';
    if (isComposing(event) || (!isEnding && event.key !== 'Escape')) return;
    event.preventDefault();
    if (state.isSaving) return;
    if (!isEnding) {
      field.textContent = state.oldValue;
      placeCaretAtEndOfContentEditableElement(field);
    }
    void end(editableText(field));
  }

  return (
    <>
      <span
        ref={editor}
        class={classNames(classes.input, multiline && classes.multiline, className)}
        contenteditable="plaintext-only"
        enterkeyhint="done"
        role="textbox"
        aria-label={label}
        aria-multiline={!!multiline}
        aria-busy={state.isSaving}
        aria-invalid={!!state.failure}
        onFocus={keys.onFocus}
        onBlur={event => {
          keys.onBlur();
          void end(editableText(event.currentTarget));
        }}
        onBeforeInput={event => state.isSaving && event.preventDefault()}
        onInput={event => onEdit?.(editableText(event.currentTarget), state.oldValue)}
        onKeyDown={handleKey}
      />
      {state.failure && (
        <span class="voxnik-inline-edit-error" role="alert">
          {describeError(state.failure.error)}
        </span>
      )}
    </>
  );
}
