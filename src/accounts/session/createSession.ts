import { delay } from 'es-toolkit';
import { WAITING_FILES_KEY } from '@/platform/phone/waitingFilesKey';
import type { CommandParams } from '@/sdk/core/protocol/commands';
import { bearer } from '@/sdk/core/server/createRestClient';
import { isError, VoxnikErrorCodes } from '@/shared/constants/errorCodes';
import { deviceTimezone, isTimezone } from '@/shared/dates/zonedTime';
import type { User, UserSettings } from '@/shared/records/user';
import type { BodyOf } from '@/shared/requests/requests';
import { getUserSettingsForAppWithDefaults } from '@/shared/settings/settingsWithDefaults';
import { localStore } from '@/shell/device/storage';
import { globals } from '@/shell/globals';
import type { Scope } from '@/shell/Scope';
import {
  ApiRestClient,
  RouterService,
  UserProfileDialog,
  VoxnikDesktopService,
  VoxnikHistoryService,
  VoxnikMobilePushNotificationService,
  VoxnikStore,
} from '@/shell/services';
import { track } from '@/shell/track';
import { openOneAtATime } from '@/ui/dialogs/openOneAtATime';
import type { ProfileTab } from '../VoxnikProfileTabs';
import { hasTextDrafts } from './hasTextDrafts';
import { trackUser } from './trackUser';
import { withConsent } from './withConsent';

export interface Credentials {
  emailOrUsername: string;
  password: string;
}

/** Where to go after a sign-in. Without it the person returns to the screen that they came from. */
type WayOn = { nextState?: string };

/** What this window has just ended to write is about to be saved. */
async function waitForTextDrafts() {
  const end = Date.now() + 1000;
  while (hasTextDrafts() && Date.now() < end) await delay(50);
}

/** The one place where screens learn who is signed in, and change it. */
export function createSession(scope: Scope) {
  const voxnik = VoxnikStore();
  const { user$, userScope, signIn, signOut, changeSession, requestCurrentUser, verifySession } = trackUser(scope);
  const guestSettings: UserSettings = getUserSettingsForAppWithDefaults({ appType: globals.appType });
  const openProfile = openOneAtATime();

  scope.add(
    user$.stream(user => {
      document.body.classList.toggle('voxnik-is-user', !!user);
      document.body.classList.toggle('voxnik-is-guest', !user);
    }),
  );

  function requireUser(): User {
    const user = user$.getValue();
    if (!user) throw VoxnikErrorCodes.GUEST;
    return user;
  }

  function onAfterLogin({ nextState }: WayOn = {}): void {
    track('login');
    const options = { location: 'replace' } as const;
    // The name may come from a link, so it may be wrong.
    if (nextState && RouterService().has(nextState)) void RouterService().go(nextState, {}, options);
    else VoxnikHistoryService().goBackToLastState({ stateFnOptions: options });
  }

  const loginWithToken = (token: string) =>
    signIn(() => withConsent(consent => voxnik.loginViaToken({ token, ...consent }))).catch(async error => {
      // Otherwise the session that the person has declined would live on in the browser's cookie.
      if (isError(error, 'UNSENT_CHANGES'))
        await ApiRestClient()('POST auth/logout', { headers: { authorization: bearer(token) } }).catch(() => {});
      throw error;
    });

  return {
    /** Null for a guest. After this page's own sign-out it keeps the user: the caller leaves the page. */
    currentUser$: user$.readOnly(),
    /** Ends with the session. For what goes on by itself in the user's name. */
    userScope,
    onChange: (callback: () => void) => user$.onChange(() => callback()),
    requestCurrentUser,
    /** For screens that only a signed-in person reaches. */
    requireUser,
    isGuest: () => !user$.getValue(),
    verifySession,
    onAfterLogin,
    loginWithToken,

    async login({ emailOrUsername, password, nextState }: Credentials & WayOn): Promise<void> {
      await signIn(async () => {
        const { user } = await withConsent(consent => voxnik.login({ emailOrUsername, password, ...consent }));
        return user;
      });
      onAfterLogin({ nextState });
    },

    /** Signs nobody in. */
    async register(account: CommandParams<'register'>) {
      const user = await voxnik.register({ timezone: deviceTimezone(), passedUrlParams: {}, ...account });
      track('register');
      track('alias', { id: user.id });
      return user;
    },

    async logout({
      iframesource = RouterService().params().iframesource as string | undefined,
      reloadOnSuccess = false,
    } = {}) {
      track('logout');
      // So that the server sends this phone no more pushes.
      const device =
        VoxnikMobilePushNotificationService.isProvided() && VoxnikMobilePushNotificationService().getDevice();
      await waitForTextDrafts();
      await signOut(() =>
        withConsent(async consent => {
          // The data layer does not know of the phone's pictures, which would be lost with the rest.
          if (!consent.discardUnsentChanges && localStore.getItem(WAITING_FILES_KEY))
            throw VoxnikErrorCodes.UNSENT_CHANGES;
          return changeSession(() => voxnik.logout({ iframesource, ...device, ...consent }));
        }),
      );
      if (reloadOnSuccess) location.reload();
      else if (VoxnikDesktopService.isProvided()) {
        VoxnikDesktopService().closeOtherWindows();
        await VoxnikDesktopService().clearStorageData().catch(console.error);
      }
    },

    /** For a change that ends the session as a side effect, such as deleting the account. No alert follows it. */
    endSessionBy: (change: () => Promise<unknown>) => signOut(() => changeSession(change)),

    /** A guest is signed in if the server offers it. */
    async verifyEmail({ emailAllId, timestamp, hash }: CommandParams<'verifyEmail'>): Promise<User> {
      const { user, token } = await voxnik.verifyEmail({ emailAllId, timestamp, hash });
      return token && !user$.getValue() ? loginWithToken(token) : user;
    },

    /** The server ends every session of the user, and begins a new one for this device. */
    changePassword: (body: BodyOf<'PUT users/me/changePassword'>) =>
      changeSession(async () => loginWithToken((await ApiRestClient()('PUT users/me/changePassword', { body })).token)),

    async changeConnectors(changes: User['tokens']) {
      const show = (tokens: User['tokens']) => user$.setValue({ ...requireUser(), tokens });
      const before = requireUser().tokens;
      show({ ...before, ...changes });
      try {
        const tokens = await ApiRestClient()('PUT users/me/tokens', { body: changes });
        show(tokens);
        // Signing in with the new token makes the data layer fetch the user again. Its next change would otherwise
        // bring the old tokens back.
        await voxnik.loginViaToken({ token: voxnik.accessToken().get()! }).catch(console.warn);
        return tokens;
      } catch (error) {
        show(before);
        throw error;
      }
    },

    openProfileDialog: (input: { initialTab?: ProfileTab } = {}) => openProfile(UserProfileDialog()(input)),

    /** The user's settings with the app's defaults; for a guest the defaults alone. */
    getUserSettings: (): UserSettings => user$.getValue()?.settings ?? guestSettings,

    async updateUserSettings(changes: Partial<UserSettings>): Promise<unknown> {
      const { settings } = requireUser();
      return voxnik.dispatch(voxnik.currentUser().updateSettings(changes, { from: settings }));
    },

    getTimezone: (): string => user$.getValue()?.timezone || deviceTimezone(),

    /** Without a known zone it takes the device's. */
    async setTimezone(name?: string): Promise<User> {
      const zone = name && isTimezone(name) ? name : deviceTimezone();
      const user = requireUser();
      return zone === user.timezone ? user : voxnik.changeTimezone(zone);
    },
  };
}

export type Session = ReturnType<typeof createSession>;
