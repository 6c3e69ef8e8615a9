import { useEffect } from 'preact/hooks';
import { RenderedText } from '@/controls/text/RenderedText';
import type { TypedText } from '@/shared/text/TypedText';
import { preloadEditor } from '@/controls/richText/RichTextEditor';
import { t } from '@/localization/t';
import { didCursorMoveDuringLastClick } from '@/shell/input/inputState';
import { classNames } from '@/ui/classNames';

interface Props {
  typed: TypedText;
  /** The label for screen readers. It names the text that a click edits. */
  label: string;
  canEdit: boolean;
  onEdit(): void;
}

const block = 'voxnik-wiki-view__text';

/** The text of a page. A click edits it, unless it hits a link or ends a text selection. */
export function PageText({ typed, label, canEdit, onEdit }: Props) {
  useEffect(() => void (canEdit && preloadEditor(typed.textType)), [canEdit, typed.textType]);

  function onClick(event: MouseEvent) {
    if (!canEdit || event.defaultPrevented || (event.detail > 0 && didCursorMoveDuringLastClick())) return;
    if (!(event.target as Element).closest('a, [voxnik-inline-component]')) onEdit();
  }

  return (
    <div class={classNames(block, canEdit && `${block}--editable`)} onClick={onClick}>
      <button type="button" class={`${block}__opener`} aria-label={label} disabled={!canEdit}>
        {!typed.text && <span class="voxnik-displaystring-default">{t('CONTROLS.TEXTFIELD.ENTER_A_TEXT')}</span>}
      </button>
      {typed.text && <RenderedText {...typed} />}
    </div>
  );
}
