import { expect, test } from 'vitest';
import { loadLaterTexts } from '@/localization/textTables';
import { expectSameOnceSaved, openAccount } from '@/sdk/actions/testing/openAccount';
import { compareBySortOrder } from '@/shared/entries/entryOrder';
import { ToastService, VoxnikStore } from '@/shell/services';
import { Toasts } from '@/ui/toasts/Toasts';
import { duplicateListEntry } from './entryActions';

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
