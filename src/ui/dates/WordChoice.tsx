import { DialogToggle } from '../dialogs/DialogToggle';
import { Icon } from '../icons/Icon';
import { VoxnikUiSelectDialog } from '../menus/VoxnikUiSelectDialog';
import './dates.css';

type Option<Id> = { id: Id; word: string };

interface Props<Id> {
  title: string;
  options: Option<Id>[];
  value: Id | undefined;
  /** Not called when the same word is chosen again. */
  onChange(id: Id): void;
}

/** One word of a phrase, which looks like the field beside it and opens the list of the others. */
export function WordChoice<Id extends string>({ title, options, value, onChange }: Props<Id>) {
  const chosen = options.find(({ id }) => id === value);
  const open = () =>
    VoxnikUiSelectDialog<Option<Id>>({ title, options, key: 'id', displayKey: 'word', initialOption: chosen });
  return (
    <DialogToggle mode="dropdown" open={open} onResult={option => option && option.id !== value && onChange(option.id)}>
      {toggle => (
        <button {...toggle} type="button" class="voxnik-field voxnik-ui-word-choice" title={title}>
          <span class="voxnik-one-line-ellipsis">{chosen?.word ?? title}</span>
          <Icon name="vx vx-arrow-open" />
        </button>
      )}
    </DialogToggle>
  );
}
