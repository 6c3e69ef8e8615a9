import { useLayoutEffect, useState } from 'preact/hooks';
import { formatSettings } from '@/localization/formatSettings';
import { t } from '@/localization/t';
import { decimalFormats } from '@/shared/constants/formats';
import { getDecimalPattern, parseNumberFromInput } from '@/shared/numbers/numberText';
import type { ElementData } from '@/shared/records/element';
import { ClearButton } from '@/ui/fields/ClearButton';
import { VoxnikUiInput } from '@/ui/fields/VoxnikUiInput';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';

interface Props {
  label: string;
  value: number | null;
  /** Null for an empty field, NaN for a text that is no number. */
  onChange(value: number | null): void;
  /** The settings of the field for which the number is meant. For a field of integers, the fraction is cut off. */
  elementData?: ElementData;
  autofocus?: boolean;
  onEnter?(): void;
}

/** A number, typed in the user's notation. */
export function NumberRow({ label, value, onChange, elementData = {}, autofocus, onEnter }: Props) {
  const { decimalFormat } = formatSettings();
  const written = String(value ?? '').replace('.', decimalFormat === decimalFormats.DECIMAL_COMMA ? ',' : '.');
  const [text, setText] = useState(written);

  function read(typed: string) {
    const numberInput = typed.trim();
    if (numberInput === '') return null;
    if (!getDecimalPattern().test(numberInput)) return NaN;
    return parseNumberFromInput({ decimalFormat, numberInput, listElement: { elementData } }) ?? NaN;
  }
  function type(typed: string) {
    setText(typed);
    onChange(read(typed));
  }
  // The text is replaced only when the value was changed elsewhere. Otherwise "1." would turn into "1" while the person
  // is typing.
  useLayoutEffect(() => void (Object.is(read(text), value) || setText(written)), [value]);

  const isInvalid = Number.isNaN(read(text));
  return (
    <VoxnikUiListRow
      tag="label"
      title={
        <VoxnikUiInput
          aria-label={label}
          aria-invalid={isInvalid}
          placeholder={t('CONTROLS.NUMBER.ENTER_A_NUMBER')}
          autocomplete="off"
          enterkeyhint="done"
          autofocus={autofocus}
          value={text}
          onChange={type}
          onEnter={onEnter && (() => isInvalid || onEnter())}
        />
      }
      subTitle={isInvalid && <span role="alert">{t('CONTROLS.NUMBER.INVALID_NUMBER')}</span>}
      subTitleKind="error"
      right={text !== '' && <ClearButton onClick={() => type('')} />}
      rightOnHover
    />
  );
}
