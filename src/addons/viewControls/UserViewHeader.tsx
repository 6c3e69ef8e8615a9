import type { ComponentChildren } from 'preact';
import { Button } from '@/ui/buttons/Button';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import { getSettingsDialogForUserAddon } from '../getSettingsDialogForUserAddon';
import { getUserAddon, type UserAddon } from '../getUserAddon';
import './viewControls.css';

/** The heading of a personal view in the bar. It opens the settings of the view's add-on. */
export function UserViewHeader({ addonId, children }: { addonId: UserAddon['id']; children: ComponentChildren }) {
  return (
    <h1 class="voxnik-user-view-header">
      <DialogToggle mode="dropdown" open={() => getSettingsDialogForUserAddon(getUserAddon(addonId))}>
        {toggle => <Button {...toggle}>{children}</Button>}
      </DialogToggle>
    </h1>
  );
}
