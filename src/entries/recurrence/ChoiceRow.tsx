import { useDialogToggle } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiSelectDialog } from '@/ui/menus/VoxnikUiSelectDialog';

type Option<Id> = { id: Id; word: string };

interface Props<Id> {
  title: string;
  options: Option<NoInfer<Id>>[];
  value: Id;
  onChange(id: Id): void;
}

/** A row that shows one choice below its title, and opens the list of the others. */
export function ChoiceRow<Id extends string | number>({ title, options, value, onChange }: Props<Id>) {
  const initialOption = options.find(({ id }) => id === value);
  const toggle = useDialogToggle({
    mode: 'dropdown',
    open: () => VoxnikUiSelectDialog<Option<Id>>({ title, options, key: 'id', displayKey: 'word', initialOption }),
    onResult: option => option && onChange(option.id),
  });
  return <VoxnikUiListRow {...toggle.props} superTitle={title} title={initialOption?.word} disclosure />;
}
