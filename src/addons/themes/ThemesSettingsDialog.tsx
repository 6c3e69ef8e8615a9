import { VoxnikSelectTheme } from '@/lists/backgrounds/pickers/VoxnikSelectTheme';
import { createDialog } from '@/ui/dialogs/createDialog';
import type { ListAddonInput } from '../getSettingsDialogForListAddon';
import { AddonSettingsFrame, settingsDialogOptions } from '../settings/AddonSettingsFrame';
import { disableListAddon } from '../settings/listAddonSettings';

/** A background that every member sees. Each choice is saved at once. */
export const ThemesSettingsDialog = ({ list, addon }: ListAddonInput) =>
  createDialog({
    ...settingsDialogOptions(addon),
    isForm: false,
    body: ({ dialog }) => (
      <AddonSettingsFrame
        addon={addon}
        list={list}
        dialog={dialog}
        submitButton={null}
        onRemove={() => disableListAddon(list, addon)}
        removesAtOnce
      >
        <VoxnikSelectTheme list={list} />
      </AddonSettingsFrame>
    ),
  });
