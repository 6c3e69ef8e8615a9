import { addressOfSite } from '@/platform/url/hosts';
import { globals } from '@/shell/globals';
import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { createSession } from './createSession';
import { storedTokens } from './storedTokens';

const appsShareName = () =>
  addressOfSite(globals.appType === 'base' ? 'todos' : 'base')?.includes(`//${location.hostname}:`);

/** On these hosts a cookie may be another server's. Two apps under one name keep to one session by it all the same. */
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
  // The first route asks too, and reports a failure.
  AuthenticationService()
    .requestCurrentUser()
    .catch(() => {});
  scope.add(
    listen(document, 'visibilitychange', () => {
      if (!document.hidden) recheckSession().catch(console.error);
    }),
  );
}
