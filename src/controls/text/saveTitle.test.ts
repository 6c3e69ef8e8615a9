import { expect, test } from 'vitest';
import type { Session } from '@/accounts/session/createSession';
import { openAccount } from '@/sdk/actions/testing/openAccount';
import { ObservableValue } from '@/shell/ObservableValue';
import { AuthenticationService, VoxnikStore } from '@/shell/services';
import { keepTextDraft, saveLeftoverTextDrafts } from './textDrafts';

test.each([
  ['nobody has touched', 'Buy milk', 'Buy', 'Buy'],
  ['somebody has changed', 'Buy tea', 'Buy oat milk', 'Buy tea / Buy oat milk'],
  ['was saved after all', 'Buy oat milk', 'Buy oat milk ', 'Buy oat milk'],
  ['somebody has changed, in a field that was emptied', 'Buy tea', '', 'Buy tea'],
])('a title typed over one that %s', async (_, stored, text, result) => {
  const { voxnik, inbox, shown, ada } = await openAccount();
  VoxnikStore.provide(() => voxnik);
  AuthenticationService.provide(() => ({ currentUser$: new ObservableValue(ada.user) }) as unknown as Session);
  const entry = await inbox.add(stored);
  keepTextDraft({ listId: entry.listId, uuid: entry.uuid, text, storedText: 'Buy milk' });
  await saveLeftoverTextDrafts();
  expect(shown(entry).displayString).toBe(result);
});
