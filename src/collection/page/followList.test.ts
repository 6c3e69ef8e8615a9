/*
 * Runs followList through changes of the cached list, and checks whether the user is sent to the
 * start page and whether a toast explains the loss. One observable is both the cache's signal of
 * change and the source of peekList, so a single setValue plays the whole change.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import type { List } from '@/shared/records/list';
import { globals } from '@/shell/globals';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, RouterService, ToastService, WorkspacesAndListsLiveCache } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { followList } from './followList';

const listOf = (...appTypes: string[]) =>
  ({ id: 1, name: 'Party', resourceTags: appTypes.map(appType => ({ appType })) }) as List;
const ours = listOf(globals.appType);
const anotherApps = listOf('another');

// The columns after the title are the list before, the list after, whether the user is sent away
// and whether a toast appears. `undefined` means that the cache does not know the list. In the
// third row the list is still known, hence no toast; in the last there is no former list to lose.
test.each([
  ['a list of this app is taken away', ours, undefined, true, true],
  ["another app's list is taken away", anotherApps, undefined, true, true],
  ['a list is disconnected from this app', ours, anotherApps, true, false],
  ["another app's list is connected", anotherApps, listOf('another', globals.appType), false, false],
  ['a published list is read without a role', undefined, undefined, false, false],
])('%s', async (_, before, after, isLedHome, isTold) => {
  await loadLaterTexts();
  const known$ = new ObservableValue([before]);
  const go = vi.fn();
  const cache = { allWorkspaces$: known$, peekList: () => known$.getValue()[0] };
  WorkspacesAndListsLiveCache.provide(() => cache as never);
  RouterService.provide(() => ({ settled: async () => {}, go }) as never);
  // No removal event is sent, so the remover stays undefined and differs from user 7. The loss
  // therefore counts as not the user's own doing and is explained.
  AuthenticationService.provide(() => ({ currentUser$: new ObservableValue({ id: 7 }) }) as never);
  ToastService.provide(() => new Toasts());
  const scope = new Scope();
  onTestFinished(() => scope.destroy());

  followList(scope, before ?? ours);
  known$.setValue([after]);
  // The toast waits for a microtask and the navigation for the route to settle, so neither has
  // happened when setValue returns.
  await new Promise(setImmediate);
  expect(go.mock.calls.map(([state]) => state)).toEqual(isLedHome ? ['index'] : []);
  const told = ToastService().getAll();
  expect(told.map(toast => toast.content$.getValue().message)).toEqual(
    isTold ? ['"Party" was archived or is no longer shared with you.'] : [],
  );
});
