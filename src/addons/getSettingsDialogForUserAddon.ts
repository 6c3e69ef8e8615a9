import { userAddons } from '@/shared/constants/addons';
import { loader } from '@/shell/loader';
import type { DialogOpener } from '@/ui/dialogs/createDialog';
import { lazyDialog } from '@/ui/dialogs/lazyDialog';
import type { UserAddon } from './getUserAddon';

const DefaultUserAddonSettingsDialog = lazyDialog(
  loader(() => import('./settings/DefaultUserAddonSettingsDialog')),
  module => module.DefaultUserAddonSettingsDialog,
);

const UserTagsSettingsDialog = lazyDialog(
  loader(() => import('./userTags/UserTagsSettingsDialog')),
  module => module.UserTagsSettingsDialog,
);

const dialogs: Partial<Record<UserAddon['id'], (addon: UserAddon) => DialogOpener>> = {
  [userAddons.USER_ASSIGNMENTS.id]: DefaultUserAddonSettingsDialog,
  [userAddons.USER_CALENDAR.id]: DefaultUserAddonSettingsDialog,
  [userAddons.USER_TAGS.id]: UserTagsSettingsDialog,
};

/** Null for an add-on that has none. */
export const getSettingsDialogForUserAddon = (addon: UserAddon): DialogOpener | null =>
  dialogs[addon.id]?.(addon) ?? null;
