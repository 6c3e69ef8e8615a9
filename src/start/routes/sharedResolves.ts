import { formerUser } from '@/accounts/session/formerUser';
import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import { AuthenticationService } from '@/shell/services';
import type { LaterPage } from '../createLaterPage';
import type { SharedResolves } from './createRouter';
import { removeLoadingScreen } from './showRouteOnBody';

const loadInstallDialog = loader(() => import('@/accounts/apps/InstallAppDialog'));

/** What an outside sign-in returns with must stay neither in the browser's history nor in sight. */
function takeAnswerOutOfAddress() {
  const address = location.href
    .replaceAll(/(?<=[?&])(token|ticket|nonce|errorCode)=[^&#]*&?/g, '')
    .replace(/[?&](#|$)/, '$1');
  history.replaceState(history.state, '', address);
}

/** What every route waits for: the user, their app, and the texts. */
export function sharedResolves(language: { translateReady(): Promise<unknown> }, laterPage: LaterPage): SharedResolves {
  const session = AuthenticationService();
  let installing: Promise<unknown> | undefined;

  async function ensureAppIsInstalled() {
    const { InstallAppDialog } = await loadInstallDialog();
    removeLoadingScreen();
    await (installing ??= InstallAppDialog().open());
  }

  return async ({ name, params }) => {
    if (name === 'login' && (params.token || params.errorCode)) takeAnswerOutOfAddress();
    if (!globalThis.indexedDB)
      return name === 'browserNotSupported' ? { user: null } : { redirectTo: 'browserNotSupported' };

    const user = await session.requestCurrentUser();
    await language.translateReady();
    if (user) {
      if (formerUser.isReplacedBy(user)) return { redirectTo: 'index' };
      await laterPage.start();
      if (!user.appInstances.some(({ appType }) => appType === globals.appType)) await ensureAppIsInstalled();
    }
    return { user };
  };
}
