import { expect, test } from 'vitest';
import { provideTodosServices } from '@/apps/todos/testing/provideTodosServices';
import { showsWorkspaceMembers } from '@/lists/workspaces/showsWorkspaceMembers';
import type { Member } from '@/sdk/core/objects/resolveUsersForAccesses';
import { VoxnikStore, WorkspacesAndListsLiveCache } from '@/shell/services';
import { useTestServer } from '../../../server/testing/useTestServer';
import { followListUsers } from './followListUsers';

test('the people of a list are told all at once, with those who reach it through its folder', async () => {
  const server = await useTestServer();
  const [ann, bob] = [await server.register('Ann'), await server.register('Bob')];
  await ann.call('POST workspaces/:workspaceAllId/accesses', {
    params: { workspaceAllId: ann.folder.id },
    body: { userId: bob.id, userUuid: bob.user.uuid },
  });
  const { id } = await ann.createList('Party');
  const { scope, voxnik } = await provideTodosServices(server, ann);
  const list = (await WorkspacesAndListsLiveCache().getList({ id }))!;
  const ofFolder = voxnik.workspaceAccesses({ workspaceId: list.workspaceId });
  const load = () => new Promise(resolve => setTimeout(resolve, 300)).then(() => ofFolder.load());
  VoxnikStore.provide(() => ({ ...voxnik, workspaceAccesses: () => ({ ...ofFolder, load }) }));
  await expect.poll(() => showsWorkspaceMembers(list)).toBe(true);

  const told: (Member[] | null)[] = [];
  scope.add(followListUsers(scope, list).users$.stream(users => told.push(users)));
  await expect.poll(() => told.at(-1)?.map(({ fullname }) => fullname)).toEqual(['Ann', 'Bob']);
  expect(told.filter(users => users?.length === 1)).toEqual([]);
});
