/*
 * Publishes a change that asks for a reload, and checks whether the person gets an offer, an
 * immediate reload or neither. The outcome depends on the author compared with the signed-in user,
 * who is Ann in each case.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { scriptedFacade } from '@/sdk/core/facade/testing/scriptedFacade';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, RouterService, ToastService, VoxnikStore } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { offerReloads } from './offerReloads';

const [ann, bob] = [
  { id: 1, fullname: 'Ann' },
  { id: 2, fullname: 'Bob' },
];

test.each([
  ['somebody else has changed a lot', bob, ['Bob changed a lot of items.'], 0],
  ['the person has changed a lot elsewhere', ann, [], 1],
  ['the data layer has only caught up', undefined, [], 0],
])('%s', async (_, user, offers, reloads) => {
  const scope = new Scope();
  onTestFinished(() => scope.destroy());
  // Without an offline copy there is nothing to synchronize first, so the handler goes straight on
  // to the reload or the offer.
  const { voxnik, publish, roundTrip } = await scriptedFacade({ commands: { isListAvailableOffline: () => false } });
  const router = { settled: async () => {}, reload: vi.fn() };
  await loadLaterTexts();
  VoxnikStore.provide(() => voxnik);
  ToastService.provide(() => new Toasts());
  RouterService.provide(() => router as never);
  AuthenticationService.provide(() => ({ currentUser$: { getValue: () => ann } }) as never);

  offerReloads(scope, 5);
  // The list id must equal the one given to offerReloads, which listens to the entries of that
  // list only.
  await publish('LIST_ENTRIES', { listId: 5 }, { changes: { reloadNeeded: true, user } });
  // The handler waits for the data layer's answer about the offline copy before it acts, so the
  // result is not there right after publishing.
  await roundTrip();
  await roundTrip();
  const shown = ToastService().getAll();
  expect(shown.map(toast => toast.content$.getValue().message)).toEqual(offers);
  expect(router.reload).toHaveBeenCalledTimes(reloads);
});
