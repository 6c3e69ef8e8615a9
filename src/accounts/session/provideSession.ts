import { globals } from '@/shell/globals';
import { listen } from '@/shell/dom/listen';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { createSession } from './createSession';
import { hasTextDrafts } from './hasTextDrafts';
import { storedTokens } from './storedTokens';

/** Windows that share no data layer learn of each other's sign-ins by the cookie. */
async function recheckSession() {
  const token = !globals.isMobileApp && storedTokens.cookie();
  if (token && token !== VoxnikStore().accessToken().get()) {
    await VoxnikStore().loginViaToken({ token, hasTextDrafts: hasTextDrafts() }).catch(console.error);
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
