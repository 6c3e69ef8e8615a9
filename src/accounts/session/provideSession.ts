import { isPublicSubdomain } from '@/platform/url/hosts';
import { globals } from '@/shell/globals';
import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { createSession } from './createSession';
import { storedTokens } from './storedTokens';

/** On these hosts a cookie may be another server's, or is not ours to use. */
const trustsCookie = () =>
  !globals.isMobileApp && !/^(localhost$|192\.168\.)/.test(location.hostname) && !isPublicSubdomain();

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
