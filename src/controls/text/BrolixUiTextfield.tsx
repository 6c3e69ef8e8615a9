import { useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { FormattedText } from '@/platform/FormattedText';
import { textTypes } from '@/shared/constants/formats';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { useShortcuts } from '@/shell/input/useShortcuts';
import { loader } from '@/shell/loader';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { createTextEdit, storedTextOf, type TextEdit, type TextOfEntry, type TypedText } from './createTextEdit';
import './BrolixUiTextfield.css';

const loadRichText = loader(() => import('./richText'));
const block = 'voxnik-control-textfield';

function ShownText({ text, textType }: TypedText) {
  const isPlain = textType === textTypes.PLAIN;
  const [rich, setRich] = useState(() => loadRichText.loaded);
  useLayoutEffect(() => {
    if (!isPlain) loadRichText().then(setRich, () => {});
  }, [isPlain]);
  const html = useMemo(() => !isPlain && rich?.toTrustedHtml(text, textType), [rich, text, textType]);

  if (html) return <div class={`${block}__text ${block}__text--rich`} dangerouslySetInnerHTML={{ __html: html }} />;
  return (
    <div class={`${block}__text`}>
      <FormattedText text={text} links />
    </div>
  );
}

function Editor({ edit, text, label, onKeyEnd }: { edit: TextEdit; text: string; label: string; onKeyEnd(): void }) {
  const area = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => {
    area.current!.focus();
    area.current!.setSelectionRange(text.length, text.length);
  }, []);
  const [hasFocus, setFocus] = useState(true);

  useShortcuts(
    'controlsInDetailsViewScope',
    {
      ACCEPT_CONTROL(_, event) {
        if (!event.ctrlKey && !event.metaKey) return;
        event.preventDefault();
        onKeyEnd();
      },
      CLOSE(_, event) {
        if (event.isComposing) return;
        edit.reset();
        onKeyEnd();
      },
    },
    { shouldPropagateEventsFurther: false, isActive: hasFocus },
  );

  return (
    <div class={`${block}__text ${block}__editor`} data-text={text}>
      <textarea
        ref={area}
        class={`${block}-input-multiline`}
        rows={1}
        aria-label={label}
        placeholder={t('CONTROLS.TEXTFIELD.ENTER_A_TEXT')}
        value={text}
        onInput={event => edit.setText(event.currentTarget.value)}
        onFocus={() => setFocus(true)}
        onBlur={({ currentTarget }) => {
          setFocus(false);
          // A visit to another window, say to copy something, leaves the caret where it is.
          void (currentTarget === document.activeElement ? edit.update() : edit.accept());
        }}
      />
    </div>
  );
}

/** A text of an entry, edited where it stands: leaving it or Ctrl+Enter saves, Esc drops what was typed. */
export function BrolixUiTextfield({ canEdit, ...field }: TextOfEntry & { canEdit: boolean }) {
  const { listEntry$, element } = field;
  const edit = useController(scope => createTextEdit(scope, field, reportDialogFailure));
  const heading = useRef<HTMLButtonElement>(null);
  const copy = edit.copy$.getValue();
  const stored = storedTextOf(listEntry$.getValue(), element);

  function start({ target }: MouseEvent) {
    if (!canEdit || didCursorMoveDuringLastClick() || (target as Element).closest('a')) return;
    if (stored.textType !== textTypes.HTML) return edit.start(stored);
    loadRichText().then(
      rich => edit.start({ text: rich.toEditableText(stored.text, stored.textType), textType: textTypes.MARKDOWN }),
      () => {},
    );
  }

  return (
    <div
      class={classNames('voxnik-control', block, canEdit && `${block}--editable`, copy && `${block}--edit`)}
      onMouseDown={event => copy && !(event.target instanceof HTMLTextAreaElement) && event.preventDefault()}
      onClick={start}
    >
      <button ref={heading} type="button" class={`${block}__heading`} disabled={!canEdit && !copy}>
        <Icon name="vx vx-alignment-left" />
        {element.name}
      </button>
      {copy ? (
        <Editor edit={edit} text={copy.text} label={element.name} onKeyEnd={() => heading.current?.focus()} />
      ) : (
        stored.text && <ShownText {...stored} />
      )}
    </div>
  );
}
