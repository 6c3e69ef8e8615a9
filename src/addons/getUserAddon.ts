import { userAddons } from '@/shared/constants/addons';
import { AuthenticationService } from '@/shell/services';

type UserAddonType = (typeof userAddons)[keyof typeof userAddons];

export type UserAddon = UserAddonType & { available: boolean; enabled: boolean };

/** An add-on as it stands for the user right now. Called in markup, it follows the user. */
export function getUserAddon(id: UserAddonType['id']): UserAddon {
  const type = Object.values(userAddons).find(each => each.id === id);
  if (!type) throw new Error('User add-on not supported');
  const session = AuthenticationService();
  const enabled =
    type === userAddons.TWO_FACTOR_AUTHENTICATION
      ? session.currentUser$.getValue()?.isTwoFactorAuthenticationEnabled === true
      : session.getUserSettings()[type.key] != null;
  return { ...type, available: true, enabled };
}

const { RECENT_LISTS, USER_CALENDAR, USER_TAGS, USER_ASSIGNMENTS } = userAddons;

/** In the order of the screen. Two-factor sign-in has its place in the profile. */
export const getUserAddons = (): UserAddon[] =>
  [RECENT_LISTS, USER_CALENDAR, USER_TAGS, USER_ASSIGNMENTS].map(({ id }) => getUserAddon(id));
