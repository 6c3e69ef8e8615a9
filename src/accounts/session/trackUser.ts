import { isEqual } from 'es-toolkit';
import { forgetOpener } from '@/platform/url/openInApp';
import { underWebLock } from '@/sdk/core/store/underWebLock';
import { isError } from '@/shared/constants/errorCodes';
import { isSharedHost } from '@/shared/constants/sites';
import type { User } from '@/shared/records/user';
import { listen } from '@/shell/dom/listen';
import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { ApiRestClient, RouterService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { openNoMoreDialogs } from '@/ui/dialogs/createDialog';
import { concealPage } from './concealPage';
import { findStoredUser } from './findStoredUser';
import { formerUser } from './formerUser';
import { sessionAlerts, type SessionAlert } from './sessionAlerts';
import { storedTokens } from './storedTokens';

/** Without locks nobody waits. */
const underSessionLock = <Result>(mode: LockMode, work: () => Promise<Result>): Promise<Result> =>
  underWebLock('voxnik-session-change', mode, work);

/**
 * Who is signed in. A page has at most one user in its life: when the session changes in a way that the page has not
 * asked for, the person is told and the page starts anew. Nothing here drops data; the data layer does that itself
 * when one user follows another.
 */
export function trackUser(scope: Scope) {
  const voxnik = VoxnikStore();
  const user$ = new ObservableValue<User | null>(null);
  let lookup: Promise<unknown> | undefined;
  let ownChanges = 0;
  const userScope = scope.child();

  /** While `change` runs, the users that the data layer publishes are ignored: only the result of `change` counts. */
  async function asOwnChange<Result>(change: () => Promise<Result>): Promise<Result> {
    ownChanges++;
    try {
      return await change();
    } finally {
      ownChanges--;
    }
  }

  const signIn = <Found extends User | null>(find: () => Promise<Found>) =>
    asOwnChange(async () => {
      const user = await find();
      user$.setValue(user);
      return user;
    });

  function end(alert: SessionAlert) {
    if (userScope.isDestroyed) return;
    userScope.destroy();
    const user = user$.getValue();
    const remember = () => user && formerUser.remember(user);
    remember();
    // By then somebody else may have signed in beside it, which empties the store of this window too.
    scope.add(listen(window, 'pagehide', remember));
    const restart = () => location.reload();
    // A screen that is still loading would otherwise cover the notice.
    RouterService()
      .settled()
      .then(() => {
        if (user) concealPage();
        const answer = VoxnikConfirmService().alert(alert);
        openNoMoreDialogs();
        return answer;
      })
      .then(restart, restart);
  }

  scope.add(voxnik.accessToken().subscribe(storedTokens.mirror));
  scope.add(
    voxnik.currentUser().subscribe(async published => {
      if (ownChanges || userScope.isDestroyed) return;
      // When one user follows another, there is no user for a moment, but already a token. That is no sign-out.
      if (!published && (await voxnik.accessToken().load().catch(console.error))) return;
      const held = user$.getValue();
      // After a refused token the user stays stored, because of the unsent changes. Without a token, nobody counts as
      // signed in.
      const next = voxnik.accessToken().get() ? published : null;
      if (held?.id !== next?.id) end(sessionAlerts.changed(held, next));
      else if (next) user$.setValue(next);
    }),
  );

  return {
    user$,
    userScope,
    signIn,

    /**
     * For a request that ends the session on the server. Until what follows is stored, a new session or none, other
     * windows don't tell that theirs was refused.
     */
    changeSession: <Result>(change: () => Promise<Result>) => asOwnChange(() => underSessionLock('exclusive', change)),

    async signOut(change: () => Promise<unknown>): Promise<void> {
      await asOwnChange(change);
      if (user$.getValue()) userScope.destroy();
    },

    /** The stored tokens are tried once; a failed look is repeated by the next call. */
    async requestCurrentUser(): Promise<User | null> {
      await (lookup ??= signIn(findStoredUser).then(forgetOpener, (error: unknown) => {
        lookup = undefined;
        throw error;
      }));
      return user$.getValue();
    },

    /**
     * Only the server's refusal ends a session: without an answer everything stays as it is. The answer also shows
     * whether another device has changed the user, whom no push carries. Where another program or our other app may
     * have replaced the cookie, it also brings back this session's, by which files are opened.
     */
    async verifySession(): Promise<void> {
      if (!user$.getValue() || ownChanges || userScope.isDestroyed) return;
      const token = voxnik.accessToken().get();
      const setCookie = isSharedHost(new URL(globals.serverUrl).host);
      const isRefused = await ApiRestClient()('GET auth/currentuser', { query: { setCookie } }).then(
        user => {
          if (user && !isEqual(user, user$.getValue())) voxnik.currentUser().reload().catch(console.warn);
          return !user;
        },
        (error: unknown) => isError(error, 'NO_SESSION'),
      );
      if (!isRefused) return;
      // Another window may be about to bring a new session, or to sign out.
      await underSessionLock('shared', async () => {});
      // Loaded from the data layer, which may have a newer token that it has not published yet.
      if (token !== (await voxnik.accessToken().load()) || ownChanges) return;
      end(sessionAlerts.refused());
      // Without one there is nothing to clear but what the next person brings meanwhile.
      if (!token) return;
      storedTokens.forget(token);
      await voxnik.clearAccessToken();
    },
  };
}
