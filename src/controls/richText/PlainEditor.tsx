import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { t } from '@/localization/t';
import type { EditorProps } from './editorApis';

/** The editor for plain text. A text area keeps all blanks and empty lines as they were typed. */
export function PlainEditor({ initialValue, label, onChange, initButtonApi }: EditorProps) {
  const [text, setText] = useState(initialValue);
  const area = useRef<HTMLTextAreaElement>(null);
  useLayoutEffect(() => {
    const field = area.current!;
    field.value = initialValue;
    const isFocused = () => field === document.activeElement;
    initButtonApi({
      focus: () => field.focus(),
      isFocused,
      isAtEnd: () => isFocused() && field.selectionStart === field.value.length,
    });
    field.focus();
  }, []);

  return (
    <div class="rich-text-editor__plain" data-text={text}>
      <textarea
        ref={area}
        class="voxnik-control-textfield-input-multiline"
        rows={1}
        aria-label={label}
        placeholder={t('RICH_TEXT_EDITOR.INPUT_PLACEHOLDER')}
        onInput={({ currentTarget: { value } }) => {
          setText(value);
          onChange(value);
        }}
      />
    </div>
  );
}
