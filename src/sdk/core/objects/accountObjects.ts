import { VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import type { UserSettings } from '@/shared/records/user';
import { build, builders } from './builders';
import { userSettingsBaseFor, type Began } from './edits';
import { governingAccess, permissionChecks, type AccessTarget } from './permissionChecks';
import type { Reads } from './Reads';

function createAccessToken({ loaders, makeSubscribe }: Reads) {
  const { load } = loaders('ACCESS_TOKEN', {}, 'load');
  const subscribe = makeSubscribe('ACCESS_TOKEN', {}, event => event.token);
  let token: string | null | undefined;

  subscribe(published => (token = published));
  load().then(
    stored => {
      if (token === undefined) token = stored;
    },
    () => {},
  );

  const getBearer = () => (token ? `Bearer ${token}` : null);
  return {
    load,
    subscribe,
    get: () => token ?? null,
    getBearer,
    getAuthorizationHeader(): { authorization?: string } {
      const authorization = getBearer();
      return authorization ? { authorization } : {};
    },
  };
}

/** The signed-in user, with token, accesses and permissions. */
export function accountObjects(reads: Reads) {
  const { loaders, makeSubscribe } = reads;
  const accessToken = createAccessToken(reads);

  const accesses = {
    ...loaders('ACCESSES', {}, 'load'),
    subscribe: makeSubscribe('ACCESSES', {}, (): void => {}),
  };

  const currentUser = {
    ...loaders(
      'CURRENT_USER',
      {},
      'load',
      'reload',
      'loadMatchingAccesses',
      'loadNewsletterStatus',
      'loadUserCalendarView',
      'loadUserTagsView',
      'loadUserAssignmentsView',
      'loadActivities',
    ),
    loadBackgrounds: loaders('BACKGROUNDS', {}, 'loadForMe').loadForMe,
    subscribe: makeSubscribe('CURRENT_USER', {}, event => event.user),
    /** A map among the changes needs `from`, the settings as they were, to merge by its own keys. */
    updateSettings: (changes: UserSettings, began?: Began<UserSettings>) =>
      build(
        'UPDATE_USER_SETTINGS',
        {},
        began ? { ...changes, mergeBase: userSettingsBaseFor(changes, began.from) } : changes,
      ),
    ...builders(
      {},
      {
        installApp: 'INSTALL_APP',
        uninstallApp: 'UNINSTALL_APP',
        update: 'UPDATE_CURRENT_USER',
        updateBackground: 'UPDATE_CURRENT_USER_BACKGROUND',
        delete: 'DELETE_CURRENT_USER',
        createEmail: 'CREATE_EMAIL',
        deprecateEmail: 'DEPRECATE_EMAIL',
        changeApiKey: 'CHANGE_API_KEY',
        finish2FASetup: 'FINISH_2FA_SETUP',
        disable2FA: 'DISABLE_2FA',
        deprecateProvider: 'DEPRECATE_PROVIDER',
        resetOnboarding: 'RESET_ONBOARDING',
        acceptPrivacyPolicy: 'ACCEPT_PRIVACY_POLICY',
      },
    ),
    ...permissionChecks(accesses.load, [accesses.subscribe, accessToken.subscribe]),
  };

  return {
    accessToken: () => accessToken,
    accesses: () => accesses,
    currentUser: () => currentUser,
    access: (target: AccessTarget) => ({
      async load() {
        const access = governingAccess(await accesses.load(), target);
        if (!access) throw VoxnikErrorCodes.NOT_FOUND;
        return access;
      },
    }),
  };
}
