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

const RecentListsSettingsDialog = lazyDialog(
  loader(() => import('./recentLists/RecentListsSettingsDialog')),
  module => module.RecentListsSettingsDialog,
);

const TwoFactorAuthenticationDialog = lazyDialog(
  loader(() => import('@/accounts/twoFactor/TwoFactorAuthenticationDialog')),
  module => module.TwoFactorAuthenticationDialog,
);

const dialogs: Partial<Record<UserAddon['id'], (addon: UserAddon) => DialogOpener>> = {
  [userAddons.RECENT_LISTS.id]: RecentListsSettingsDialog,
  [userAddons.USER_ASSIGNMENTS.id]: DefaultUserAddonSettingsDialog,
  [userAddons.USER_CALENDAR.id]: DefaultUserAddonSettingsDialog,
  [userAddons.USER_TAGS.id]: UserTagsSettingsDialog,
  [userAddons.TWO_FACTOR_AUTHENTICATION.id]: () => TwoFactorAuthenticationDialog(),
};

/** Null for an add-on that has none. */
export const getSettingsDialogForUserAddon = (addon: UserAddon): DialogOpener | null =>
  dialogs[addon.id]?.(addon) ?? null;
