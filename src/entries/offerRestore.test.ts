import { expect, test, vi } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { forwardEvents } from '@/sdk/core/facade/forwardEvents';
import type { Entry } from '@/shared/records/entry';
import { ObservableValue } from '@/shell/ObservableValue';
import {
  AuthenticationService,
  ToastService,
  VoxnikConfirmService,
  VoxnikStore,
  WorkspacesAndListsLiveCache,
} from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { archiveEntry } from './archiveEntry';
import { deleteListEntry } from './entryActions';

test('what is archived in quick succession is restored in one go, without what came back or was deleted', async () => {
  await loadLaterTexts();
  const account = await openAccount();
  const { voxnik, inbox, data } = account;
  forwardEvents(voxnik);
  VoxnikStore.provide(() => voxnik);
  AuthenticationService.provide(() => ({ currentUser$: new ObservableValue(account.ada.user) }) as never);
  ToastService.provide(() => new Toasts());
  WorkspacesAndListsLiveCache.provide(() => ({ peekList: () => undefined }) as never);
  VoxnikConfirmService.provide(() => ({ confirmDelete: async () => true }) as never);
  const entries = [];
  for (const title of ['Bread', 'Milk', 'Tea', 'Figs', 'Rice']) entries.push(await inbox.add(title));
  const [bread, milk, tea, figs, rice] = entries as [Entry, Entry, Entry, Entry, Entry];
  const toast = () => ToastService().getAll()[0]?.content$.getValue();
  const says = (message: string | undefined) => expect.poll(() => toast()?.message).toBe(message);
  const archived = () =>
    data
      .entries(inbox.listId)
      .all()
      .flatMap(entry => (entry.deprecated_at ? [entry.displayString] : []));

  await deleteListEntry(rice, () => {});
  await account.goOffline();
  for (const entry of [bread, milk, tea, figs]) await archiveEntry(entry);
  await says('4 Tasks');
  await voxnik.dispatch(voxnik.entry(figs).restore());
  await says('Bread, Milk, Tea');
  await voxnik.dispatch(voxnik.entry(tea).delete());
  await says('Bread, Milk');

  const dispatch = vi.spyOn(voxnik, 'dispatch');
  toast()!.onCustomButtonClicked!({} as MouseEvent, ToastService().getAll()[0]!);
  await expect.poll(archived).toEqual([]);
  expect(dispatch.mock.calls.map(([action]) => action)).toMatchObject([
    { action: 'RESTORE_LIST_ENTRIES', payload: { listEntryUuids: [bread.uuid, milk.uuid], shouldRestoreAll: false } },
  ]);
  await says(undefined);
  await account.goOnline();
  expect(archived()).toEqual([]);
  expect(account.questions()).toEqual([]);
});
