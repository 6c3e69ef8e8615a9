import { expect, test } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import { hasTextDrafts } from '@/accounts/session/hasTextDrafts';
import { keptInput } from '@/controls/text/textDrafts';
import { loadLaterTexts } from '@/localization/textTables';
import { expectSameOnceSaved, openAccount } from '@/sdk/actions/testing/openAccount';
import { elementCategoryIds } from '@/shared/constants/elementCategoryIds';
import { compareBySortOrder } from '@/shared/entries/entryOrder';
import { valueOf } from '@/shared/records/entry';
import { newUuid } from '@/shared/uuid';
import { ObservableValue } from '@/shell/ObservableValue';
import { Scope } from '@/shell/Scope';
import { AuthenticationService, ToastService, VoxnikConfirmService, VoxnikStore } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { deleteListEntry, duplicateListEntry } from './entryActions';

test('a duplicate that is made without a connection stands right below its original', async () => {
  await loadLaterTexts();
  const account = await openAccount();
  const { voxnik, inbox, data, ada } = account;
  VoxnikStore.provide(() => voxnik);
  ToastService.provide(() => new Toasts());
  const bread = await inbox.add('Bread', { sortOrder: 1 });
  await inbox.add('Tea', { sortOrder: 2 });
  await expectSameOnceSaved(account, () => duplicateListEntry({ list: ada.inbox, listEntry: bread }));
  const entries = data.entries(inbox.listId).all().toSorted(compareBySortOrder);
  expect(entries.map(entry => entry.displayString)).toEqual(['Bread', 'Bread', 'Tea']);
  expect(entries[0]!.uuid).toBe(bread.uuid);
});

test('a subtask that is duplicated without a connection stays below its task', async () => {
  await loadLaterTexts();
  const account = await openAccount();
  const { voxnik, inbox, ada, data, synchronize } = account;
  VoxnikStore.provide(() => voxnik);
  ToastService.provide(() => new Toasts());
  const params = { listAllId: inbox.listId };
  const body = [{ elementcategory: elementCategoryIds.Subentries, name: 'Subtasks' }];
  const [subtasks] = await ada.call('POST lists/:listAllId/elements', { params, body });
  await synchronize();
  const cake = await inbox.add('Cake');
  const add = async (title: string) => {
    const subentry = { listId: inbox.listId, uuid: newUuid(), ...inbox.titled(title) };
    const creation = voxnik.entry(cake).createSubentry({ subentry, listElementUuid: subtasks!.uuid });
    return (await voxnik.dispatch(creation)).subentry;
  };
  const mix = await add('Mix');
  await add('Bake');
  await expectSameOnceSaved(account, () => duplicateListEntry({ list: ada.inbox, listEntry: mix }));
  const children = valueOf(data.entries(inbox.listId).get(cake.uuid)!, subtasks!, 'references');
  expect(children?.map(uuid => data.entries(inbox.listId).get(uuid)!.displayString)).toEqual(['Mix', 'Mix', 'Bake']);
});

test('a duplicate whose answer is lost is not said to have failed', async () => {
  await loadLaterTexts();
  const { voxnik, inbox, ada } = await openAccount();
  const toasts = new Toasts();
  ToastService.provide(() => toasts);
  VoxnikStore.provide(() => ({ ...voxnik, dispatch: () => Promise.reject(new TypeError('Failed to fetch')) }));
  await duplicateListEntry({ list: ada.inbox, listEntry: await inbox.add('Bread') });
  const messages = toasts.getAll().map(toast => toast.content$.getValue().message);
  expect(messages).toEqual(['This change may still happen.']);
});

test('a subtask that was typed but not added goes with the task that the person deletes', async () => {
  const { voxnik, inbox, ada } = await openAccount();
  VoxnikStore.provide(() => voxnik);
  AuthenticationService.provide(() => ({ currentUser$: new ObservableValue(ada.user) }) as unknown as Session);
  VoxnikConfirmService.provide(() => ({ confirmDelete: async () => {} }) as never);
  const bread = await inbox.add('Bread');
  keptInput(new Scope(), `subtask-${bread.uuid}`).setValue('Crumbs');
  expect(hasTextDrafts()).toBe(true);
  await deleteListEntry(bread, () => {});
  expect(hasTextDrafts()).toBe(false);
});
