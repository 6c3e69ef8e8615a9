import type { ComponentChildren } from 'preact';
import { useId } from 'preact/hooks';
import { t } from '@/localization/t';
import { classNames } from '../classNames';
import { Icon } from '../icons/Icon';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { useMergedRef } from '../useMergedRef';
import { useModel } from '../useModel';
import { ClearButton } from './ClearButton';
import { useFormError } from './VoxnikForm';
import { VoxnikUiInput, type VoxnikUiInputProps } from './VoxnikUiInput';

export interface VoxnikUiListRowInputProps extends VoxnikUiInputProps {
  /** Names the field: it stands in the empty field and moves above the text. */
  placeholder: string;
  icon?: string;
  required?: boolean;
  errorMessage?: string | null;
  /** False hides the error, for a form that has not been sent yet; the form is invalid all the same. */
  showErrors?: boolean;
  right?: ComponentChildren;
}

/** A row that is one labelled text field. */
export function VoxnikUiListRowInput(props: VoxnikUiListRowInputProps) {
  const { placeholder, icon, required, errorMessage, showErrors = true, clearable, right, ...others } = props;
  const { model, value, onChange, class: className, ref, ...inputProps } = others;
  const [text, setText] = useModel({ model, value, onChange }, '');
  const input = useMergedRef(ref);
  const id = useId();

  const error = required && text === '' ? t('VALUE_IS_REQUIRED') : errorMessage || undefined;
  const shownError = showErrors ? error : undefined;
  useFormError(error);

  const clear = () => {
    setText('');
    input.current?.focus();
  };
  const canClear = clearable && text !== '';

  return (
    <VoxnikUiListRow
      tag="label"
      class={classNames(
        'voxnik-ui-list__row--has-input',
        text !== '' && 'voxnik-ui-list__row--has-active-input',
        className,
      )}
      left={icon && <Icon name={icon} class={shownError && 'voxnik-color-dangerzone'} />}
      title={
        <>
          <span class="voxnik-ui-list__row__input-label">{placeholder}</span>
          <VoxnikUiInput
            {...inputProps}
            ref={input}
            value={text}
            onChange={setText}
            aria-label={placeholder}
            aria-required={required}
            aria-invalid={!!shownError}
            aria-describedby={shownError && id}
          />
        </>
      }
      subTitle={
        shownError && (
          <span id={id} role="alert">
            {shownError}
          </span>
        )
      }
      subTitleKind="error"
      right={
        (canClear || right) && (
          <>
            {canClear && <ClearButton onClick={clear} />}
            {right}
          </>
        )
      }
    />
  );
}
