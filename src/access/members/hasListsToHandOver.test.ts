import { expect, test, vi } from 'vitest';
import { apps } from '@/shared/constants/apps';
import { AuthenticationService, VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { hasListsToHandOver } from './hasListsToHandOver';

const [ME, OTHER] = [1, 2];
const { type: appType, resourceTags } = apps.todos;
const tagged = (tag: string) => [{ appType, tag, isOwner: true, created_by: ME }];
const inbox = { id: 7, name: 'Inbox', created_by: ME, resourceTags: tagged(resourceTags.lists.inbox) };
const plans = { id: 8, name: 'Plans', created_by: ME, resourceTags: [] };

test.each([
  ['an Inbox of their own', [inbox], [ME], false],
  ['an Inbox that others use', [inbox], [ME, OTHER], true],
  ['a list', [inbox, plans], [ME], true],
  ['lists that cannot be loaded', new Error('offline'), [ME], true],
])('somebody with %s: %s', async (_, lists, userIds, expected) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const folder = { created_by: ME, resourceTags: tagged(resourceTags.workspaces.defaultFolder), lists };
  AuthenticationService.provide(() => ({ requireUser: () => ({ id: ME }) }) as never);
  WorkspacesAndListsLiveCache.provide(
    () =>
      ({
        allWorkspaces$: { getValue: () => [folder] },
        getWorkspacesWithLists: async () => (lists instanceof Error ? Promise.reject(lists) : [folder]),
      }) as never,
  );
  VoxnikStore.provide(
    () => ({ listAccesses: () => ({ load: async () => userIds.map(userId => ({ userId })) }) }) as never,
  );
  expect(await hasListsToHandOver()).toBe(expected);
});
