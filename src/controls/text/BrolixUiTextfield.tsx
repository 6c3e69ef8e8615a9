import { useLayoutEffect, useMemo, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import { FormattedText } from '@/platform/FormattedText';
import { textTypes } from '@/shared/constants/formats';
import { loader } from '@/shell/loader';
import { useController } from '@/shell/useController';
import { classNames } from '@/ui/classNames';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { Icon } from '@/ui/icons/Icon';
import { useControl } from '../useControl';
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

function Editor({ edit, text, label }: { edit: TextEdit; text: string; label: string }) {
  const area = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => area.current!.setSelectionRange(text.length, text.length), []);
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
      />
    </div>
  );
}

type Props = TextOfEntry & { canEdit: boolean; showElementName?: boolean };

/** A text of an entry, edited where it stands: leaving it or Ctrl+Enter saves, Esc drops what was typed. */
export function BrolixUiTextfield({ canEdit, showElementName = true, ...field }: Props) {
  const { listEntry$, element } = field;
  const edit = useController(scope => createTextEdit(scope, field, reportDialogFailure));
  const control = useControl(edit, { canEdit, handlesEnter: event => !event.ctrlKey && !event.metaKey });
  const copy = edit.copy$.getValue();
  const stored = storedTextOf(listEntry$.getValue(), element);

  return (
    <div
      {...control.root}
      class={classNames('voxnik-control', block, canEdit && `${block}--editable`, copy && `${block}--edit`)}
      onMouseDown={event => copy && !(event.target instanceof HTMLTextAreaElement) && event.preventDefault()}
    >
      {showElementName ? (
        <button type="button" class={`${block}__heading`} disabled={!canEdit && !copy}>
          <Icon name="vx vx-alignment-left" />
          {element.name}
        </button>
      ) : (
        <button type="button" class={`${block}__opener`} aria-label={element.name} disabled={!canEdit && !copy}>
          {!copy && !stored.text && t('CONTROLS.TEXTFIELD.ENTER_A_TEXT')}
        </button>
      )}
      {copy ? <Editor edit={edit} text={copy.text} label={element.name} /> : stored.text && <ShownText {...stored} />}
    </div>
  );
}
