import { addressOfSite } from '@/platform/url/hosts';
import { globals } from '@/shell/globals';
import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { createSession } from './createSession';
import { storedTokens } from './storedTokens';

const appsShareName = () =>
  addressOfSite(globals.appType === 'base' ? 'todos' : 'base')?.includes(`//${location.hostname}:`);

/**
 * False on local hosts, where the cookie may belong to another server. Two apps that share a host name use it anyway,
 * to stay in the same session.
 */
const trustsCookie = () =>
  !globals.isMobileApp && (appsShareName() || !/^(localhost$|192\.168\.)/.test(location.hostname));

/** Windows that share no data layer learn of each other's sign-ins by the cookie. */
async function recheckSession() {
  const token = trustsCookie() && storedTokens.cookie();
  if (token && token !== VoxnikStore().accessToken().get()) {
    await VoxnikStore().loginViaToken({ token }).catch(console.error);
  }
  await AuthenticationService().verifySession();
}

export function provideSession(scope: Scope): void {
  AuthenticationService.provide(() => createSession(scope));
  // A failure is reported by the first route, which asks again.
  AuthenticationService()
    .requestCurrentUser()
    .catch(() => {});
  scope.add(
    listen(document, 'visibilitychange', () => {
      if (!document.hidden) recheckSession().catch(console.error);
    }),
  );
}
