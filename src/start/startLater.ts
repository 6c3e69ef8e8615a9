import { startUserSession } from '@/accounts/session/startUserSession';
import { listenForGlobalShortcuts } from '@/shell/input/listenForGlobalShortcuts';
import { ObservableValue } from '@/shell/ObservableValue';
import type { Scope } from '@/shell/Scope';
import { AuthenticationService } from '@/shell/services';
import { keepListsOffline } from './keepListsOffline';
import * as accountStates from './routes/accountStates';
import * as listStates from './routes/listStates';
import * as personalViewStates from './routes/personalViewStates';
import { slideBetweenScreens } from './routes/slideBetweenScreens';
import { runBlocks } from './runBlocks';

export const laterStates = { ...accountStates, ...listStates, ...personalViewStates };

/** Runs once, before the first screen that is more than a way to sign in. All texts are there by now. */
export function startLater(scope: Scope): void {
  // Services: one `provide…(scope)` for each feature.

  // Also for a guest who reads a published list.
  runBlocks([listenForGlobalShortcuts, slideBetweenScreens], scope);

  scope.add(
    ObservableValue.when(AuthenticationService().currentUser$, user =>
      runBlocks([startUserSession, keepListsOffline], scope, user),
    ),
  );
}
