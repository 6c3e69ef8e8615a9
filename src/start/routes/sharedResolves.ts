import { globals } from '@/shell/globals';
import { loader } from '@/shell/loader';
import { AuthenticationService } from '@/shell/services';
import type { LaterPage } from '../createLaterPage';
import type { SharedResolves } from './createRouter';
import { removeLoadingScreen } from './showRouteOnBody';

const loadInstallDialog = loader(() => import('./dialogs/InstallAppDialog'));

/** A sign-in link's token must stay neither in the browser's history nor in sight. */
function takeTokenOutOfAddress() {
  const address = location.href.replace(
    /([?&])token=[^&#]*(&?)/,
    (_, before: string, after: string) => after && before,
  );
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
    if (name === 'login' && params.token) takeTokenOutOfAddress();
    if (!globalThis.indexedDB)
      return name === 'browserNotSupported' ? { user: null } : { redirectTo: 'browserNotSupported' };

    const user = await session.requestCurrentUser();
    await language.translateReady();
    if (user) {
      await laterPage.start();
      if (!user.appInstances.some(({ appType }) => appType === globals.appType)) await ensureAppIsInstalled();
    }
    return { user };
  };
}
