import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
import type { ToggleProps } from '@/ui/dialogs/useDialogToggle';
import { VoxnikUiList } from '@/ui/lists/VoxnikUiList';
import { VoxnikUiListRow } from '@/ui/lists/VoxnikUiListRow';
import { VoxnikUiListSection } from '@/ui/lists/VoxnikUiListSection';
import { AddonIcon } from '../AddonIcon';
import type { ListAddon } from '../getListAddon';
import type { UserAddon } from '../getUserAddon';

interface Props<Addon> {
  dialog: DialogHandle;
  addons: Addon[];
  getSettingsDialog(addon: Addon): DialogOpener<unknown> | null;
}

/**
 * One that is on leads to its settings, as the next page. One that is off is added in a dialog of its own. That stays open
 * when the add-on changes its state, since both are opened by the same toggle.
 */
export function AddonRows<Addon extends ListAddon | UserAddon>({ dialog, addons, getSettingsDialog }: Props<Addon>) {
  function row(addon: Addon, toggle: ToggleProps) {
    const look = {
      left: <AddonIcon addon={addon} />,
      title: t(addon.name),
      subTitle: t(addon.description),
      multiline: true,
    };
    if (!addon.available) return <VoxnikUiListRow {...look} disabled right={t('ADD_ONS.COMING_SOON')} />;
    if (addon.enabled) return <VoxnikUiListRow {...toggle} {...look} disclosure />;
    const label = `${t('BUTTONS.ADD')}: ${t(addon.name)}`;
    const add = (
      <Button {...toggle} kind="primary" size="small" aria-label={label}>
        {t('BUTTONS.ADD')}
      </Button>
    );
    return <VoxnikUiListRow {...look} right={add} />;
  }

  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          {addons.map(addon => (
            <DialogToggle
              key={addon.id}
              containerKey={addon.enabled ? dialog.containerKey : undefined}
              open={() => getSettingsDialog(addon)}
            >
              {toggle => row(addon, toggle)}
            </DialogToggle>
          ))}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}
