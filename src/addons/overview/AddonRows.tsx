import { t } from '@/localization/t';
import { Button } from '@/ui/buttons/Button';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { DialogContent } from '@/ui/dialogs/DialogContent';
import type { DialogHandle } from '@/ui/dialogs/DialogHandle';
import { DialogToggle } from '@/ui/dialogs/DialogToggle';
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

/** One that is on leads to its settings, as the next page. One that is off is added in a dialog of its own. */
export function AddonRows<Addon extends ListAddon | UserAddon>({ dialog, addons, getSettingsDialog }: Props<Addon>) {
  const rowOf = (addon: Addon) => ({
    left: <AddonIcon addon={addon} />,
    title: t(addon.name),
    subTitle: t(addon.description),
    multiline: true,
  });
  const open = (addon: Addon) => () => getSettingsDialog(addon);
  return (
    <DialogContent>
      <VoxnikUiList>
        <VoxnikUiListSection>
          {addons.map(addon => {
            if (!addon.available)
              return <VoxnikUiListRow key={addon.id} {...rowOf(addon)} disabled right={t('ADD_ONS.COMING_SOON')} />;
            if (addon.enabled)
              return (
                <DialogToggle key={addon.id} containerKey={dialog.containerKey} open={open(addon)}>
                  {toggle => <VoxnikUiListRow {...toggle} {...rowOf(addon)} disclosure />}
                </DialogToggle>
              );
            const add = (
              <DialogToggle open={open(addon)}>
                {toggle => (
                  <Button {...toggle} kind="primary" size="small" aria-label={`${t('BUTTONS.ADD')}: ${t(addon.name)}`}>
                    {t('BUTTONS.ADD')}
                  </Button>
                )}
              </DialogToggle>
            );
            return <VoxnikUiListRow key={addon.id} {...rowOf(addon)} right={add} />;
          })}
        </VoxnikUiListSection>
      </VoxnikUiList>
    </DialogContent>
  );
}
