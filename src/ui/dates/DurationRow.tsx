import type { ComponentChildren, Ref } from 'preact';
import { DURATION_UNITS, findDurationUnit, unitWord } from '@/localization/durationWords';
import { t } from '@/localization/t';
import { useDialog } from '../dialogs/useDialog';
import { VoxnikUiInput } from '../fields/VoxnikUiInput';
import { VoxnikUiListRow } from '../lists/VoxnikUiListRow';
import { WordChoice } from './WordChoice';
import { amountOf, type TypedDuration } from './typedDuration';

interface Props {
  label: string;
  value: TypedDuration;
  onChange(value: TypedDuration): void;
  autofocus?: boolean;
  inputRef?: Ref<HTMLInputElement>;
  /** A third column. */
  children?: ComponentChildren;
}

/** A whole number and a unit of time. Enter in the number submits the dialog. */
export function DurationRow({ label, value, onChange, autofocus, inputRef, children }: Props) {
  const dialog = useDialog();
  const wordOf = (unit: string) => unitWord(unit, Number(value.number) > 1 ? 2 : 1);
  const columns = [
    <VoxnikUiInput
      ref={inputRef}
      class="voxnik-field"
      inputMode="numeric"
      autocomplete="off"
      aria-label={label}
      aria-invalid={!amountOf(value)}
      placeholder={t('CONTROLS.DATE.DURATION_PLACEHOLDER')}
      autofocus={autofocus && { selectText: true }}
      value={value.number}
      onChange={number => onChange({ ...value, number })}
      onEnter={() => void dialog?.submit('submitShortcut')}
    />,
    <WordChoice
      title={t('REMINDERS.OFFSET_CONTROL.UNIT_PLACEHOLDER')}
      options={Object.values(DURATION_UNITS).map(({ value: id }) => ({ id, word: wordOf(id) }))}
      value={findDurationUnit(value.unit)?.value}
      onChange={unit => onChange({ ...value, unit })}
    />,
  ];
  return <VoxnikUiListRow class="voxnik-ui-duration-row" columns={children ? [...columns, children] : columns} />;
}
