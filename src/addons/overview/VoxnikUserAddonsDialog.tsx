import { t } from '@/localization/t';
import { createDialog } from '@/ui/dialogs/createDialog';
import { getSettingsDialogForUserAddon } from '../getSettingsDialogForUserAddon';
import { getUserAddons } from '../getUserAddon';
import { AddonRows } from './AddonRows';

/** What a person can switch on for themselves. */
export const VoxnikUserAddonsDialog = () =>
  createDialog({
    title: t('PROFILE.TABS.ADD_ONS'),
    isForm: false,
    body: ({ dialog }) => (
      <AddonRows dialog={dialog} addons={getUserAddons()} getSettingsDialog={getSettingsDialogForUserAddon} />
    ),
  });
