import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { scriptedFacade } from '@/sdk/core/facade/testing/scriptedFacade';
import type { OwnAccess } from '@/shared/records/access';
import type { WorkspaceWithLists } from '@/shared/records/list';
import { makeList } from '@/shared/testing/records';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { mountWithDialogs } from '@/ui/dialogs/testing/mountWithDialogs';
import type { LiveCache } from '../data/createLiveCache';
import { VoxnikSelectListDialog } from './VoxnikSelectListDialog';

const [groceries, garden] = [makeList(1, { name: 'Groceries' }), makeList(2, { name: 'Garden' })];
const readOnly = makeList(3, { name: 'Gallery', workspaceId: 2 });
const workspaces = [
  { id: 1, name: 'Home', lists: [groceries, garden] },
  { id: 2, name: 'Theirs', lists: [readOnly] },
] as WorkspaceWithLists[];
const accesses = [
  { resourceType: 'Workspace', resourceId: 1, roleId: 'workspaceOwner' },
  { resourceType: 'List', resourceId: 3, roleId: 'readOnlyListUser' },
] as OwnAccess[];

const shown = () =>
  [...document.querySelectorAll('[role=listbox] :is([role=heading], [role=option])')].map(each => each.textContent);

async function open(getWorkspacesWithLists: LiveCache['getWorkspacesWithLists']) {
  const { voxnik } = await scriptedFacade({ loaders: { ACCESSES: { load: async () => accesses } } });
  const cache: Partial<LiveCache> = {
    getWorkspacesWithLists,
    peekList: () => undefined,
    titleOf: ({ name }) => name,
  };
  VoxnikStore.provide(() => voxnik);
  WorkspacesAndListsLiveCache.provide(() => cache as LiveCache);
  const { container } = await mountWithDialogs(null);
  const dialog = VoxnikSelectListDialog({ selectedList: garden, recentLists: [garden] });
  return { outcome: dialog.open({ toggleElement: container }) };
}

test('only lists that take entries are offered; typing narrows them and Enter takes the first', async () => {
  const { outcome } = await open(async () => workspaces);
  await expect.poll(shown).toEqual(['Recently selected', 'Garden', 'Home', 'Groceries', 'Garden']);

  await page.getByRole('searchbox').fill('GRO ');
  await expect.element(page.getByText('No results')).toBeVisible();
  await userEvent.keyboard('{Backspace}');
  await expect.poll(shown).toEqual(['Home', 'Groceries']);
  await userEvent.keyboard('{Enter}');
  expect(await outcome).toBe(groceries);
});

test('when the workspaces cannot be loaded, the recent lists remain', async () => {
  await open(() => Promise.reject(new Error('Offline')));
  await expect.poll(shown).toEqual(['Recently selected', 'Garden']);
});
