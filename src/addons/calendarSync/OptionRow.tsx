import { t } from '@/localization/t';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

export interface Option {
  id: string;
  name: string;
  icon?: string;
  subTitle?: string;
  disabled?: boolean;
}

interface Props<Choice> {
  title: string;
  options: readonly Choice[];
  value: Choice | undefined;
  onChange(option: Choice): void;
}

/**
 * A row that shows what was chosen, and offers the others in a dropdown. Some of them are shown but cannot be chosen.
 */
export const OptionRow = <Choice extends Option>({ title, options, value, onChange }: Props<Choice>) => (
  <DialogToggle
    mode="dropdown"
    preferredDropdownPositionX="left"
    open={() =>
      VoxnikUiSelectDialog<Option>({
        title,
        options,
        key: 'id',
        displayKey: 'name',
        getIconClassNamesForOption: option => option.icon,
        getSubTitleForOption: option => option.subTitle,
        isOptionDisabled: option => !!option.disabled,
        initialOption: value,
      })
    }
    onResult={option => option && onChange(option as Choice)}
  >
    {toggle => (
      <VoxnikUiListRow
        {...toggle}
        title={title}
        right={<span voxnik-ui-dialog-toggle-anchor="">{value?.name ?? t('NO_SELECTION')}</span>}
        disclosure
      />
    )}
  </DialogToggle>
);
