import { t } from '@/localization/t';
import { DialogToggle } from '../dialogs/DialogToggle';
import type { DialogToggleOptions } from '../dialogs/useDialogToggle';
import { VoxnikUiListRow, type VoxnikUiListRowProps } from '../lists/VoxnikUiListRow';
import { chooseMenuRow, hasMenuRow, menuRows, type MenuContext, type MenuRowName } from './menuRows';

interface Props<Name extends MenuRowName> extends Omit<VoxnikUiListRowProps, 'name' | 'onClick'> {
  name: Name;
  context: MenuContext<Name>;
  /** How its dialog opens, if it has one. */
  toggle?: Omit<DialogToggleOptions<unknown>, 'open'>;
}

/** A row of the table of menu rows; nothing where that row is not offered. */
export function MenuRow<Name extends MenuRowName>({ name, context, toggle, ...look }: Props<Name>) {
  if (!hasMenuRow(name, context)) return null;
  const { icon, text } = menuRows[name];
  return (
    <DialogToggle {...toggle} open={() => chooseMenuRow(name, context)}>
      {props => <VoxnikUiListRow icon={icon} title={t(text)} {...props} {...look} />}
    </DialogToggle>
  );
}
