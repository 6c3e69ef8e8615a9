import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

interface Props<Value> {
  /** The title of the dropdown. */
  title: string;
  options: { value: Value; name: string }[];
  /** If it is not among the options, the first one is shown. */
  value: unknown;
  onChange(value: Value): void;
}

/** A row that shows the chosen option, and opens a list of all. */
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
