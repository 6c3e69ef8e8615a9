import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { useLatest } from '@/shell/components/useLatest';
import { ObservableValue } from '@/shell/ObservableValue';
import { reportDialogFailure } from '@/ui/dialogs/reportDialogFailure';
import { VoxnikUiDynamicInput } from '@/ui/fields/VoxnikUiDynamicInput';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

interface SavedInputProps {
  label: string;
  /** Defaults to the label. */
  placeholder?: string;
  /** As it is stored. A change from elsewhere never replaces what is being typed. */
  value: string;
  /** Only for a single line. */
  maxLength?: number;
  /** The field grows with its lines, and Enter breaks them. */
  multiline?: boolean;
  icon?: string;
  disabled?: boolean;
  /** Shown beside a text that is not saved yet. */
  changedText?: string;
  /** Shown while the field has no text, and nothing is saved then. */
  errorWhenEmpty?: string;
  /** Gets only a text that differs. False refuses it, and the stored one comes back. */
  onSave(text: string): Promise<unknown> | false;
}

/**
 * A row of settings whose text is saved when the field is left. Enter leaves it; Esc puts the stored text back, and so
 * does a failure.
 */
export function SavedInput({
  label,
  value,
  maxLength,
  multiline,
  icon,
  disabled,
  changedText,
  errorWhenEmpty,
  onSave,
  placeholder,
}: SavedInputProps) {
  const [text$] = useState(() => new ObservableValue(value));
  /** The stored text that somebody has begun to change. Null while nobody has. */
  const before = useRef<string | null>(null);
  const stored = useLatest(value);
  useLayoutEffect(() => void (before.current === null && text$.setValue(value)), [value]);

  function revert() {
    before.current = null;
    text$.setValue(stored.current);
  }

  function save(text: string) {
    if (errorWhenEmpty && !text.trim()) return;
    const isChanged = before.current !== null && text !== before.current && text !== value;
    const saving = isChanged && onSave(text);
    if (!saving) return revert();
    before.current = null;
    saving.catch(error => {
      // The person may have typed on meanwhile.
      if (before.current === null) revert();
      reportDialogFailure(error);
    });
  }

  const field = {
    'aria-label': label,
    placeholder: placeholder ?? label,
    model: text$,
    onChange: () => (before.current ??= stored.current),
    onBlur: save,
  };
  return (
    <VoxnikUiListRow
      tag="label"
      icon={icon}
      right={text$.getValue() !== value && changedText}
      subTitle={!text$.getValue().trim() && errorWhenEmpty && <span role="alert">{errorWhenEmpty}</span>}
      subTitleKind="error"
      title={
        multiline ? (
          <VoxnikUiDynamicInput
            {...field}
            resetOnEsc={false}
            onEsc={(_text, { currentTarget }) => {
              revert();
              (currentTarget as HTMLElement).blur();
            }}
          />
        ) : (
          <VoxnikUiInput
            {...field}
            maxLength={maxLength}
            disabled={disabled}
            enterKeyHint="done"
            blurOnEnter
            blurOnEsc
            onEsc={revert}
          />
        )
      }
    />
  );
}
