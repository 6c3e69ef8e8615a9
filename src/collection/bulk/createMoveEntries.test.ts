import { expect, onTestFinished, test } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { ApiRestClient, ToastService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { ownAccesses$ } from '@/shell/ownAccesses';
import { Scope } from '@/shell/Scope';
import { Toasts } from '@/ui/toasts/Toasts';
import { createMoveEntries } from './createMoveEntries';
import type { Mapping } from './loadMapping';

/** Ada is about to move one task out of her Inbox. Requests about fields wait in `held` until they are let through. */
async function setUp() {
  const account = await openAccount();
  const { ada, data, voxnik } = account;
  const [home, work] = [await ada.createList('Home'), data.lists.get(account.work.listId)!];
  const entry = await account.inbox.add('Milk');
  const held: (() => Promise<unknown>)[] = [];
  const call = ada.call as (name: string, input: unknown) => Promise<unknown>;
  const rest = (name: string, input: unknown) =>
    name.includes('elementMapping')
      ? new Promise(resolve => held.push(() => call(name, input).then(resolve)))
      : call(name, input);
  const getWorkspacesWithLists = async () => [{ lists: [ada.inbox, work, home] }];

  await account.synchronize();
  await loadLaterTexts();
  VoxnikStore.provide(() => voxnik);
  ToastService.provide(() => new Toasts());
  ApiRestClient.provide(() => rest as never);
  WorkspacesAndListsLiveCache.provide(() => ({ getWorkspacesWithLists }) as never);
  await expect.poll(() => ownAccesses$().getValue()).not.toBeNull();

  function open() {
    const scope = new Scope();
    onTestFinished(() => scope.destroy());
    return createMoveEntries(scope, { list: ada.inbox, listEntryUuids: [entry.uuid], copyEntries: false });
  }
  return { ...account, home, held, open };
}

test('only the fields of the chosen list count, and none of them twice', async () => {
  const { home, held, open, inbox, data, context } = await setUp();
  const dialog = open();
  await expect.poll(() => held.length).toBe(1);
  void dialog.setTargetList(home);
  expect(await dialog.submit()).toBeUndefined();
  await held[1]!();
  await held[0]!();
  await new Promise(resolve => setImmediate(resolve));

  const [title, notes] = [inbox.field('title'), inbox.field('notes')];
  const target = dialog.getSelectedTargetElement(title)!;
  expect(target.listId).toBe(home.id);

  dialog.selectTargetListElement(notes, target);
  expect(await dialog.submit()).toBeUndefined();
  expect((dialog.mapping$.getValue() as Mapping).inQuestion.toSorted()).toEqual([title.uuid, notes.uuid].toSorted());

  dialog.selectTargetListElement(notes, null);
  expect(await dialog.submit()).toMatchObject([{ listId: home.id, displayString: 'Milk' }]);
  expect(
    data
      .entries(inbox.listId)
      .all()
      .filter(entry => !entry.deprecated_at),
  ).toEqual([]);
  expect(ToastService().getAll()[0]?.content$.getValue().message).toBe('Moved Task to Home.');
  await context.flush();
  const next = open();
  await expect.poll(() => next.targetList$.getValue().name).toBe('Home');
});

test('moves without a connection', async () => {
  const { open, goOffline, work } = await setUp();
  await goOffline();
  const dialog = open();
  await expect.poll(dialog.canSubmit).toBe(true);
  expect(await dialog.submit()).toMatchObject([{ listId: work.listId, displayString: 'Milk' }]);
});
