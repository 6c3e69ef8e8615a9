import type { Scope } from '@/shell/Scope';
import { RouterService } from '@/shell/services';
import type { Destination, GoOptions, Route, RouteParams } from './State';

const home: Destination = { name: 'index', params: {} };

/** Screens that make sense only once. */
const neverReturnedTo =
  /^(passwordreset.*|organizationInvite|desktopApp.*|mobileAppLandingPage|login|ssoLogin|logout|register|verifyEmail|accountHasBeenDeleted)$/;

/** Remembers the screen to return to after a sign-in: the one left last, or the one that could not be opened. */
export function createRouteHistory(scope: Scope) {
  const router = RouterService();
  let last = home;

  function setLastState(name: Route['name'], params: RouteParams = {}): void {
    // The way from the login to the registration and back must not lose it.
    if (name && !neverReturnedTo.test(name)) last = { name, params };
  }

  scope.add(router.route$.onChange((_, left) => setLastState(left.name, left.params)));
  scope.add(router.onFailure(({ change: { to } }) => setLastState(to.name, to.params)));

  return {
    setLastState,
    getLastState: () => last.name,
    getLastStateParams: () => last.params,

    goBackToLastState({ forceReload = false, stateFnOptions = {} as GoOptions } = {}): void {
      if (forceReload) location.assign(router.href(last.name, last.params));
      else void router.go(last.name, last.params, stateFnOptions);
    },
  };
}

export type RouteHistory = ReturnType<typeof createRouteHistory>;
