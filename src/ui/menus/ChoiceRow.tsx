import { t } from '@/localization/t';
import { DialogToggle } from '../dialogs/DialogToggle';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '../lists/VoxnikUiListRow';
import { VoxnikUiSelectDialog } from './VoxnikUiSelectDialog';

export interface Choice<Value> {
  value: Value;
  displayString: string;
}

interface Props<Value> extends Pick<VoxnikUiListRowProps, 'icon' | 'multiline' | 'disabled'> {
  title: string;
  /** The dropdown's title, where it differs from the row's. */
  dialogTitle?: string;
  options: Choice<Value>[];
  /** One icon, shown before every option. */
  optionIcon?: string;
  value: Value | undefined;
  /** Called only for another value than the present one. */
  onChange(value: Value): unknown;
  /** Offers the empty choice. Without it, a value that is no option shows as the first one. */
  onClear?(): unknown;
}

/** A row of settings that shows one choice, and offers the others in a dropdown. */
export function ChoiceRow<Value>({ dialogTitle, options, optionIcon, ...props }: Props<Value>) {
  const { value, onChange, onClear, ...row } = props;
  const selected = options.find(option => option.value === value) ?? (onClear ? null : options[0]);
  const open = () =>
    VoxnikUiSelectDialog({
      title: dialogTitle ?? row.title,
      options,
      key: 'value',
      displayKey: 'displayString',
      getIconClassNamesForOption: () => optionIcon,
      initialOption: selected,
      nullable: !!onClear,
    });
  return (
    <DialogToggle
      mode="dropdown"
      disabled={row.disabled}
      preferredDropdownPositionX="left"
      open={open}
      onResult={option => (option ? option.value === value || onChange(option.value) : onClear?.())}
    >
      {toggle => (
        <VoxnikUiListRow
          {...toggle}
          {...row}
          right={<span voxnik-ui-dialog-toggle-anchor="">{selected?.displayString ?? t('NO_SELECTION')}</span>}
          disclosure
        />
      )}
    </DialogToggle>
  );
}
