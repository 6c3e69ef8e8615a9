import { t } from '@/localization/t';
import { Button, type ButtonProps } from '../buttons/Button';
import { DialogToggle } from '../dialogs/DialogToggle';
import type { DialogToggleOptions } from '../dialogs/useDialogToggle';
import { countNewNotifications, type CountedNotifications } from '../notifications/countNewNotifications';
import { VoxnikUiNotificationBadge } from '../notifications/VoxnikUiNotificationBadge';
import { chooseMenuRow, hasMenuRow, menuRows, type MenuContext, type MenuRowName } from './menuRows';

interface Props<Name extends MenuRowName> extends Omit<ButtonProps, 'name' | 'onClick'> {
  name: Name;
  context: MenuContext<Name>;
  /** How its dialog opens, if it has one. */
  toggle?: Omit<DialogToggleOptions<unknown>, 'open'>;
  /** In place of the icon: the badge that counts these new notifications. */
  badge?: CountedNotifications;
}

/** A row of the table of menu rows as a button; nothing where that row is not offered. */
export function MenuButton<Name extends MenuRowName>({ name, context, toggle, badge, ...look }: Props<Name>) {
  if (!hasMenuRow(name, context)) return null;
  const { icon, text } = menuRows[name];
  const face = badge
    ? {
        class: 'voxnik-button--icon',
        'aria-description': String(countNewNotifications(badge) || ''),
        children: <VoxnikUiNotificationBadge {...badge} />,
      }
    : { icon };
  return (
    <DialogToggle {...toggle} open={() => chooseMenuRow(name, context)}>
      {props => <Button {...face} label={look.children ? undefined : t(text)} {...props} {...look} />}
    </DialogToggle>
  );
}
