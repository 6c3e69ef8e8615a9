import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

interface Props<Value> {
  /** Of the dropdown. */
  title: string;
  options: { value: Value; name: string }[];
  /** One that is no option shows as the first. */
  value: unknown;
  onChange(value: Value): void;
}

/** A row that names one of a few values, and offers the others. */
export function TermChoiceRow<Value>({ title, options, value, onChange }: Props<Value>) {
  const shown = options.find(option => option.value === value) ?? options[0]!;
  return (
    <DialogToggle
      mode="dropdown"
      open={() => VoxnikUiSelectDialog({ title, options, key: 'value', displayKey: 'name', initialOption: shown })}
      onResult={option => option && option.value !== value && onChange(option.value)}
    >
      {toggle => <VoxnikUiListRow {...toggle} title={shown.name} disclosure />}
    </DialogToggle>
  );
}
